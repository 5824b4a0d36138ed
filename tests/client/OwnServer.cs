/*
 * Runs this same program as a master server with a temporary folder as its working directory.
 * StartAsync writes the configuration, starts the process and returns once it reports that it has
 * started; Kill ends it, and StartAsync may then be called again. Folder, Port and WebPort stay
 * the same over restarts, so clients find the server again with its data. Dispose kills it and
 * deletes the folder.
 */
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;

namespace Touchline.Client;

/// <summary>A master server in a process and a folder of its own.</summary>
sealed class OwnServer : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory("touchline-").FullName;
    Process? _process;

    public int Port { get; } = FreePort();
    public int WebPort { get; } = FreePort();

    public async Task StartAsync()
    {
        string shipped = Path.Combine(Content.Root, "server", "master");
        File.WriteAllText(Path.Combine(_folder, "MasterConfig.xml"), File.ReadAllText(Path.Combine(shipped, "MasterConfig.xml")).Replace(">5000<", $">{Port}<"));
        File.WriteAllText(Path.Combine(_folder, "application.cfg"), $"-vexGameWebPort={WebPort}\n-vexWebPort={FreePort()}\n-vexSaveAddress=http://127.0.0.1:{WebPort}/kickvault\n");
        _process = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, "master") { WorkingDirectory = _folder, RedirectStandardOutput = true, RedirectStandardError = true })!;
        // Read all the time, because a process stops at its next write once the pipe is full.
        _ = _process.StandardError.ReadToEndAsync();
        while (true)
        {
            // Null means that the output has closed, so the process is ending and the awaited line
            // will never come.
            string line = await _process.StandardOutput.ReadLineAsync() ?? throw new InvalidOperationException("The server ended before it listened");
            if (line.Contains("Master Server Behaviour started")) break;
        }
        _ = _process.StandardOutput.ReadToEndAsync(); // so that it never waits to write
    }

    /// <summary>Without a chance to finish anything.</summary>
    public void Kill()
    {
        _process?.Kill();
        // Only when the process is gone are its files and ports free for a restart or for deleting
        // the folder.
        _process?.WaitForExit();
        _process?.Dispose();
        _process = null;
    }

    public void Dispose()
    {
        Kill();
        Directory.Delete(_folder, recursive: true);
    }

    static int FreePort()
    {
        // Port 0 lets the system pick a free one, which is given back on return.
        using var probe = new TcpListener(IPAddress.Loopback, 0);
        probe.Start();
        return ((IPEndPoint)probe.LocalEndpoint).Port;
    }
}
