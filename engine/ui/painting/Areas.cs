using SkiaSharp;

namespace Turf;

/// <summary>A few rectangles that together cover everything added. Touching ones become one.</summary>
/// <param name="mayOverlap">Two that cross stay apart where one around both would be larger than they are together.</param>
sealed class Areas(int most, bool mayOverlap = false)
{
    readonly List<SKRect> _list = [];

    public List<SKRect> All => _list;

    public void Clear() => _list.Clear();

    public void Add(SKRect area)
    {
        area = new(MathF.Floor(area.Left), MathF.Floor(area.Top), MathF.Ceiling(area.Right), MathF.Ceiling(area.Bottom));
        for (int i = 0; i < _list.Count; i++)
            if (_list[i].IntersectsWith(area))
            {
                if (_list[i].Contains(area)) return;
                if (mayOverlap && _list.Count < most && SizeOf(SKRect.Union(area, _list[i])) > SizeOf(area) + SizeOf(_list[i])) continue;
                area = SKRect.Union(area, _list[i]);
                _list.RemoveAt(i);
                i = -1; // the larger area may touch others
            }
        if (_list.Count < most)
        {
            _list.Add(area);
            return;
        }
        var joined = SKRect.Union(area, _list[^1]);
        _list.RemoveAt(_list.Count - 1);
        Add(joined);
    }

    static float SizeOf(SKRect area) => area.Width * area.Height;
}
