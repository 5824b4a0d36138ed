/*
 * Compares the screen's height and width each frame and acts only when the answer changes. Turning
 * tall stores the wide layout before replacing it; turning back restores it.
 */
using System.Globalization;
using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>Gives its object other distances while the screen is taller than wide: <c>distances="left 48 top 120 width 354"</c>.</summary>
public sealed class WhenTall : Component
{
    public string Distances = "";

    (Vector2 AnchorMin, Vector2 AnchorMax, Vector2 Position, Vector2 Size) _wide;
    bool _isTall;

    protected override void Enabled() => Follow();

    protected override void EachFrame() => Follow();

    void Follow()
    {
        bool isTall = Screen.Size.Y > Screen.Size.X;
        // Without a rect the flag stays as it was, so the next frame tries again. A square screen
        // counts as wide.
        if (isTall == _isTall || Get<UiRect>() is not { } rect) return;
        _isTall = isTall;
        if (isTall)
        {
            _wide = (rect.AnchorMin, rect.AnchorMax, rect.AnchoredPosition, rect.Size);
            rect.Put(Distance("left"), Distance("top"), Distance("right"), Distance("bottom"), Distance("width"), Distance("height"));
        }
        else (rect.AnchorMin, rect.AnchorMax, rect.AnchoredPosition, rect.Size) = _wide;
    }

    float? Distance(string edge)
    {
        var words = Distances.Split(' ');
        int at = Array.IndexOf(words, edge);
        // In "left 48 top 120", top is word 2 and its value word 3. Single spaces must separate
        // the words; an edge that isn't named gives null.
        return at < 0 ? null : float.Parse(words[at + 1], CultureInfo.InvariantCulture);
    }
}
