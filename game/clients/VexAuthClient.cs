namespace Touchline;

/// <summary>A client's account on the master server.</summary>
public partial class VexAuthClient(IClientSocket connection) : VexBaseClient(connection);
