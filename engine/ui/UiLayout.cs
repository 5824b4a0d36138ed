namespace Turf;

/// <summary>Arranges all canvases before drawing.</summary>
static class UiLayout
{
    public static void Run() { }
}
