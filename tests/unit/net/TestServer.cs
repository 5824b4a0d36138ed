/*
 * Gives tests a running server on a port of its own, clients for it, and a way to await an answer.
 * Start puts the modules on a scene object, adds the server with its settings, runs a frame and
 * starts it. From then on the caller must advance the scene for anything to happen.
 */
using System.Net;
using System.Net.Sockets;

namespace Touchline.Tests;

/// <summary>A message server of this process on a free port.</summary>
sealed class TestServer : ServerBehaviour
{
    public static TestServer Start(Action<SceneObject>? addModules = null, Action<TestServer>? wire = null)
    {
        var holder = new SceneObject("Server");
        // The modules go onto the object before the server does, and one frame runs before
        // StartServer, so that everything has been set up when the server starts.
        addModules?.Invoke(holder);
        var server = holder.Add<TestServer>(server =>
        {
            server.serverPort = FreePort();
            wire?.Invoke(server);
        });
        Loop.RunFrame(0.02f);
        server.StartServer();
        return server;
    }

    public static int FreePort()
    {
        // Port 0 lets the system choose. The probe is closed on return, so that the caller can
        // bind the port itself.
        using var probe = new TcpListener(IPAddress.Loopback, 0);
        probe.Start();
        return ((IPEndPoint)probe.LocalEndpoint).Port;
    }

    /// <summary>A client that is on its way to this server.</summary>
    public IClientSocket Connect() => Vex.Create.ClientSocket().Connect(Address, Port, timeoutSeconds: 1000);

    protected override void Destroyed()
    {
        base.Destroyed();
        // The authenticator is shared by the whole process, so one set by a test would otherwise
        // reach the clients of the next.
        Vex.Security.SetClientAuthenticator(null);
    }
}

/// <summary>Sockets in tests.</summary>
static class SocketSteps
{
    /// <summary>
    /// Turns the callback into a task and runs the scene until it is done. The callback must come
    /// exactly once, as a second SetResult would throw.
    /// </summary>
    public static (ResponseStatus Status, IIncomingMessage? Message) Ask(this TestScene scene, IMsgDispatcher to, IOutgoingMessage message, int timeoutSecs = 1000)
    {
        var answer = new TaskCompletionSource<(ResponseStatus, IIncomingMessage?)>();
        to.SendMessage(message, (status, response) => answer.SetResult((status, response)), timeoutSecs);
        return scene.Await(answer.Task);
    }
}
