namespace Turf;

/// <summary>Fades and mutes everything below it.</summary>
public sealed class UiGroup : Component
{
    public float Alpha = 1;

    /// <summary>Switched off, everything below refuses input at once, also a press under way.</summary>
    public bool Interactive = true;

    /// <summary>Switched off, the pointer goes through to what lies behind.</summary>
    public bool CatchesPointer = true;

    /// <summary>Takes no part of the groups above it.</summary>
    public bool IgnoresParents;
}
