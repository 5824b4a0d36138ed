using System.Numerics;
using SkiaSharp;

namespace Turf;

/// <summary>Where the focus ring is while it slides from one element to the next.</summary>
static class FocusRing
{
    static UiElement? _element;
    static SKMatrix _from, _now;
    static Vector2 _sizeFrom, _sizeNow;
    static double _movedAt;

    /// <summary>Given where the ring should be, says where it is.</summary>
    public static void Slide(UiElement element, ref SKMatrix place, ref Vector2 size)
    {
        if (_element != element)
        {
            (_from, _sizeFrom) = _element.IsPresent() ? (_now, _sizeNow) : (place, size);
            (_element, _movedAt) = (element, Clock.RealTime);
        }
        float share = Tween.Eased(Ease.CubicOut, Math.Clamp((float)(Clock.RealTime - _movedAt) / Motion.Touch, 0, 1));
        if (share < 1)
        {
            place = new(Mix(_from.ScaleX, place.ScaleX), Mix(_from.SkewX, place.SkewX), Mix(_from.TransX, place.TransX),
                Mix(_from.SkewY, place.SkewY), Mix(_from.ScaleY, place.ScaleY), Mix(_from.TransY, place.TransY), 0, 0, 1);
            size = Vector2.Lerp(_sizeFrom, size, share);
        }
        (_now, _sizeNow) = (place, size);

        float Mix(float from, float to) => from + (to - from) * share;
    }
}
