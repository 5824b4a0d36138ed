/*
 * Connects two dropdowns to the scene's lights and to Surroundings.Quality, and saves a screenshot
 * on request. Both lists work by position: the chosen index goes straight to SetLights or becomes
 * the quality, so reordering the texts changes what they do.
 */
using System.Collections;
using Turf;

namespace Touchline;

/// <summary>Developer tool: tries kinds of light and levels of quality, to see what they cost.</summary>
public sealed class Benchmark : Component
{
    static readonly string[] options = ["No point lights", "Point lights yes", "All ligts on but only dir shadows", "All lights & shadows on"];

    static readonly string[] qualityOptions =
        ["No shadows, no aniso, 0.5 scale", "Yes aniso, 0.5 scale", "Directional shadows yes, aniso, 0.5", "Point shadows yes, aniso, 0.5"];

    public Dropdown benchmarkDropdown = null!, qualityDropdown = null!;
    public Light[] pointLights = [];
    public Light directionalLight = null!;
    public bool saveScreen;

    protected override void Started()
    {
        Fill(qualityDropdown, qualityOptions, quality => Surroundings.Quality = quality);
        Fill(benchmarkDropdown, options, SetLights);
    }

    static void Fill(Dropdown dropdown, string[] choices, Action<int> choose)
    {
        dropdown.ClearOptions();
        dropdown.AddOptions(choices);
        dropdown.Changed.Add(choose);
    }

    void SetLights(int choice)
    {
        foreach (var light in pointLights)
        {
            // Choice 0 turns the point lights off, 1 and 2 light them without shadows, and 3 adds
            // soft shadows.
            light.IsEnabled = choice > 0;
            light.Shadows = choice == 3 ? ShadowKind.Soft : ShadowKind.None;
        }
        directionalLight.IsEnabled = true;
        // Only choice 1 takes the directional shadows away; choice 0 keeps them.
        directionalLight.Shadows = choice == 1 ? ShadowKind.None : ShadowKind.Soft;
    }

    protected override void EachFrame()
    {
        if (!saveScreen) return;
        // Cleared before the coroutine starts, so that one tick of saveScreen gives one picture
        // and not one a frame.
        saveScreen = false;
        Run(Save());
    }

    static IEnumerator Save()
    {
        // The picture is taken once the frame is finished; each new one goes to the same file
        // name.
        yield return Wait.FrameEnd;
        if (Screen.Shot(2) is { } picture) AppData.Write("SCreen.png", picture.ToPng());
    }
}
