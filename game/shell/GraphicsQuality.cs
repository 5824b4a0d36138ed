using Turf;

namespace Touchline;

/// <summary>How much the machine is asked to draw.</summary>
public static class GraphicsQuality
{
    public static readonly string[] Names = ["Low", "Normal", "Good"];

    public static void Set(int level)
    {
        Surroundings.Quality = level;
        ShaderValues.Set("_SHADER_LAYER_COUNT", 4 * level + 2);
    }
}
