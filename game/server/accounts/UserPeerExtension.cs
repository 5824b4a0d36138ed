namespace Touchline;

/// <summary>The user who is signed in on a connection.</summary>
public interface IUserPeerExtension : IPeerExtension
{
    string UserId { get; }
    string Username { get; }

    /// <summary>The one live record of the account. Change it only through <see cref="AuthModule.ChangeAccountAsync"/>.</summary>
    IAccountInfoData Account { get; set; }

    int JoinedRoomID { get; set; }
    AccountInfoPacket CreateAccountInfoPacket();
    bool HasJoinedRoom();
}

public sealed class UserPeerExtension(IPeer peer, short roomId = -1) : IUserPeerExtension
{
    public IPeer Peer => peer;
    public IAccountInfoData Account { get; set; } = null!; // set by the sign-in
    public int JoinedRoomID { get; set; } = roomId; // -1: in no room
    public string UserId => Account.Id;
    public string Username => Account.Username;

    public AccountInfoPacket CreateAccountInfoPacket() => new(Account);
    public bool HasJoinedRoom() => JoinedRoomID >= 0;
}
