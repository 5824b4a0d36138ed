/*
 * Runs inside the child process that ServerProcess starts and serves one of three kinds: a bare
 * echo, the master server or, for any other word, a message server with LoadServer. Each way
 * prints a line "port N", for which the parent reads the output before it lets clients connect.
 * Run then stays in the main loop, and the parent ends the process by killing it.
 */
using System.Net;
using System.Net.Sockets;
using Microsoft.AspNetCore.Http;

namespace Touchline.Load;

/// <summary>What runs in the server's process.</summary>
static class Served
{
    public static int Run(string kind)
    {
        // The working directory is the temporary folder that the parent made for this process and
        // deletes afterwards.
        AppData.Folder = Environment.CurrentDirectory;
        int port = FreePort();
        if (kind == "master") EnterMasterFolder(port);
        Vex.Settings.Logging.ForceLogLevel(LogLevel.Off);
        if (kind == "echo") StartEcho(port);
        else if (kind == "master") StartMaster();
        else new SceneObject("Server").Add<LoadServer>(server => server.serverPort = port);
        return Loop.Run();
    }

    /// <summary>The least that a WebSocket server can do.</summary>
    static void StartEcho(int port)
    {
        KestrelHost.Start(options => options.Listen(IPAddress.Loopback, port), async context =>
        {
            using var socket = await context.WebSockets.AcceptWebSocketAsync();
            // A message above 8192 bytes comes in pieces. Each is returned with its own end mark,
            // so the client still receives one message.
            byte[] buffer = new byte[8192];
            while (await socket.ReceiveAsync(buffer.AsMemory(), default) is { MessageType: not System.Net.WebSockets.WebSocketMessageType.Close } received)
                await socket.SendAsync(buffer.AsMemory(0, received.Count), received.MessageType, received.EndOfMessage, default);
        }, webSockets: true);
        Console.WriteLine($"port {port}");
    }

    /// <summary>The real one, on another port.</summary>
    static void EnterMasterFolder(int port)
    {
        RoleFolder.Enter("master");
        // The replacement matches port 5000 literally; if the supplied configuration names
        // another, the text stays as it is.
        File.WriteAllText("MasterConfig.xml", DataFolder.Text("MasterConfig.xml")!.Replace("<IPPortMaster>5000<", $"<IPPortMaster>{port}<"));
        File.WriteAllText("application.cfg", $"-vexWebPort={FreePort()}");
    }

    static void StartMaster()
    {
        // Subscribed before the scene is loaded, so that the start can't pass unnoticed and leave
        // the parent waiting for its line.
        MasterServerBehaviour.OnMasterStartedEvent += server => Console.WriteLine($"port {server.Port}");
        Content.LoadScene("MasterServer");
    }

    static int FreePort()
    {
        // Port 0 lets the system choose an unused one. The probe is closed on return, so that the
        // server can bind the port itself.
        using var probe = new TcpListener(IPAddress.Loopback, 0);
        probe.Start();
        return ((IPEndPoint)probe.LocalEndpoint).Port;
    }
}

/// <summary>The message server with one operation, which answers with what it got.</summary>
sealed class LoadServer : ServerBehaviour
{
    public static readonly ushort Echo = "Echo".ToUint16Hash();

    protected override void Started()
    {
        base.Started();
        // Registered before the server starts, so that the first client already finds the
        // operation.
        RegisterMessageHandler(Echo, message => message.Respond(message.Data, ResponseStatus.Success));
        StartServer();
        Console.WriteLine($"port {Port}");
    }
}
