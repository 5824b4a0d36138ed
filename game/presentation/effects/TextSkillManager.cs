using System.Collections;
using Turf;

namespace Touchline;

/// <summary>Names of skills and items that float above footballers.</summary>
public sealed class TextSkillManager : Component
{
    const float GrowsFor = 0.5f, StaysFor = 2; // s

    public static TextSkillManager? Instance { get; private set; }

    public Template TextSkillPrefab = null!;
    public SceneObject Parent = null!;

    readonly Dictionary<SceneObject, SceneObject> FollowPlayers = []; // text, footballer

    protected override void Started() => Instance = this;

    protected override void Destroyed()
    {
        if (Instance == this) Instance = null;
    }

    public void Spawn(string text, SceneObject ParentPlayer)
    {
        var shown = TextSkillPrefab.Copy(Parent);
        shown.IsOn = true;
        if (shown.FirstBelow<WorldText>() is { } label) label.Text = text;
        FollowPlayers[shown] = ParentPlayer;
        Run(Live(shown));
    }

    IEnumerator Live(SceneObject text)
    {
        for (float time = 0; time < GrowsFor; time += Clock.RealFrameTime)
        {
            text.Place.LocalScale = new(0.5f + 0.5f * time / GrowsFor);
            yield return null;
        }
        text.Place.LocalScale = new(1);
        yield return Wait.Game(StaysFor);
        FollowPlayers.Remove(text);
        text.Remove();
    }

    /// <summary>Called by the match camera late in each frame.</summary>
    public void OnLateUpdate()
    {
        if (Camera.Main is not { } camera) return;
        foreach (var (text, player) in FollowPlayers)
        {
            if (!player.IsPresent()) continue;
            text.Place.Position = player.Place.Position;
            text.Place.Angles = Geometry.ToEuler(Geometry.Facing(text.Place.Position - camera.Place.Position)) with { Z = 0 };
        }
    }
}
