namespace Turf;

/// <summary>When a component class is called among the others; lower comes first, 0 is usual.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class FrameOrderAttribute(int frame = 0, int late = 0) : Attribute
{
    public int Frame => frame;
    public int Late => late;
}
