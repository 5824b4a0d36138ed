/*
 * Answers the operations that the server handles itself: admission, permission level, key exchange
 * and the client's guid. An access request goes through Vex.Security, then Admit moves the client
 * from unauthenticatedPeers to connectedPeers, or Reject answers and disconnects it. The other
 * handlers work on the SecurityInfoPeerExtension that PeerConnected attached, and get it through
 * SecurityOf.
 */
using System.Security.Cryptography;
using System.Text;

namespace Touchline;

public abstract partial class ServerBehaviour
{
    // Runs through before the client's next message is looked at, which may already need the admission.
    void ServerAccessRequestHandler(IIncomingMessage message) => Vex.Security.ValidateConnection(message.AsPacket<ProvideServerAccessCheckPacket>(), (isSuccessful, error) =>
    {
        if (isSuccessful) Admit(message);
        else Reject(message, error);
    });

    void Admit(IIncomingMessage message)
    {
        var peer = message.Peer;
        // Only one request can take the entry out, so a client is admitted and counted once. A
        // repeated request, or one whose client has left meanwhile, changes nothing.
        if (!unauthenticatedPeers.TryRemove(peer.Id, out _)) return;
        // Entered before the answer goes out, so that GetPeer finds the client as soon as it knows
        // of its admission.
        connectedPeers[peer.Id] = peer;
        message.Respond(ResponseStatus.Success);

        Interlocked.Increment(ref totalPeersCount);
        int count = connectedPeers.Count;
        // Raises the maximum without a lock. With 7 stored and a count of 9, another thread may
        // store 8 first; the swap then fails, the next round reads 8 and stores 9. Had the other
        // stored 10, the loop would end.
        for (int highest = highestPeersCount; count > highest; highest = highestPeersCount) Interlocked.CompareExchange(ref highestPeersCount, count, highest);
        OnPeerConnected(peer);
        OnPeerConnectedEvent?.Invoke(peer);
        logger.Debug($"Client {peer.Id} connected to server. Total clients are: {CurrentPeersCount}");
    }

    void Reject(IIncomingMessage message, string error)
    {
        logger.Error(error);
        Interlocked.Increment(ref rejectedPeersCount);
        // The client may have gone during the validation; it still counts as rejected.
        if (!message.Peer.IsConnected) return;
        message.Respond(error, ResponseStatus.Unauthorized);
        message.Peer.Disconnect(error);
    }

    /// <summary>Of entries with the same key the last counts. Without a key the client learns its present level.</summary>
    protected virtual void PermissionLevelRequestHandler(IIncomingMessage message)
    {
        if (SecurityOf(message) is not { } security) return;
        string key = message.AsString();
        var entry = permissions.FindLast(entry => entry.key == key);
        if (entry != null) security.PermissionLevel = entry.permissionLevel;
        if (entry != null || key == "") message.Respond(security.PermissionLevel, ResponseStatus.Success);
        else message.Respond("Invalid permission key", ResponseStatus.Unauthorized);
    }

    /// <summary>Makes a secret for this client that only it can read.</summary>
    protected virtual async Task AesKeyRequestHandler(IIncomingMessage message)
    {
        if (SecurityOf(message) is not { } security) return;
        // Spares a repeated request the work. It doesn't decide between two at once, which the
        // lock below does.
        if (security.AesKeyEncrypted == null)
        {
            string secret = Vex.Helper.CreateRandomAlphanumericString(8);
            var publicKey = message.AsPacket<RSAParametersPacket>();
            // Keeps the RSA work off the receiving thread.
            byte[] encrypted = await Task.Run(() =>
            {
                using var csp = RSA.Create(new RSAParameters { Exponent = publicKey.exponent, Modulus = publicKey.modulus });
                // The 8 characters become 16 bytes of UTF-16, and the client has to decode them
                // the same way.
                return csp.Encrypt(Encoding.Unicode.GetBytes(secret), RSAEncryptionPadding.Pkcs1);
            });
            lock (security)
                if (security.AesKeyEncrypted == null) (security.AesKey, security.AesKeyEncrypted) = (secret, encrypted); // of two requests at once the first counts
        }
        else logger.Debug("There's already a key generated");
        // Takes the stored value instead of the local one, so a request that came second hands out
        // the secret that counts.
        message.Respond(security.AesKeyEncrypted, ResponseStatus.Success);
    }

    protected virtual void PeerGuidRequestHandler(IIncomingMessage message)
    {
        if (SecurityOf(message) is { } security) message.Respond(security.UniqueGuid.ToByteArray(), ResponseStatus.Success);
    }

    /// <summary>A client without it is sent away.</summary>
    static SecurityInfoPeerExtension? SecurityOf(IIncomingMessage message)
    {
        if (message.Peer.TryGetExtension<SecurityInfoPeerExtension>(out var security)) return security;
        message.Respond(ResponseStatus.Unauthorized);
        message.Peer.Disconnect("Unauthorized");
        return null;
    }
}
