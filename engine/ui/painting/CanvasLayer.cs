/*
 * Keeps a canvas painted on a surface of its own and copies that surface to the target. Each call
 * of Paint fills one of two paint lists, compares it with the other, which holds what the call
 * before painted, and collects the rectangles that differ. Those are cleared and repainted on the
 * surface, which is then drawn on the target where the list has something to show. A new size or
 * context brings a new surface and a full repaint.
 */
using System.Numerics;
using SkiaSharp;

namespace Turf;

/// <summary>A canvas as it was last painted. Each frame only the areas where something has changed are painted anew.</summary>
sealed class CanvasLayer : IDisposable
{
    /// <summary>
    /// Changed areas may cross because each is cleared before it is repainted. Covered ones may
    /// not: see-through pixels would be blended onto the target twice where two crossed.
    /// </summary>
    readonly Areas _changed = new(6, mayOverlap: true), _covered = new(12);
    PaintList _list = new(), _last = new();
    SKSurface? _surface;
    GRRecordingContext? _context;
    SKSizeI _size;

    public void Paint(Canvas canvas, SKCanvas target, Vector2 size, UiBrush brush)
    {
        (_list, _last) = (_last, _list);
        // The swap comes first, because filling empties the list and would wipe out what the
        // comparison needs.
        _list.Fill(canvas);

        var pixels = new SKSizeI((int)MathF.Ceiling(size.X), (int)MathF.Ceiling(size.Y));
        _changed.Clear();
        if (_surface == null || _context != target.Context || _size != pixels) Renew(target, pixels);
        else FindChanges();

        if (_changed.All.Count > 0) Cover();
        foreach (var area in _changed.All) Repaint(area, brush);
        foreach (var area in _covered.All)
        {
            target.Save();
            target.ClipRect(area);
            target.DrawSurface(_surface!, 0, 0);
            target.Restore();
        }
    }

    /// <summary>Over a match most of a canvas is empty, and painting nothing costs as much as painting something.</summary>
    void Cover()
    {
        _covered.Clear();
        foreach (var bounds in _list.Bounds)
            if (bounds.IntersectsWith(new(0, 0, _size.Width, _size.Height))) _covered.Add(bounds);
    }

    void Renew(SKCanvas target, SKSizeI pixels)
    {
        _surface?.Dispose();
        (_context, _size) = (target.Context, pixels);
        // of the target's own kind, because changing the order of colours would cost 8 ms a frame
        var info = new SKImageInfo(pixels.Width, pixels.Height, _context != null ? SKColorType.Rgba8888 : SKImageInfo.PlatformColorType, SKAlphaType.Premul);
        _surface = (_context != null ? SKSurface.Create(_context, true, info) : SKSurface.Create(info))
            ?? throw new InvalidOperationException($"There is no memory for a canvas of {pixels.Width} x {pixels.Height}");
        _changed.Add(new(0, 0, pixels.Width, pixels.Height));
    }

    // Rows that come, go or change places shift everything behind them, so equal beginnings and ends are left out first.
    void FindChanges()
    {
        // Before A B C D and now A B X C D: start stops at 2 and the ends at 3 and 2, so X is
        // changed outright, while C and D are compared with their old selves one place earlier.
        var (now, before) = (_list.Items, _last.Items);
        int start = 0, nowEnd = now.Count, beforeEnd = before.Count;
        if (now.Count != before.Count || !SameElements())
        {
            while (start < nowEnd && start < beforeEnd && now[start].Element == before[start].Element) start++;
            while (nowEnd > start && beforeEnd > start && now[nowEnd - 1].Element == before[beforeEnd - 1].Element) (nowEnd, beforeEnd) = (nowEnd - 1, beforeEnd - 1);
            for (int i = start; i < nowEnd; i++) Change(_list.Bounds[i]);
            for (int i = start; i < beforeEnd; i++) Change(_last.Bounds[i]);
        }
        else start = nowEnd = beforeEnd = now.Count;

        for (int i = 0; i < start; i++) Compare(i, i);
        for (int i = nowEnd, k = beforeEnd; i < now.Count; i++, k++) Compare(i, k);
    }

    bool SameElements()
    {
        for (int i = 0; i < _list.Items.Count; i++)
            if (_list.Items[i].Element != _last.Items[i].Element) return false;
        return true;
    }

    void Compare(int now, int before)
    {
        // Clip numbers count within their own list, so equal numbers can stand for different clips
        // and the clips themselves are compared too.
        if (_list.Items[now] == _last.Items[before] && SameClip(_list.Items[now].Clip, _last.Items[before].Clip)) return;
        Change(_list.Bounds[now]);
        // The old place counts as well, or the element would stay visible where it was.
        Change(_last.Bounds[before]);
    }

    bool SameClip(int now, int before)
    {
        for (; now >= 0; (now, before) = (_list.Clips[now].Around, _last.Clips[before].Around))
            if (before < 0 || _list.Clips[now] != _last.Clips[before]) return false;
        return before < 0;
    }

    void Change(SKRect area)
    {
        if (area.IntersectsWith(new(0, 0, _size.Width, _size.Height))) _changed.Add(area);
    }

    void Repaint(SKRect area, UiBrush brush)
    {
        var canvas = _surface!.Canvas;
        canvas.Save();
        // Clearing obeys the clip, so the surface outside the area keeps its pixels.
        canvas.ClipRect(area);
        canvas.Clear(SKColors.Transparent);
        _list.Paint(canvas, brush, area);
        canvas.Restore();
    }

    public void Dispose() => _surface?.Dispose();
}
