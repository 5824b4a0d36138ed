using Turf;

namespace Touchline;

/// <summary>Keeps one copy of one template: the menus, the match interface, or the match objects.</summary>
public sealed class SingleAddressableLoader
{
    public AssetAddress Address = "";

    SceneObject? _instance;
    bool _isLoading;

    public async Task Load()
    {
        if (Address == "" || _isLoading || _instance.IsPresent()) return; // without an address there is nothing to show
        _isLoading = true;
        try
        {
            Log.Debug($"[SingleAddressableLoader] Load {Address}");
            _instance = await Content.Copy(Address).Task;
        }
        finally { _isLoading = false; }
    }

    public void Unload()
    {
        if (_instance != null) Content.Release(_instance);
        _instance = null;
    }
}

/// <summary>The two interfaces that take turns: the menus and the match's own.</summary>
public sealed class UILoader : SceneObjectSingleton<UILoader>
{
    public SingleAddressableLoader GeneralUILoader = new(), MatchUILoader = new();
}
