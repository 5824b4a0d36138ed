using System.Security.Authentication;

namespace Touchline;

/// <summary>The listening end: tells who comes and goes. Its events come on threads of its own.</summary>
public interface IServerSocket
{
    event Action<IServerSocket>? OnBeforeServerStart;
    event PeerActionHandler? OnPeerConnectedEvent, OnPeerDisconnectedEvent;

    bool UseSecure { get; set; }
    string CertificatePath { get; set; }
    string CertificatePassword { get; set; }

    /// <summary>The path under which clients connect.</summary>
    string Service { get; set; }
    SslProtocols SslProtocols { get; set; }
    LogLevel LogLevel { get; set; }

    /// <summary>On loopback only.</summary>
    void Listen(int port);

    /// <summary>"localhost" listens on every address.</summary>
    void Listen(string address, int port);
    void Stop();
}
