namespace Touchline;

/// <summary>A client's own profile.</summary>
public partial class VexProfilesClient(IClientSocket connection) : VexBaseClient(connection);
