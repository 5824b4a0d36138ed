using System.Numerics;

namespace Turf;

/// <summary>Pictures, such as coins, that burst out of a place and fly to a target.</summary>
public sealed class KitFlyer : Component
{
    /// <summary>What flies: a sign, or a sprite.</summary>
    public string Icon = "money-gold";
    public Sprite? Sprite;
    public float Size = 48, Seconds = Motion.Goal, Burst = 90;

    /// <summary>On the screen, as the world places of user interface objects are.</summary>
    public Vector3 Target { get; set; }

    /// <summary>Each time one has arrived.</summary>
    public SceneEvent Arrived { get; } = new();

    public void Fly(int count, Vector3 from, SceneObject under)
    {
        for (int i = 0; i < count; i++) Launch(from, under, i * Motion.Step);
    }

    void Launch(Vector3 from, SceneObject under, float delay)
    {
        var flying = new SceneObject("Flying", under) { Layer = under.Layer };
        var rect = flying.Add<UiRect>();
        rect.Size = new(Size);
        UiElement seen = Sprite == null ? flying.Add<Plate>(plate => (plate.Style, plate.Icon) = ("flying", Icon)) : flying.Add<Picture>(picture => picture.Sprite = Sprite);
        seen.TakesPointer = false;
        flying.Place.Position = from;

        float angle = Chance.Float(0, MathF.Tau), factor = Canvas.Of(under)?.Factor ?? 1;
        var out1 = from + new Vector3(MathF.Cos(angle), MathF.Sin(angle), 0) * Burst * factor * Chance.Float(0.4f, 1);
        Tween.Value(from, out1, Seconds * 0.4f, place => flying.Place.Position = place, Ease.CubicOut, delay, rect).Then(() =>
            Tween.Value(out1, Target, Seconds * 0.6f, place => flying.Place.Position = place, Ease.CubicIn, 0, rect).Then(() =>
            {
                flying.Remove();
                Arrived.Raise();
            }));
    }
}
