using System.Runtime.CompilerServices;

namespace Touchline;

/// <summary>Keys of what modules remember about a peer.</summary>
public static class VexPeerPropertyCodes
{
    public static readonly uint Start = Code(), RegisteredRooms = Code(), RegisteredSpawners = Code(), ClientSpawnRequest = Code();

    static uint Code([CallerMemberName] string name = "") => name.ToUint32Hash();
}

/// <summary>Keys of what a user's profile holds.</summary>
public static class ProfilePropertyOpCodes
{
    public static readonly ushort displayName = Code(), avatarUrl = Code(), bronze = Code(), silver = Code(), gold = Code(), spice = Code(), wood = Code(), items = Code();

    static ushort Code([CallerMemberName] string name = "") => name.ToUint16Hash();
}
