namespace Touchline;

/// <summary>A room that a room server offers.</summary>
public partial class RegisteredRoom
{
    public int RoomId { get; set; }
}

/// <summary>The rooms on offer. No server has this module yet: those that look for it do without.</summary>
public partial class RoomsModule : BaseServerModule
{
    public override void Initialize(IServer server) { }

    /// <summary>One with a free place, in any region when none is named.</summary>
    public virtual RegisteredRoom? GetRoomByGameType(string region, int gameType) => null;

    /// <summary>Null for an unknown room.</summary>
    public virtual IEnumerable<IPeer>? GetPlayersOfRoom(int roomId) => null;
}
