using System.Runtime.CompilerServices;
using SkiaSharp;

namespace Turf;

/// <summary>Paints a picture through a material whose shader is written for the user interface.</summary>
static class FlatShader
{
    static readonly ConditionalWeakTable<ShaderText, SKRuntimeEffect> Compiled = [];

    /// <summary>Without an image the whole box is the picture. False when the material has no such shader.</summary>
    public static bool Paint(UiBrush brush, Material? material, SKImage? image, SKRect box, SKColor tint)
    {
        if (material?.Text is not { Flat.Length: > 0 } text) return false;
        var effect = Compiled.GetValue(text, static text => SKRuntimeEffect.CreateShader(text.Flat, out string errors) ?? throw new InvalidDataException(errors));

        using var values = new SKRuntimeEffectUniforms(effect) { ["size"] = box.Size, ["tint"] = (SKColorF)tint };
        foreach (var (name, type, _) in text.Inputs.Values)
        {
            var value = material.Vector(name);
            values[name] = type == "float" ? value.X : new SKColorF(value.X, value.Y, value.Z, value.W);
        }
        using var picture = image?.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, UiImages.Sampling(image),
            SKMatrix.CreateScale(box.Width / image.Width, box.Height / image.Height)) ?? SKShader.CreateColor(SKColors.White);
        using var shader = effect.ToShader(values, new SKRuntimeEffectChildren(effect) { ["picture"] = picture }, SKMatrix.CreateTranslation(box.Left, box.Top));
        brush.Fill(box, shader);
        return true;
    }
}
