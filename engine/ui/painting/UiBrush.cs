/*
 * Draws shapes, text, signs and pictures on an SKCanvas for the elements of the user interface.
 * PaintList gives the brush its canvas through Begin and sets Box, On, Alpha and IsInteractive
 * before each element; For makes a brush for use elsewhere. Piece and Caption build whole controls
 * from a UiStyle out of the simpler methods. Every colour passes through Seen, which applies the
 * groups' alpha. The paints are shared by all methods, so whoever sets a shader, filter or style
 * on one has to put it back.
 */
using SkiaSharp;

namespace Turf;

/// <summary>
/// Says which point of the text the given x is: its left end, its middle or its right end.
/// </summary>
public enum TextSide { Left, Middle, Right }

/// <summary>
/// What an element paints with: flat shapes, lines, text, signs and pictures. Places are the element's own design pixels
/// from its top left corner, y down.
/// </summary>
public sealed class UiBrush
{
    readonly SKPaint _fill = new() { IsAntialias = true }, _stroke = new() { IsAntialias = true, IsStroke = true }, _picture = new() { IsAntialias = true };

    readonly SKRoundRect _round = new();
    /// <summary>
    /// The box is part of the key, so the same foil at another place or size is another shader. The
    /// store owns its shaders and disposes of them, so callers must not.
    /// </summary>
    readonly Kept<(string Name, SKRect Box), SKShader> _foils = new(static foil => UiLook.MakeFoil(foil.Name, foil.Box));
    readonly Kept<(SKColor Color, SKBlendMode Mode), SKColorFilter> _tints = new(static tint => SKColorFilter.CreateBlendMode(tint.Color, tint.Mode));
    readonly Kept<(SKColor First, SKColor Second), SKColorFilter> _masks = new(static colors => MaskFilter(colors.First, colors.Second));

    public SKCanvas Canvas { get; private set; } = null!;

    /// <summary>The element's rectangle.</summary>
    public SKRect Box { get; internal set; }

    /// <summary>What the element stands on.</summary>
    public Surface On { get; internal set; } = null!;

    /// <summary>False inside a group that refuses input.</summary>
    public bool IsInteractive { get; internal set; } = true;

    /// <summary>Of the groups around the element.</summary>
    public float Alpha { get; internal set; } = 1;

    /// <summary>Paints outside of the user interface, such as a crest or a shirt's number.</summary>
    public static UiBrush For(SKCanvas canvas, SKRect box = default, Surface? on = null) => new() { Canvas = canvas, Box = box, On = on ?? UiLook.Ground.Surface("ground") };

    internal void Begin(SKCanvas canvas) => Canvas = canvas;

    public void Fill(SKRect box, SKColor color, float radius = 0)
    {
        _fill.Color = Seen(color);
        if (radius > 0) Canvas.DrawRoundRect(box, radius, radius, _fill);
        else Canvas.DrawRect(box, _fill);
    }

    public void Fill(SKPath shape, SKColor color)
    {
        _fill.Color = Seen(color);
        Canvas.DrawPath(shape, _fill);
    }

    public void Foil(SKRect box, string name, float radius = 0) => Fill(box, _foils[(name, box)], radius);

    public void Fill(SKRect box, SKShader shader, float radius = 0)
    {
        // The shader supplies the colours and the paint only its alpha, so white serves for fading
        // with the groups.
        _fill.Color = Seen(SKColors.White);
        _fill.Shader = shader;
        Canvas.DrawRoundRect(box, radius, radius, _fill);
        // Left in place, the shader would also colour the next flat shape. It still belongs to the
        // caller, who may dispose of it after this.
        _fill.Shader = null;
    }

    public void Disc(float x, float y, float radius, SKColor color)
    {
        _fill.Color = Seen(color);
        Canvas.DrawCircle(x, y, radius, _fill);
    }

    /// <summary>A painted line around a box, inside its edge.</summary>
    public void Frame(SKRect box, SKColor color, float width, float radius = 0)
    {
        (_stroke.Color, _stroke.StrokeWidth, _stroke.StrokeJoin) = (Seen(color), width, SKStrokeJoin.Miter);
        // A stroke lies half on each side of its path, so the path moves in by half the width.
        // With a width of 10, a box from 0 to 100 gets a path from 5 to 95, and the line covers 0
        // to 10.
        box.Inflate(-width / 2, -width / 2);
        // The path's corner shrinks with it, so that the outer edge keeps the radius asked for: 20
        // with a width of 10 gives 15.
        float inner = Math.Max(0, radius - width / 2);
        Canvas.DrawRoundRect(box, inner, inner, _stroke);
    }

    public void Line(float x1, float y1, float x2, float y2, SKColor color, float width)
    {
        (_stroke.Color, _stroke.StrokeWidth) = (Seen(color), width);
        Canvas.DrawLine(x1, y1, x2, y2, _stroke);
    }

    public void Outline(SKPath shape, SKColor color, float width)
    {
        (_stroke.Color, _stroke.StrokeWidth, _stroke.StrokeJoin) = (Seen(color), width, SKStrokeJoin.Round);
        Canvas.DrawPath(shape, _stroke);
    }

    /// <summary>A sign around its middle.</summary>
    public void Sign(string name, float x, float y, float size, SKColor color)
    {
        // A name without an icon paints nothing.
        if (UiLook.Icon(name) is not { } icon) return;
        Canvas.Save();
        Canvas.Translate(x - size / 2, y - size / 2);
        // Parts are drawn in the icon's grid units, so their line widths grow and shrink with the
        // sign.
        Canvas.Scale(size / Icon.Grid);
        // A part with a colour of its own keeps it, and the others take the one given.
        foreach (var part in icon.Parts)
        {
            if (part.Foil != null)
            {
                _fill.Color = Seen(SKColors.White);
                // The bounds are in grid units, so one shader serves this part at every size of
                // the sign.
                _fill.Shader = _foils[(part.Foil, part.Path.Bounds)];
                Canvas.DrawPath(part.Path, _fill);
                _fill.Shader = null;
            }
            else if (part.Line > 0) Outline(part.Path, part.Color ?? color, part.Line);
            else Fill(part.Path, part.Color ?? color);
        }
        Canvas.Restore();
    }

    /// <summary>Text with its capitals centred on a height. Returns its width.</summary>
    public float Write(string text, TypeStyle type, SKColor color, float x, float middle, TextSide side = TextSide.Left) =>
        WriteOn(text, type, color, x, middle + type.Capitals / 2, side);

    /// <summary>Text on a baseline. Returns its width.</summary>
    public float WriteOn(string text, TypeStyle type, SKColor color, float x, float baseline, TextSide side = TextSide.Left)
    {
        var line = Lettering.Set(text, type);
        // Without a blob nothing is painted, signs included, and the width is 0.
        if (line.Blob == null) return 0;

        _fill.Color = Seen(color);
        // Stroking as well as filling makes the letters heavier. The style goes back to Fill
        // below, or later shapes would grow an outline too.
        if (line.Outline > 0) (_fill.Style, _fill.StrokeWidth, _fill.StrokeJoin) = (SKPaintStyle.StrokeAndFill, line.Outline, SKStrokeJoin.Miter);
        x = side switch { TextSide.Left => x, TextSide.Middle => x - line.Width / 2, _ => x - line.Width };
        Canvas.DrawText(line.Blob, x, baseline, _fill);
        _fill.Style = SKPaintStyle.Fill;
        // Signs within the text are centred on half the height of the capitals, as Write centres
        // the words.
        for (int i = 0; i < line.Signs.Count; i++) Sign(line.Signs[i].Icon, x + line.Signs[i].X, baseline - type.Capitals / 2, type.Size * 1.1f, color);
        return line.Width;
    }

    /// <summary>One line with tags, centred on a height; what is too long loses its tags and its end.</summary>
    public void WriteRich(string text, TypeStyle type, SKColor color, float x, float middle, float width)
    {
        // Text without a tag needs no TextBlock and is only shortened to the width.
        if (!text.Contains('<'))
        {
            Write(Lettering.Fit(text, type, width), type, color, x, middle);
            return;
        }
        var block = new TextBlock(text, isLiteral: false, type);
        if (block.Width > width) Write(Lettering.Fit(RichText.Plain(text), type, width), type, color, x, middle);
        else
            foreach (var placed in block.Lines[0]) Write(placed.Run.Text, placed.Type, placed.Run.Color?.ToSkia() ?? color, x + placed.X, middle);
    }

    /// <summary>A picture that fills a box. A tint multiplies its colours.</summary>
    public void Picture(SKImage image, SKRect box, SKColor? tint = null)
    {
        var color = tint ?? SKColors.White;
        // The colour goes into the filter and the alpha into the paint, so a fading picture uses
        // one stored filter and not one for each step. White would multiply by 1 and needs none.
        var filter = color.WithAlpha(255) == SKColors.White ? null : _tints[(color.WithAlpha(255), SKBlendMode.Modulate)];
        Picture(image, box, color.Alpha, filter);
    }

    /// <summary>Only the shape of what a texture shows.</summary>
    public void Silhouette(Texture texture, SKRect box, SKColor color)
    {
        if (UiImages.Of(texture) is not { } image) return;
        // SrcIn takes the colour from the tint and keeps the texture's alpha, which leaves the
        // bare shape.
        Picture(image, box, color.Alpha, _tints[(color.WithAlpha(255), SKBlendMode.SrcIn)]);
    }

    /// <summary>A mask whose red, green and blue stand for two colours and white trim.</summary>
    public void Mask(SKImage mask, SKRect box, SKColor first, SKColor second, byte alpha = 255) => Picture(mask, box, alpha, _masks[(first, second)]);

    static SKColorFilter MaskFilter(SKColor first, SKColor second)
    {
        // Each row makes one channel from the mask's red, green, blue, alpha and a constant. Pure
        // red gives the first colour, pure green the second and pure blue white; half red and half
        // green give an even mix of the two. The last row keeps the mask's alpha.
        float[] colors =
        [
            first.Red / 255f, second.Red / 255f, 1, 0, 0,
            first.Green / 255f, second.Green / 255f, 1, 0, 0,
            first.Blue / 255f, second.Blue / 255f, 1, 0, 0,
            0, 0, 0, 1, 0
        ];
        return SKColorFilter.CreateColorMatrix(colors);
    }

    void Picture(SKImage image, SKRect box, byte alpha, SKColorFilter? filter)
    {
        _picture.Color = Seen(SKColors.White.WithAlpha(alpha));
        _picture.ColorFilter = filter;
        Canvas.DrawImage(image, new SKRect(0, 0, image.Width, image.Height), box, UiImages.Sampling(image), _picture);
        _picture.ColorFilter = null;
    }

    /// <summary>Everything painted until <see cref="EndWithin"/> stays inside.</summary>
    public void Within(SKRect box, float radius = 0)
    {
        // Each call needs its own EndWithin. The restore there also undoes moves and scalings of
        // the canvas made in between.
        Canvas.Save();
        if (radius <= 0) Canvas.ClipRect(box, antialias: true);
        else
        {
            _round.SetRect(box, radius, radius);
            Canvas.ClipRoundRect(_round, antialias: true);
        }
    }

    public void EndWithin() => Canvas.Restore();

    /// <summary>The focus ring: ball-coloured, with ink on both sides so that it shows on everything.</summary>
    public void Ring(SKRect box, float radius)
    {
        // The ink covers 15 to 3 pixels outside the element's box and the ball colour 12 to 6 on
        // top of it, which leaves 3 pixels of ink on either side. The radii grow with the boxes to
        // keep the corners parallel.
        box.Inflate(15, 15);
        Frame(box, UiLook.Color("ink"), 12, radius + 15);
        box.Inflate(-3, -3);
        Frame(box, UiLook.Color("ball"), 6, radius + 12);
    }

    /// <summary>
    /// The box of a style with its shadow, filling, frame and drawing. Returns where it ended up, because raised pieces
    /// move and the words on them follow.
    /// </summary>
    public SKRect Piece(SKRect box, UiStyle style, float? lift = null)
    {
        box = new(box.Left - style.Grow.Left, box.Top - style.Grow.Top, box.Right + style.Grow.Right, box.Bottom + style.Grow.Bottom);
        // A round piece gets half its shorter side: 200 x 60 has a radius of 30 and becomes a
        // pill.
        float radius = style.IsRound ? Math.Min(box.Width, box.Height) / 2 : style.Corner;
        if (style.Shadow > 0)
        {
            // The shadow is taken from the box before the lift, so it stays on the floor while the
            // piece rises.
            var floor = box;
            floor.Offset(0, style.Shadow);
            Fill(floor, On.Shadow, radius);
        }

        // Null takes the style's lift, while 0 sets the piece down.
        box.Offset(0, -(lift ?? style.Lift));
        if (style.Foil != null) Foil(box, style.Foil, radius);
        else if (style.Fill != null)
        {
            var fill = style.Fill.On(On);
            Fill(box, fill, radius);
            // A strip as high as the radius covers both upper corners and makes them square.
            if (style.SquareTop) Fill(box with { Bottom = box.Top + radius }, fill);
            if (style.SquareBottom) Fill(box with { Top = box.Bottom - radius }, fill);
        }
        if (style is { Art: { } art, ArtFill: { } artFill })
        {
            Within(box, radius);
            // The art is drawn on a field of 100 x 100 units, scaled to the height of the box and
            // centred across it. In a box of 300 x 200 at the origin it starts at x = 50 with a
            // scale of 2.
            Canvas.Translate(box.MidX - box.Height / 2, box.Top);
            Canvas.Scale(box.Height / 100);
            Fill(art, artFill.On(On));
            EndWithin();
        }
        // The frame comes last, so that neither filling nor art covers it.
        if (style.Frame != null) Frame(box, style.Frame.On(On), style.Line, radius);
        return box;
    }

    /// <summary>A word and a sign, before or above it, together in the middle or at a side.</summary>
    public void Caption(SKRect box, string text, string icon, UiStyle style)
    {
        // Capitals are wider, so the change comes before anything is measured.
        if (style.IsUpper) text = text.ToUpperInvariant();
        var ink = style.Ink.On(On);
        if (style.IsColumn)
        {
            CaptionBelow(box, text, icon, style, ink);
            return;
        }

        // The gap counts only between a sign and a word, so either one alone is centred exactly.
        float sign = icon == "" ? 0 : style.Icon, gap = icon == "" || text == "" ? 0 : style.Gap;
        // Twelve pixels stay free: a box of 200 with a sign of 30 and a gap of 8 leaves 150 for
        // the text.
        if (text != "" && Lettering.Width(text, style.Type) > box.Width - sign - gap - 12) text = Lettering.Fit(text, style.Type, box.Width - sign - gap - 12);
        // Measured again, because the text may just have been shortened.
        float width = Lettering.Width(text, style.Type) + sign + gap;
        float x = style.Align switch { "left" => box.Left + style.Pad, "right" => box.Right - style.Pad - width, _ => box.MidX - width / 2 };
        if (icon != "") Sign(icon, x + sign / 2, box.MidY, sign, ink);
        if (text != "") Write(text, style.Type, ink, x + sign + gap, box.MidY);
    }

    void CaptionBelow(SKRect box, string text, string icon, UiStyle style, SKColor ink)
    {
        string[] lines = text == "" ? [] : text.Split('\n');
        float step = style.Type.Size * 1.16f, sign = icon == "" ? 0 : style.Icon, gap = icon == "" || text == "" ? 0 : style.Gap;
        // The text counts from the top of the first capitals to the last baseline. Two lines of
        // size 40 with capitals of 28 take 46.4 + 28 = 74.4. Lines are not shortened to the box
        // here.
        float height = sign + gap + (lines.Length == 0 ? 0 : (lines.Length - 1) * step + style.Type.Capitals), y = box.MidY - height / 2;
        if (icon != "") Sign(icon, box.MidX, y + sign / 2, sign, ink);
        // Now y is the first baseline, one height of capitals below the top of the text.
        y += sign + gap + style.Type.Capitals;
        foreach (string line in lines)
        {
            WriteOn(line, style.Type, ink, box.MidX, y, TextSide.Middle);
            y += step;
        }
    }

    /// <summary>
    /// The groups' alpha multiplies the colour's own: 200 at 0.5 becomes 100. Values below 0 count
    /// as 0, because a negative number would not fit the byte.
    /// </summary>
    SKColor Seen(SKColor color) => Alpha >= 1 ? color : color.WithAlpha((byte)(color.Alpha * Math.Max(0, Alpha)));
}
