/*
 * Draws pictures into the box of their element: Picture from a sprite, sign, material, style or
 * plain colour, TextureView from a texture or a colour. Most setters go through Change, while
 * ContentVersion covers what can alter without a setter here, such as a texture's content. Paint
 * works out the tint, sets up the clips, draws one source and then ends the clips. Mask only holds
 * the settings of a clip.
 */
using SkiaSharp;

namespace Turf;

/// <summary>
/// Names the side towards which the visible part grows, so Right starts at the left edge. None
/// shows the whole picture whatever the amount.
/// </summary>
public enum FillWay { None, Right, Left, Up, Down, Circle }

/// <summary>A sprite, or a plain colour without one.</summary>
public class Picture : UiElement
{
    Sprite? _sprite, _override;
    Material? _material;
    string _sign = "";
    FillWay _fill;
    /// <summary>
    /// The amount starts at 1, so choosing a fill way alone cuts nothing off.
    /// </summary>
    float _amount = 1, _corner;
    bool _keepsAspect, _hidesEmpty;

    [Authored] public Sprite? Sprite { get => _sprite; set => Change(ref _sprite, value); }

    /// <summary>One of content/ui/icons.xml in place of a sprite, in the ink of the button below it, tinted by the colour.</summary>
    [Authored] public string Sign { get => _sign; set => Change(ref _sign, value == "" || UiLook.Icon(value) != null ? value : throw new FormatException($"there is no icon \"{value}\"")); }

    /// <summary>Shown instead of the sprite, such as a downloaded picture.</summary>
    public Sprite? Override { get => _override; set => Change(ref _override, value); }

    [Authored] public Material? Material { get => _material; set => Change(ref _material, value); }
    [Authored] public FillWay Fill { get => _fill; set => Change(ref _fill, value); }

    /// <summary>Any value may be written; 0 to 1 is shown.</summary>
    [Authored] public float FillAmount { get => _amount; set => Change(ref _amount, value); }
    [Authored] public bool KeepsAspect { get => _keepsAspect; set => Change(ref _keepsAspect, value); }
    [Authored] public float Corner { get => _corner; set => Change(ref _corner, value); }

    /// <summary>Without a sprite it shows nothing instead of its colour.</summary>
    [Authored] public bool HidesEmpty { get => _hidesEmpty; set => Change(ref _hidesEmpty, value); }

    /// <summary>
    /// Painting, the test for emptiness and ContentVersion all go through this, so setting Override
    /// back to null brings the sprite back.
    /// </summary>
    internal Sprite? Shown => _override ?? _sprite;

    /// <summary>
    /// The button counts because its state changes tint and ink while nothing is set on the
    /// picture. Without a sign only a button on the same object matters; a sign takes its ink from
    /// the one that Above finds.
    /// </summary>
    protected internal override int ContentVersion => HashCode.Combine(Shown?.Texture.Version ?? 0, UiImages.VersionOf(_material), (_sign == "" ? Get<Button>() : Object.Above<Button>())?.LookVersion);

    protected internal override void Paint(UiBrush brush)
    {
        // A material or a sign counts as content too; only a picture that would fall back to its
        // style or colour is hidden.
        if (_hidesEmpty && Shown == null && _material == null && _sign == "") return;
        var tint = Color;
        if (Get<Button>() is { } button) tint = Times(tint, button.TintNow);
        if (_material != null) tint = Times(tint, _material.MainColor);

        var box = brush.Box;
        // Cut tells whether it has set a clip, and each clip needs its own EndWithin at the end,
        // or it would go on cutting what is painted later.
        bool isCut = Cut(brush, box);
        // Rounds the corners of the whole box and not of the part left by Cut, so a half-filled
        // bar has a straight edge where it stops.
        if (_corner > 0) brush.Within(box, _corner);
        // The first source that is there wins: sprite, sign, mask texture, then the style if no
        // colour was set. Last comes the material's flat shader, and a plain fill if that paints
        // nothing.
        if (Shown is { } sprite) PaintSprite(brush, sprite, box, tint.ToSkia());
        else if (_sign != "") PaintSign(brush, box, tint);
        else if (_material?.Texture(UiImages.MaskTexture) is { } mask) UiImages.Paint(brush, mask, _material, box, tint.ToSkia());
        else if (!HasColor && Style != "") brush.Piece(box, Look);
        else if (!FlatShader.Paint(brush, _material, null, box, tint.ToSkia())) brush.Fill(box, tint.ToSkia());
        if (_corner > 0) brush.EndWithin();
        if (isCut) brush.EndWithin();
    }

    void PaintSign(UiBrush brush, SKRect box, Color tint)
    {
        // Without a button the sign takes the text colour of the surface it lies on.
        SKColorF ink = Object.Above<Button>()?.InkNow.On(brush.On) ?? brush.On.Text;
        brush.Sign(_sign, box.MidX, box.MidY, Math.Min(box.Width, box.Height), Times(tint, new(ink.Red, ink.Green, ink.Blue, ink.Alpha)).ToSkia());
    }

    void PaintSprite(UiBrush brush, Sprite sprite, SKRect box, SKColor tint)
    {
        if (_keepsAspect)
        {
            // A texture of 200 by 100 has ratio 2. A box of 300 by 100 is wider than that, so the
            // picture becomes 200 by 100 with 50 free on each side; in a box of 100 by 100 it
            // becomes 100 by 50.
            float ratio = (float)sprite.Texture.Width / sprite.Texture.Height;
            var (width, height) = box.Width / box.Height > ratio ? (box.Height * ratio, box.Height) : (box.Width, box.Width / ratio);
            box = new(box.MidX - width / 2, box.MidY - height / 2, box.MidX + width / 2, box.MidY + height / 2);
        }
        UiImages.Paint(brush, sprite.Texture, _material, box, tint);
    }

    bool Cut(UiBrush brush, SKRect box)
    {
        float share = Math.Clamp(_amount, 0, 1);
        // A full share needs no clip, which also keeps a sweep of 360 degrees away from ArcTo
        // below.
        if (_fill == FillWay.None || share >= 1) return false;
        if (_fill == FillWay.Circle)
        {
            // clockwise from the top
            using var wedge = new SKPathBuilder();
            // Longer than the way from the middle to a corner, so the arc lies outside the box and
            // only the wedge's straight sides cut. A share of 0.25 sweeps 90 degrees and leaves
            // the upper right quarter.
            float reach = box.Width + box.Height;
            wedge.MoveTo(box.MidX, box.MidY);
            wedge.ArcTo(new(box.MidX - reach, box.MidY - reach, box.MidX + reach, box.MidY + reach), -90, 360 * share, false);
            wedge.Close();
            using var path = wedge.Detach();
            // This Save is undone by the EndWithin that Paint calls when Cut returns true.
            brush.Canvas.Save();
            brush.Canvas.ClipPath(path, antialias: true);
            return true;
        }
        // In a box 200 wide, Right with a share of 0.3 keeps the first 60 pixels. Down is the case
        // left for the last arm.
        brush.Within(_fill switch
        {
            FillWay.Right => box with { Right = box.Left + box.Width * share },
            FillWay.Left => box with { Left = box.Right - box.Width * share },
            FillWay.Up => box with { Top = box.Bottom - box.Height * share },
            _ => box with { Bottom = box.Top + box.Height * share }
        });
        return true;
    }

    /// <summary>
    /// Multiplies each channel, so white changes nothing and 0.5 on 0.5 gives 0.25, for alpha as
    /// well.
    /// </summary>
    static Color Times(Color a, Color b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);
}

/// <summary>A whole texture, such as what a camera drew; its colour without one.</summary>
public sealed class TextureView : UiElement
{
    Texture? _texture;
    Material? _material;
    float _corner;

    [Authored] public Texture? Texture { get => _texture; set => Change(ref _texture, value); }
    [Authored] public Material? Material { get => _material; set => Change(ref _material, value); }
    [Authored] public float Corner { get => _corner; set => Change(ref _corner, value); }

    /// <summary>Without a texture it shows nothing instead of its colour.</summary>
    public bool HidesEmpty;

    /// <summary>
    /// A camera can draw anew into the same texture without the setter being called; the texture's
    /// version shows that.
    /// </summary>
    protected internal override int ContentVersion => HashCode.Combine(_texture?.Version ?? 0, UiImages.VersionOf(_material));

    protected internal override void Paint(UiBrush brush)
    {
        // Leaves before a clip is set, so there is none to end.
        if (HidesEmpty && _texture == null) return;
        if (_corner > 0) brush.Within(brush.Box, _corner);
        // The colour is the fill here, but a tint on the texture in the other case.
        if (_texture == null) brush.Fill(brush.Box, Color.ToSkia());
        else UiImages.Paint(brush, _texture, _material, brush.Box, Color.ToSkia());
        if (_corner > 0) brush.EndWithin();
    }
}

/// <summary>Clips everything below it to its rectangle, with round corners if you like, or to a picture's shape.</summary>
public sealed class Mask : Component
{
    public float Corner;
    public Sprite? Shape;
}
