namespace Touchline;

/// <summary>The rooms that this process runs.</summary>
public partial class VexRoomsServer(IClientSocket connection) : VexBaseClient(connection);
