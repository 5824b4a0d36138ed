/*
 * Gives kinds of network messages 16-bit numbers derived from text, so that two programs agree on
 * them without keeping a numbered list in step. The fields are filled together when the class is
 * initialized: Code() receives the name of the field being set and passes it to ToUint16Hash,
 * which hashes it, keeps the low 16 bits and remembers the name so that FromHash can print it. A
 * field's name is therefore part of the protocol. Renaming one changes its number, so both ends
 * have to be built with the same spelling and the same case.
 */
using System.Runtime.CompilerServices;

namespace Touchline;

/// <summary>What messages can be about. Every code is the hash of its field's name.</summary>
public static class VexOpCodes
{
    /// <summary>
    /// Differs from the other fields: the hashed text is "vex.error", not the field's name, so it
    /// calls ToUint16Hash directly. Renaming this field leaves its number alone, while changing the
    /// text would change it for peers.
    /// </summary>
    public static readonly ushort Error = "vex.error".ToUint16Hash();

    // connection and security
    public static readonly ushort Ping = Code(), ServerAccessRequest = Code(), AesKeyRequest = Code(), PermissionLevelRequest = Code(), PeerGuidRequest = Code();

    // rooms and the way into them
    public static readonly ushort RegisterRoomRequest = Code(), DestroyRoomRequest = Code(), SaveRoomOptionsRequest = Code(), GetRoomAccessRequest = Code(),
        ProvideRoomAccessCheck = Code(), ValidateRoomAccessRequest = Code(), PlayerLeftRoomRequest = Code();

    // spawners
    public static readonly ushort RegisterSpawner = Code(), SpawnProcessRequest = Code(), ClientsSpawnRequest = Code(), SpawnRequestStatusChange = Code(),
        RegisterSpawnedProcess = Code(), CompleteSpawnProcess = Code(), KillProcessRequest = Code(), ProcessStarted = Code(), ProcessKilled = Code(),
        AbortSpawnRequest = Code(), GetSpawnFinalizationData = Code(), UpdateSpawnerProcessesCount = Code();

    // game lists and regions
    public static readonly ushort GetGameRequest = Code(), FindGamesRequest = Code(), GetRegionsRequest = Code();

    // accounts
    public static readonly ushort SignIn = Code(), SignUp = Code(), SignOut = Code(), GetPasswordResetCode = Code(), GetEmailConfirmationCode = Code(), ConfirmEmail = Code(),
        GetLoggedInUsersCount = Code(), ChangePassword = Code(), GetPeerAccountInfo = Code(), UpdateAccountInfo = Code(), PickUsername = Code();

    // chat
    public static readonly ushort JoinChannel = Code(), LeaveChannel = Code(), GetCurrentChannels = Code(), ChatMessage = Code(), GetUsersInChannel = Code(),
        UserJoinedChannel = Code(), UserLeftChannel = Code(), SetDefaultChannel = Code();

    // lobbies
    public static readonly ushort JoinLobby = Code(), LeaveLobby = Code(), CreateLobby = Code(), LobbyInfo = Code(), SetLobbyProperties = Code(), SetMyProperties = Code(),
        SetLobbyAsReady = Code(), StartLobbyGame = Code(), LobbyChatMessage = Code(), SendMessageToLobbyChat = Code(), JoinLobbyTeam = Code(), LobbyGameAccessRequest = Code(),
        LobbyIsInLobby = Code(), LobbyMasterChange = Code(), LobbyStateChange = Code(), LobbyStatusTextChange = Code(), LobbyMemberPropertySet = Code(), LeftLobby = Code(),
        LobbyPropertyChanged = Code(), LobbyMemberJoined = Code(), LobbyMemberLeft = Code(), LobbyMemberChangedTeam = Code(), LobbyMemberReadyStatusChange = Code(),
        LobbyMemberPropertyChanged = Code(), GetLobbyRoomAccess = Code(), GetLobbyMemberData = Code(), GetLobbyInfo = Code();

    // zone rooms
    public static readonly ushort GetZoneRoomInfo = Code(), GetZoneRoomAccess = Code();

    // profiles
    public static readonly ushort ClientFillInProfileValues = Code(), ServerFillInProfileValues = Code(), ServerUpdateProfileValues = Code(), UpdateClientProfile = Code(),
        UpdateDisplayNameRequest = Code(), UpdateAvatarRequest = Code();

    // notifications
    public static readonly ushort SubscribeToNotifications = Code(), UnsubscribeFromNotifications = Code(), Notification = Code();

    /// <summary>
    /// A field's place in the class has no influence on its number, so fields can be moved or added
    /// between others without shifting the rest.
    /// </summary>
    public static readonly ushort PlayerDied = Code();

    // the server dashboard
    public static readonly ushort JoinDashboard = Code(), SystemInfo = Code(), ServerInfo = Code(), ModulesInfo = Code();

    // the game's own
    public static readonly ushort UpdateData = Code(), GetRoomTableList = Code(), CreateRoomTable = Code(), QuitRoomTable = Code(), JoinRoomTable = Code(), UpdateRoomTable = Code(),
        ReadyRoomTable = Code(), StartRoomTable = Code(), EndGameRoomTable = Code(), UpdateScore = Code(), ChangeGoldGem = Code(), CheckGoldGem = Code(), UpdateRankTour = Code(),
        FocusLost = Code();

    /// <summary>
    /// The compiler fills in name at the call, which in a field initializer is the field's name;
    /// passing an argument would defeat that. Ping, for example, is hashed as "Ping" and becomes
    /// 22355. There are 65,536 possible numbers, so a new name should be checked for a clash with
    /// those in use.
    /// </summary>
    static ushort Code([CallerMemberName] string name = "") => name.ToUint16Hash();
}
