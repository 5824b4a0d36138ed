using System.Reflection;

namespace Turf;

/// <summary>Loads and unloads scenes by name or address.</summary>
static class Scenes
{
    static bool _hasLoaded;

    /// <summary>Told the name of every scene that has gone.</summary>
    public static event Action<string>? Unloaded;

    public static SceneLoading Load(string nameOrAddress, bool add = false)
    {
        var loading = new SceneLoading();
        if (Content.SceneFile(nameOrAddress) is { } file) Later.Call(0, () => Read(loading, file, add));
        else loading.Fail(new FileNotFoundException($"there is no scene \"{nameOrAddress}\""), quietly: true);
        return loading;
    }

    /// <summary>Null when no such scene is open.</summary>
    public static SceneLoading? Unload(string nameOrAddress)
    {
        if (Open(nameOrAddress) is not { } scene)
        {
            Log.Warn($"the scene \"{nameOrAddress}\" isn't open");
            return null;
        }
        var unloading = new SceneLoading();
        Later.Call(0, () =>
        {
            Close(scene);
            unloading.Progress = 1;
            unloading.Finish(scene);
        });
        return unloading;
    }

    public static Scene? Open(string nameOrAddress)
    {
        string name = NameOf(nameOrAddress);
        return World.Scenes.FirstOrDefault(scene => scene.Name == name && scene != World.Permanent);
    }

    internal static void Reset() => _hasLoaded = false;

    static string NameOf(string address) => address[(address.LastIndexOf('/') + 1)..];

    static void Read(SceneLoading loading, ContentFile file, bool add)
    {
        try
        {
            var roots = SceneReader.Read(file.Name, ContentReader.Parse(file.Text));
            loading.Progress = 0.9f;
            Later.Call(0, () => Activate(loading, NameOf(file.Address), roots, add));
        }
        catch (Exception e)
        {
            loading.Fail(e);
        }
    }

    static void Activate(SceneLoading loading, string name, List<SceneObject> roots, bool add)
    {
        if (!loading.AllowsActivation)
        {
            Later.Call(0, () => Activate(loading, name, roots, add));
            return;
        }
        var scene = World.OpenScene(name);
        if (!add)
        {
            World.Active = scene; // for what the old ones make as they go
            foreach (var old in World.Scenes.ToArray())
                if (old != World.Permanent && old != scene) Close(old);
        }
        foreach (var root in roots) root.CallWired();
        SceneObject.Enter(scene, roots);
        if (!_hasLoaded) RunAfterFirstScene();
        loading.Progress = 1;
        loading.Finish(scene);
    }

    static void Close(Scene scene)
    {
        if (!World.Scenes.Contains(scene)) return;
        World.CloseScene(scene);
        if (scene.Name != "") Listeners.Tell(Unloaded, scene.Name);
    }

    static void RunAfterFirstScene()
    {
        _hasLoaded = true;
        foreach (var type in Classes.All())
            foreach (var method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
            {
                if (!method.IsDefined(typeof(AfterFirstSceneAttribute))) continue;
                try { method.Invoke(null, BindingFlags.DoNotWrapExceptions, null, null, null); }
                catch (Exception e) { Log.Error($"{type.Name}.{method.Name} failed", e); }
            }
    }
}

/// <summary>Runs a static operation once, when the first scene has loaded.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class AfterFirstSceneAttribute : Attribute;
