namespace Touchline;

/// <summary>The room processes that this one starts.</summary>
public partial class VexSpawnersServer(IClientSocket connection) : VexBaseClient(connection);
