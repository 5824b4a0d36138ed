namespace Touchline;

/// <summary>A client's search for games.</summary>
public partial class VexMatchmakerClient(IClientSocket connection) : VexBaseClient(connection);
