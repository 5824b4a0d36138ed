/*
 * Registers a server with a dashboard and reports to it at an interval. DashboardConnectionHelper
 * holds the connection; when it opens, JoinAsync registers under dashboardInfoId and starts the
 * timer for ReportAsync, which sends the figures of the machine, the server and the modules in
 * turn. Each message goes through SendAsync, which closes the connection on any failure. Reports
 * then pause until the connection opens again and the joining starts over.
 */
using Turf;

namespace Touchline;

/// <summary>The connection to the dashboard server.</summary>
public sealed class DashboardConnectionHelper : ConnectionHelper<DashboardConnectionHelper>
{
    protected override void Created()
    {
        base.Created();
        serverIp = Vex.Args.AsString(VexArgNames.DashboardIp, serverIp);
        serverPort = Vex.Args.AsInt(VexArgNames.DashboardPort, serverPort);
    }

    protected override IClientSocket ConnectionFactory() => Vex.Create.ClientSocket();
}

/// <summary>Reports this server to the dashboard every few seconds.</summary>
public sealed class AnalyticsModule : BaseServerModule
{
    const float BeforeJoining = 1, BetweenReports = 0.5f; // s

    public float analyticsSendInterval = 5; // s
    public DashboardConnectionHelper? connectionHelper;

    SystemInfoPacket systemInfoPacket = new();
    string dashboardInfoId = "";
    Pending? _reports;

    IClientSocket? Dashboard => connectionHelper?.Connection;

    protected override void Created()
    {
        base.Created();
        // Without the argument each created module gets a new id, so a restarted server appears
        // under another one.
        dashboardInfoId = Vex.Args.AsString(VexArgNames.DashboardInfoId, "Server_" + Vex.Helper.CreateGuidStringN());
    }

    public override void Initialize(IServer server)
    {
        // A helper assigned beforehand is kept. If none is found, Dashboard is null and the module
        // stays silent.
        connectionHelper ??= World.First<DashboardConnectionHelper>();
        systemInfoPacket = SystemInfoPacket.OfThisMachine(dashboardInfoId);
        Dashboard?.AddConnectionOpenListener(OnDashboardOpened);
    }

    protected override void Destroyed()
    {
        Dashboard?.RemoveConnectionOpenListener(OnDashboardOpened);
        _reports?.Cancel();
    }

    void OnDashboardOpened(IClientSocket dashboard) => Log.Watch(JoinAsync(dashboard), "Joining the dashboard");

    async Task JoinAsync(IClientSocket dashboard)
    {
        // Keeps the interval from 2 to 120 s: 1 becomes 2, and 300 becomes 120. Even the shortest
        // leaves room for the two pauses of a report, 1 s together.
        analyticsSendInterval = Math.Clamp(Vex.Args.AsFloat(VexArgNames.AnalyticsSendInterval, analyticsSendInterval), 2, 120);
        await Wait.RealAsync(BeforeJoining);
        // The module may have been removed during the wait.
        if (!this.IsPresent()) return;

        logger.Info($"Registering in dashboard as {dashboardInfoId}");
        if (!await SendAsync(dashboard, MessageHelper.Create(VexOpCodes.JoinDashboard, dashboardInfoId))) return;
        logger.Info($"Successfully registered in dashboard as {dashboardInfoId}");
        // Every reopened connection leads here again, and without this the old timer would go on
        // reporting beside the new one.
        _reports?.Cancel();
        _reports = Later.Every(analyticsSendInterval, analyticsSendInterval, () => Log.Watch(ReportAsync(dashboard), "Reporting to the dashboard"), this);
    }

    async Task ReportAsync(IClientSocket dashboard)
    {
        // The timer keeps running while the connection is closed, and its ticks end here.
        if (!dashboard.IsConnected || !await SendAsync(dashboard, MessageHelper.Create(VexOpCodes.SystemInfo, systemInfoPacket))) return;

        await Wait.RealAsync(BetweenReports);
        // Looked at again after each pause, in which the module or the connection may have gone.
        if (!this.IsPresent() || !dashboard.IsConnected) return;
        var serverInfo = new ServerInfoPacket { Id = dashboardInfoId };
        serverInfo.FromJson(Server.JsonInfo());
        if (!await SendAsync(dashboard, MessageHelper.Create(VexOpCodes.ServerInfo, serverInfo))) return;

        await Wait.RealAsync(BetweenReports);
        if (!this.IsPresent() || !dashboard.IsConnected) return;
        // The modules' reports go out together without waiting for one another.
        await Task.WhenAll(Server.GetInitializedModules().Select(module =>
        {
            var report = module.JsonInfo();
            return SendAsync(dashboard, MessageHelper.Create(VexOpCodes.ModulesInfo, new ModuleInfoPacket { Id = dashboardInfoId, Module = report["name"]?.StringValue ?? "", Data = report }));
        }));
    }

    /// <summary>A dashboard that refuses anything is left alone.</summary>
    Task<bool> SendAsync(IClientSocket dashboard, IOutgoingMessage message)
    {
        // Turns the callback into a task. It has to come exactly once: a second SetResult throws,
        // and without one the caller waits forever.
        var taken = new TaskCompletionSource<bool>();
        dashboard.SendMessage(message, (status, response) =>
        {
            if (status != ResponseStatus.Success)
            {
                // Without a response the text falls back to the missing connection.
                logger.Error(response?.AsString() ?? "The dashboard is not connected");
                dashboard.Close();
            }
            taken.SetResult(status == ResponseStatus.Success);
        });
        return taken.Task;
    }
}
