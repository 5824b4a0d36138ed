namespace Touchline;

/// <summary>Notices that a room server sends.</summary>
public partial class VexNotificationServer(IClientSocket connection) : VexBaseClient(connection);
