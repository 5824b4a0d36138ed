/*
 * Groups the services that talk over one connection, one class for the client side and one for the
 * server side. Their constructors pass the same socket to the parts they create, so requests from
 * different parts share it. Vex makes one of each from Vex.Connection.
 */
namespace Touchline;

/// <summary>What a client asks servers for.</summary>
public sealed class VexClient : VexBaseClient
{
    public VexClient(IClientSocket connection) : base(connection)
    {
        // Assigning another Vex.Connection later doesn't rebuild these parts; they were made with
        // the socket given here.
        Rooms = new(connection);
        Spawners = new(connection);
        Matchmaker = new(connection);
        Auth = new(connection);
        Chat = new(connection);
        Lobbies = new(connection);
        Profiles = new(connection);
        Notifications = new(connection);
    }

    public VexRoomsClient Rooms { get; set; }
    public VexSpawnersClient Spawners { get; set; }
    public VexMatchmakerClient Matchmaker { get; set; }
    public VexAuthClient Auth { get; set; }
    public VexChatClient Chat { get; set; }
    public VexLobbiesClient Lobbies { get; set; }
    public VexProfilesClient Profiles { get; set; }
    public VexNotificationClient Notifications { get; set; }
}

/// <summary>What a server asks the master server for, and its stores.</summary>
public sealed class VexServer : VexBaseClient
{
    public VexServer(IClientSocket connection) : base(connection)
    {
        Rooms = new(connection);
        Spawners = new(connection);
        Auth = new(connection);
        Lobbies = new(connection);
        Profiles = new(connection);
        Notifications = new(connection);
    }

    /// <summary>
    /// Takes no connection, unlike the parts made in the constructor.
    /// </summary>
    public VexDbAccessor DbAccessors { get; set; } = new();
    public VexRoomsServer Rooms { get; set; }
    public VexSpawnersServer Spawners { get; set; }
    public VexAuthServer Auth { get; set; }
    public VexLobbiesServer Lobbies { get; set; }
    public VexProfilesServer Profiles { get; set; }
    public VexNotificationServer Notifications { get; set; }
    /// <summary>
    /// Static, so it belongs to the class and not to one server, and it is a different counter from
    /// Vex.TrafficStatistics.
    /// </summary>
    public static VexTrafficStatistics Analytics { get; set; } = new();
}
