namespace Touchline;

/// <summary>A client's chat.</summary>
public partial class VexChatClient(IClientSocket connection) : VexBaseClient(connection);
