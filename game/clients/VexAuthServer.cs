namespace Touchline;

/// <summary>What a room server learns about accounts.</summary>
public partial class VexAuthServer(IClientSocket connection) : VexBaseClient(connection);
