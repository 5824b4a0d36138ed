using System.Diagnostics;
using System.Security.Cryptography;
using System.Text;

namespace Turf;

/// <summary>Remembers secrets with the system's own key store. There may be none: then nothing is remembered, and nothing is ever written in the clear.</summary>
public static class ProtectedStore
{
    const string Service = "Touchline";
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(30); // the system may ask its user to unlock the store

    static Dictionary<string, string>? _memory;

    /// <summary>Null when unknown or when there is no store.</summary>
    public static async Task<string?> GetAsync(string key)
    {
        if (_memory != null) return _memory.GetValueOrDefault(key);
        if (OperatingSystem.IsWindows())
        {
            if (AppData.Read(FileOf(key)) is not { } sealedText) return null;
            try { return Encoding.UTF8.GetString(ProtectedData.Unprotect(sealedText, null, DataProtectionScope.CurrentUser)); }
            catch (CryptographicException) { return null; } // another user's, or an old system's
        }
        var (succeeded, answer) = OperatingSystem.IsMacOS()
            ? await AskAsync("security", ["find-generic-password", "-s", Service, "-a", key, "-w"])
            : await AskAsync("secret-tool", ["lookup", "service", Service, "key", key]);
        return succeeded && answer != "" ? answer : null;
    }

    /// <summary>False when it couldn't be kept.</summary>
    public static async Task<bool> SetAsync(string key, string secret)
    {
        if (_memory != null)
        {
            _memory[key] = secret;
            return true;
        }
        if (OperatingSystem.IsWindows())
        {
            AppData.Write(FileOf(key), ProtectedData.Protect(Encoding.UTF8.GetBytes(secret), null, DataProtectionScope.CurrentUser));
            return true;
        }
        if (OperatingSystem.IsMacOS() && (key + secret).AsSpan().ContainsAny('\n', '\r')) return false; // the tool would take the next line for a command

        // The secret goes through the tool's input: other users can read command lines.
        return (OperatingSystem.IsMacOS()
            ? await AskAsync("security", ["-i"], $"add-generic-password -U -s {Service} -a {Quoted(key)} -w {Quoted(secret)}\n")
            : await AskAsync("secret-tool", ["store", $"--label={Service}", "service", Service, "key", key], secret)).Succeeded;
    }

    public static async Task DeleteAsync(string key)
    {
        if (_memory != null) _memory.Remove(key);
        else if (OperatingSystem.IsWindows()) AppData.Delete(FileOf(key));
        else if (OperatingSystem.IsMacOS()) await AskAsync("security", ["delete-generic-password", "-s", Service, "-a", key]);
        else await AskAsync("secret-tool", ["clear", "service", Service, "key", key]);
    }

    /// <summary>Empty, and gone with the process: for tests.</summary>
    public static void KeepInMemory() => _memory = [];

    static string FileOf(string key) => $"protected/{Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(key)))}";

    static string Quoted(string text) => $"\"{text.Replace("\\", "\\\\").Replace("\"", "\\\"")}\"";

    static async Task<(bool Succeeded, string Answer)> AskAsync(string tool, string[] arguments, string input = "")
    {
        var start = new ProcessStartInfo(tool, arguments) { RedirectStandardInput = true, RedirectStandardOutput = true, RedirectStandardError = true };
        using var limit = new CancellationTokenSource(Patience);
        try
        {
            using var process = Process.Start(start)!;
            try
            {
                await process.StandardInput.WriteAsync(input);
                process.StandardInput.Close();
                string answer = await process.StandardOutput.ReadToEndAsync(limit.Token);
                await process.WaitForExitAsync(limit.Token);
                return (process.ExitCode == 0, answer.TrimEnd('\n'));
            }
            catch (Exception e) when (e is OperationCanceledException or IOException)
            {
                process.Kill();
                return (false, "");
            }
        }
        catch (System.ComponentModel.Win32Exception)
        {
            return (false, ""); // no such tool here
        }
    }
}
