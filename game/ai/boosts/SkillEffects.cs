using System.Numerics;

namespace Touchline;

/// <summary>What a skill or an item looks like on the pitch, now and in replays.</summary>
static class SkillEffects
{
    public const string Flash = "Skill2", Glow = "tackleskill";

    /// <summary>Gives what hides the effect early; none where nothing is shown.</summary>
    public static Action? Show(PlayerBase man, string effect) =>
        Neighbours.Effects?.PlayEffectSkill(effect, Vector3.Zero, man.PlayerController.EngineObject);

    public static void ShowText(PlayerBase man, string text)
    {
        if (Neighbours.Effects is { } effects && man.PlayerController.EngineObject.Find("Offside") is { } above) effects.ShowSkillText(text, above);
    }

    /// <param name="item">-1 for a skill without an item.</param>
    /// <param name="seconds">How long it is seen; by default as long as the effect lasts.</param>
    public static void Record(PlayerBase man, string effect, int item, float? seconds = null)
    {
        if (Neighbours.Recorder is not { } recorder) return;
        string details = $$"""{"effectName":"{{effect}}","playerID":{{recorder.IdOf(man)}},"itemID":{{item}}}""";
        recorder.AddEvent("SpawnEffect", details, expire: seconds ?? Neighbours.Effects?.LifetimeOf(effect) ?? 0);
    }
}
