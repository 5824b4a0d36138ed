namespace Touchline;

/// <summary>A client's lobby.</summary>
public partial class VexLobbiesClient(IClientSocket connection) : VexBaseClient(connection);
