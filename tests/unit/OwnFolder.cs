using System.Runtime.CompilerServices;

namespace Touchline.Tests;

/// <summary>Keeps every test away from the files of whoever runs them.</summary>
static class OwnFolder
{
    [ModuleInitializer]
    internal static void Use()
    {
        AppData.Folder = Path.Combine(Path.GetTempPath(), $"touchline-tests-{Environment.ProcessId}");
        Preferences.KeepInMemory();
        ProtectedStore.KeepInMemory();
        AppDomain.CurrentDomain.ProcessExit += (_, _) =>
        {
            if (Directory.Exists(AppData.Folder)) Directory.Delete(AppData.Folder, recursive: true);
        };
    }
}
