using System.Diagnostics;

namespace Touchline.Load;

/// <summary>A server in a process of its own, so that the clients don't count as its memory.</summary>
sealed class ServerProcess : IDisposable
{
    readonly Process _process;
    readonly string _folder = Directory.CreateTempSubdirectory("touchline-load-").FullName;

    public ServerProcess(string kind)
    {
        Kind = kind;
        _process = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, ["serve", kind]) { RedirectStandardOutput = true, WorkingDirectory = _folder })!;
        while (Port == 0)
        {
            string line = _process.StandardOutput.ReadLine() ?? throw new InvalidOperationException("The server ended before it listened");
            if (line.StartsWith("port ")) Port = int.Parse(line[5..]);
        }
        _ = _process.StandardOutput.ReadToEndAsync(); // so that it never waits to write
    }

    public int Port { get; }
    public string Kind { get; }

    /// <summary>Bytes in use.</summary>
    public long Memory
    {
        get
        {
            _process.Refresh();
            return _process.WorkingSet64;
        }
    }

    public void Dispose()
    {
        _process.Kill();
        _process.WaitForExit();
        _process.Dispose();
        Directory.Delete(_folder, recursive: true);
    }
}
