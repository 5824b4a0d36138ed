namespace Touchline;

/// <summary>Profiles as a room server changes them.</summary>
public partial class VexProfilesServer(IClientSocket connection) : VexBaseClient(connection);
