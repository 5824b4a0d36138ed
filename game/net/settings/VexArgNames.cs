/*
 * Supplies the keys under which VexArgs and its callers look up settings. Nearly all are built by
 * Name, which puts "-vex" before the name of the property that calls it, so MasterPort yields
 * "-vexMasterPort". Renaming such a property therefore also renames the setting for whoever starts
 * the program. VexArgs puts a "-" before environment variable names, so there the same setting is
 * vexMasterPort, while the file needs the dash written out.
 */
using System.Runtime.CompilerServices;

namespace Touchline;

/// <summary>The names that a role's settings have on the command line, in the environment and in its file.</summary>
public static class VexArgNames
{
    public static string StartMaster => Name();
    public static string StartSpawner => Name();
    public static string StartClientConnection => Name();
    public static string MasterIp => Name();
    public static string MasterPort => Name();

    public static string RoomName => Name();
    public static string RoomIp => Name();
    public static string RoomPort => Name();
    public static string RoomDefaultPort => Name();
    public static string RoomRegion => Name();
    public static string RoomMaxConnections => Name();
    public static string RoomIsPrivate => Name();
    public static string RoomPassword => Name();
    public static string RoomOnlineScene => Name();
    /// <summary>
    /// Spelled out because the setting differs from the property: Name() would give
    /// "-vexRoomExecutablePath", and existing start commands with "-vexRoomExe" would no longer
    /// match.
    /// </summary>
    public static string RoomExecutablePath => "-vexRoomExe";
    public static string RoomCpuLimit => Name();

    public static string SpawnTaskId => Name();
    public static string SpawnTaskUniqueCode => Name();
    public static string MaxProcesses => Name();
    public static string LobbyId => Name();

    public static string DatabaseConnectionString => Name();
    public static string DatabaseConfiguration => Name();
    public static string DatabaseProvider => Name();

    public static string ApplicationKey => "-vexAppKey";
    public static string CertificatePath => Name();
    public static string CertificatePassword => Name();
    public static string UseSecure => Name();
    public static string UseWebSockets => Name();
    public static string UseDevMode => Name();
    public static string TargetFrameRate => Name();
    public static string ClientInactivityTimeout => Name();
    public static string ClientValidationTimeout => Name();

    public static string WebAddress => Name();
    public static string WebPort => Name();
    /// <summary>
    /// This and the next name carry "WebServer", which the property names lack, so they can't come
    /// from Name() either.
    /// </summary>
    public static string WebUsername => "-vexWebServerUsername";
    public static string WebPassword => "-vexWebServerPassword";
    public static string WebServerHeartbeatCheckInterval => Name();
    public static string WebServerHeartbeatCheckPage => Name();

    public static string DashboardInfoId => Name();
    public static string DashboardIp => Name();
    public static string DashboardPort => Name();
    public static string AnalyticsSendInterval => Name();

    public static string SmtpHost => Name();
    public static string SmtpUsername => Name();
    public static string SmtpPassword => Name();
    public static string SmtpPort => Name();
    public static string SmtpEnableSSL => Name();
    public static string SmtpTimeout => Name();
    public static string SmtpMailFrom => Name();
    public static string SmtpSenderDisplayName => Name();

    public static string DefaultLanguage => Name();

    /// <summary>
    /// The compiler fills in the calling member's name when no argument is passed. Call it directly
    /// from the property: through a helper method it would get the helper's name instead.
    /// </summary>
    static string Name([CallerMemberName] string name = "") => "-vex" + name;
}
