namespace Touchline;

/// <summary>Notices to this client.</summary>
public partial class VexNotificationClient(IClientSocket connection) : VexBaseClient(connection);
