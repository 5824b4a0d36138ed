namespace Touchline;

/// <summary>Lobbies as a room server sees them.</summary>
public partial class VexLobbiesServer(IClientSocket connection) : VexBaseClient(connection);
