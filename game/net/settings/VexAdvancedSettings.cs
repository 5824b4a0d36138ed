using System.Security.Authentication;

namespace Touchline;

/// <summary>Settings of the whole framework.</summary>
public sealed class VexAdvancedSettings
{
    /// <summary>The path on which clients connect, whatever key a server is given.</summary>
    public const string BuiltInApplicationKey = "dev";

    /// <summary>Clients prove to servers that they know it.</summary>
    public string ApplicationKey { get; set; } = BuiltInApplicationKey;
    public bool HasApplicationKey => !string.IsNullOrEmpty(ApplicationKey);

    public bool UseSecure => Vex.Args.AsBool(VexArgNames.UseSecure);
    public string CertificatePath => Vex.Args.CertificatePath;
    public string CertificatePassword => Vex.Args.CertificatePassword;
    public SslProtocols SslProtocols { get; set; }

    public IMessageFactory MessageFactory => new MessageFactory();
    public Func<IClientSocket> ClientSocketFactory { get; set; } = () => new WsClientSocket();
    public Func<IServerSocket> ServerSocketFactory { get; set; } = () => new WsServerSocket();

    public VexLogController Logging { get; } = new(LogLevel.All);
}
