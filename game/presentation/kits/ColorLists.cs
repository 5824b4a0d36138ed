using System.Runtime.CompilerServices;
using Turf;

namespace Touchline;

/// <summary>A colour for each value of an enumeration, in its order.</summary>
public abstract class AbstractColorList<T, T0> : SerializedSingletonScriptable<T0> where T : struct, Enum where T0 : class
{
    public Color[] colors = [];

    public Color GetColor(T key) => colors[Unsafe.As<T, int>(ref key)];
}

public sealed class BootColors : AbstractColorList<BootColor, BootColors>;
public sealed class PlayerHairColors : AbstractColorList<HairColors, PlayerHairColors>;
public sealed class SockAccessoryColors : AbstractColorList<SockAccessoryColor, SockAccessoryColors>;

/// <summary>Skin tones from the brightest to the darkest.</summary>
public sealed class SkinColors : SerializedSingletonScriptable<SkinColors>
{
    public Gradient skinColorsGradient = null!;

    public Color GetColor(int skinColor) => skinColorsGradient.At(skinColor / (float)SkinColor.ParametersCount);
}
