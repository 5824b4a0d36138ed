/*
 * Lights the scene from a template chosen by time of day. LoadTemplate finds the template and
 * passes it to ApplyTemplate, which remembers it and writes the entry for the current graphics
 * quality to the surroundings, the main light, the spotlights and a shader value. RefreshTemplate
 * repeats that last step with the remembered template, so a new quality takes effect without
 * another search.
 */
using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>The light of one time of day, one entry for each graphics quality (0 to 4).</summary>
public sealed class TimeOfDayTemplate
{
    public TemplateEntry[] entries = [];

    public sealed class TemplateEntry
    {
        public Color AmbientColor = Color.White, FogColor = Color.White, LightColor = Color.White;
        public float FogStart, FogEnd = 420;
        public float LightIntensity = 1, ShadowStrength = 1, SpotLightIntensity;
        public Vector3 LightRotation; // degrees
        public float PlayerFakeShadowPower = 1;
    }
}

/// <summary>Lights the match for its time of day.</summary>
public sealed class TimeOfDaySystem : SceneObjectSingleton<TimeOfDaySystem>
{
    const string PLAYER_SHADOW_SHADER_PROPERTY = "_ConstantPower";

    public Light MainLight = null!;
    public Light[] SpotLight = [];
    public SerializableAssetCollection<DayTimes, TimeOfDayTemplate> templates = new();

    TimeOfDayTemplate? currentTemplate;

    /// <summary>
    /// A time of day with no template ends the task with an exception, and the light stays as it
    /// was.
    /// </summary>
    public async Task LoadTemplate(DayTimes dayTime) =>
        ApplyTemplate(await templates.FindAsync(dayTime) ?? throw new InvalidDataException($"There is no light for {dayTime}"));

    /// <summary>After a change of the graphics quality.</summary>
    public void RefreshTemplate()
    {
        // Does nothing before the first template has been applied.
        if (currentTemplate != null) ApplyTemplate(currentTemplate);
    }

    public void Clear() => templates.Release();

    protected override void Destroyed() => Surroundings.ClearUp(); // menus are lit by day

    public void ApplyTemplate(TimeOfDayTemplate template)
    {
        currentTemplate = template;
        // A template may have fewer entries than there are qualities, and the last then serves the
        // rest: with three entries, quality 4 uses index 2. At least one entry is needed, since an
        // empty array would give index -1.
        var entry = template.entries[Math.Min(Surroundings.Quality, template.entries.Length - 1)];
        Surroundings.Ambient = entry.AmbientColor;
        (Surroundings.FogColor, Surroundings.FogStart, Surroundings.FogEnd) = (entry.FogColor, entry.FogStart, entry.FogEnd);
        (MainLight.Color, MainLight.Intensity, MainLight.ShadowStrength) = (entry.LightColor, entry.LightIntensity, entry.ShadowStrength);
        MainLight.Place.Angles = entry.LightRotation;
        foreach (var light in SpotLight) light.Intensity = entry.SpotLightIntensity;
        ShaderValues.Set(PLAYER_SHADOW_SHADER_PROPERTY, entry.PlayerFakeShadowPower);
    }
}
