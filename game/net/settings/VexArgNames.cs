using System.Runtime.CompilerServices;

namespace Touchline;

/// <summary>The names that a role's settings have on the command line, in the environment and in its file.</summary>
public sealed class VexArgNames
{
    public string StartMaster => Name();
    public string StartSpawner => Name();
    public string StartClientConnection => Name();
    public string MasterIp => Name();
    public string MasterPort => Name();

    public string RoomName => Name();
    public string RoomIp => Name();
    public string RoomPort => Name();
    public string RoomDefaultPort => Name();
    public string RoomRegion => Name();
    public string RoomMaxConnections => Name();
    public string RoomIsPrivate => Name();
    public string RoomPassword => Name();
    public string RoomOnlineScene => Name();
    public string RoomExecutablePath => "-vexRoomExe";
    public string RoomCpuLimit => Name();

    public string SpawnTaskId => Name();
    public string SpawnTaskUniqueCode => Name();
    public string MaxProcesses => Name();
    public string LobbyId => Name();

    public string DatabaseConnectionString => Name();
    public string DatabaseConfiguration => Name();
    public string DatabaseProvider => Name();

    public string ApplicationKey => "-vexAppKey";
    public string CertificatePath => Name();
    public string CertificatePassword => Name();
    public string UseSecure => Name();
    public string UseWebSockets => Name();
    public string UseDevMode => Name();
    public string TargetFrameRate => Name();
    public string ClientInactivityTimeout => Name();
    public string ClientValidationTimeout => Name();

    public string WebAddress => Name();
    public string WebPort => Name();
    public string WebUsername => "-vexWebServerUsername";
    public string WebPassword => "-vexWebServerPassword";
    public string WebServerHeartbeatCheckInterval => Name();
    public string WebServerHeartbeatCheckPage => Name();

    public string DashboardInfoId => Name();
    public string DashboardIp => Name();
    public string DashboardPort => Name();
    public string AnalyticsSendInterval => Name();

    public string SmtpHost => Name();
    public string SmtpUsername => Name();
    public string SmtpPassword => Name();
    public string SmtpPort => Name();
    public string SmtpEnableSSL => Name();
    public string SmtpTimeout => Name();
    public string SmtpMailFrom => Name();
    public string SmtpSenderDisplayName => Name();

    public string DefaultLanguage => Name();

    static string Name([CallerMemberName] string name = "") => "-vex" + name;
}
