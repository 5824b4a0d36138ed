namespace Touchline;

/// <summary>A client's wishes for new rooms.</summary>
public partial class VexSpawnersClient(IClientSocket connection) : VexBaseClient(connection);
