namespace Turf;

public enum LightKind { Directional, Spot, Point }
public enum ShadowKind { None, Hard, Soft }

/// <summary>A light. The first directional one is the sun: it casts shadows and colours the sky.</summary>
public sealed class Light : Component
{
    public LightKind Kind;
    public Color Color = Color.White;
    public float Intensity = 1, Range = 10, SpotAngle = 30, ShadowStrength = 1;
    public ShadowKind Shadows = ShadowKind.Soft;

    protected override void Enabled() => Shown<Light>.Add(this);
    protected override void Disabled() => Shown<Light>.Drop(this);
}

/// <summary>Light and air that surround everything, and how finely it is drawn.</summary>
public static class Surroundings
{
    public static Color Ambient { get; set; }
    public static bool HasFog { get; set; }
    public static Color FogColor { get; set; }
    public static float FogStart { get; set; }
    public static float FogEnd { get; set; }

    static Surroundings() => ClearUp();

    /// <summary>Back to a bright day. A scene that brings its own weather takes it along when it goes.</summary>
    public static void ClearUp()
    {
        Ambient = new(0.68f, 0.74f, 0.82f);
        (HasFog, FogColor, FogStart, FogEnd) = (true, new(0.72f, 0.79f, 0.86f), 60, 700);
    }

    /// <summary>0 low, 1 medium, 2 high and more.</summary>
    public static int Quality { get; set; } = 2;

    /// <summary>Samples a pixel: 0 or 1 for none, else 2, 4 or 8 as far as the window has them.</summary>
    public static int AntiAliasing { get; set; } = 4;
}
