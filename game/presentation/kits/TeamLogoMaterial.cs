using SkiaSharp;
using Turf;

namespace Touchline;

/// <summary>Makes materials that show a team's badge, and the score bar in the teams' colours.</summary>
public sealed class TeamLogoMaterial : SerializedSingletonScriptable<TeamLogoMaterial>
{
    public const string MASK_TEXTURE = "_MaskTexture", MASK_COLOR_1 = "_FirstColor", MASK_COLOR_2 = "_SecondColor";

    public Material mainMaterial = new("badge");
    public Material ScoreboardMaterial = new("badge");

    /// <summary>The score bar's stripe: the second colour between two fields of the first.</summary>
    static readonly Lazy<Texture> Stripe = new(() => Texture.Painted(4, 12, canvas =>
    {
        canvas.Clear(SKColors.Red);
        canvas.DrawRect(0, 4, 4, 4, new() { Color = SKColors.Lime });
    }));

    /// <summary>A new material at every call.</summary>
    public Material GetColoredMaterial(LogoEntry logo) => GetColoredMaterial(logo.TeamLogoMaterial, logo.TeamLogoColor1, logo.TeamLogoColor2);

    public Material GetColoredMaterial(Texture? texture, Color color1, Color color2)
    {
        var material = mainMaterial.Copy();
        material.Set(MASK_TEXTURE, texture);
        material.Set(MASK_COLOR_1, color1);
        material.Set(MASK_COLOR_2, color2);
        return material;
    }

    public Task<Material> GetScoreboardMaterial(Color color1, Color color2)
    {
        var material = ScoreboardMaterial.Copy();
        if (material.Texture(MASK_TEXTURE) == null) material.Set(MASK_TEXTURE, Stripe.Value);
        material.Set(MASK_COLOR_1, color1);
        material.Set(MASK_COLOR_2, color2);
        return Task.FromResult(material);
    }
}
