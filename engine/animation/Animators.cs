namespace Turf;

/// <summary>Runs all animators once a frame.</summary>
static class Animators
{
    public static void Run() { }
}
