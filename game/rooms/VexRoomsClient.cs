namespace Touchline;

/// <summary>A client's way into rooms.</summary>
public partial class VexRoomsClient(IClientSocket connection) : VexBaseClient(connection);
