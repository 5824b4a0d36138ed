using System.Diagnostics.CodeAnalysis;

namespace Turf;

/// <summary>A removed object is not null. Ask this before using a remembered one, above all after an await.</summary>
public static class Presence
{
    public static bool IsPresent([NotNullWhen(true)] this SceneObject? o) => o is { IsRemoved: false };

    public static bool IsPresent([NotNullWhen(true)] this Component? c) => c is { IsRemoved: false };
}
