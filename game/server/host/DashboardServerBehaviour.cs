/*
 * Keeps one dashboard server alive across scene loads. The first instance to be created claims
 * Instance and takes its address from the arguments, while a later one removes its own object and
 * leaves the first untouched. Listening starts at the end of the frame, and the static events pass
 * on the start and the stop.
 */
using Turf;

namespace Touchline;

/// <summary>The server that other servers report to.</summary>
public sealed class DashboardServerBehaviour : ServerBehaviour
{
    public static DashboardServerBehaviour? Instance { get; set; }
    public static event Action<DashboardServerBehaviour>? OnDashboardStartedEvent, OnDashboardStoppedEvent;

    protected override void Created()
    {
        base.Created();
        if (Instance.IsPresent())
        {
            Object.Remove();
            return;
        }
        Instance = this;
        Object.SurvivesSceneLoads = true;
        serverIp = Vex.Args.AsString(VexArgNames.DashboardIp, serverIp);
        serverPort = Vex.Args.AsInt(VexArgNames.DashboardPort, serverPort);
    }

    protected override void Started()
    {
        base.Started();
        // The base has just made the socket, without which StartServer throws.
        VexTimer.WaitForEndOfFrame(StartServer);
    }

    protected override void Destroyed()
    {
        if (Instance == this) base.Destroyed(); // a second one has never run
    }

    protected override void OnStartedServer()
    {
        base.OnStartedServer();
        OnDashboardStartedEvent?.Invoke(this);
    }

    protected override void OnStoppedServer()
    {
        base.OnStoppedServer();
        OnDashboardStoppedEvent?.Invoke(this);
    }
}
