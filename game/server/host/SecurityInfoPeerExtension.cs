namespace Touchline;

/// <summary>A permission key and the level that it grants.</summary>
public sealed class PermissionEntry
{
    public string key = "";
    public int permissionLevel;
}

/// <summary>What a server knows about the security of a client.</summary>
public sealed class SecurityInfoPeerExtension : IPeerExtension
{
    public int PermissionLevel { get; set; }

    /// <summary>Shared with this client alone, once it asked for it.</summary>
    public string? AesKey { get; set; }
    public byte[]? AesKeyEncrypted { get; set; }
    public Guid UniqueGuid { get; set; }
    public IPeer? Peer { get; set; }
}
