using System.Security.Authentication;

namespace Touchline;

/// <summary>Settings of the whole framework.</summary>
public sealed class VexAdvancedSettings
{
    /// <summary>For play on one machine; servers that others can reach need another.</summary>
    public const string BuiltInApplicationKey = "dev";

    /// <summary>The key that clients know, and the path on which they connect whatever a server's own file says.</summary>
    public static string ClientKey => Vex.Args.AsString(VexArgNames.ApplicationKey, BuiltInApplicationKey);

    /// <summary>Clients prove to servers that they know it.</summary>
    public string ApplicationKey { get; set; } = ClientKey;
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
