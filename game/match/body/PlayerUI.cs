using Turf;

namespace Touchline.Players;

/// <summary>The name and the offside sign above a footballer's head.</summary>
public sealed class PlayerUI : Component
{
    public Animator animator = null!;
    public WorldText nameText = null!;

    public void SetName(string name) => nameText.Text = name;
    public void ShowName(bool value) => throw new NotImplementedException();
    public void ShowOffside(bool value) => throw new NotImplementedException();
    public void UpdateUI() => throw new NotImplementedException();
    public void UpdateNameReplayMode() { }
    public void LookCam(SceneObject cam) => throw new NotImplementedException();
}
