namespace Turf;

/// <summary>Keys or buttons: what is held, and what changed in this frame. A tap within one frame counts as down, held and up.</summary>
sealed class Switches(int count)
{
    readonly bool[] _held = new bool[count], _down = new bool[count], _up = new bool[count];
    readonly List<(int Index, bool IsHeld)> _news = [];
    readonly bool[] _latest = new bool[count]; // with the news that the next frame will show

    public bool AnyDown { get; private set; }
    public bool AnyHeld => Array.IndexOf(_held, true) >= 0;

    public bool WentDown(int index) => (uint)index < (uint)count && _down[index];
    public bool IsHeld(int index) => (uint)index < (uint)count && (_held[index] || _down[index]);
    public bool WentUp(int index) => (uint)index < (uint)count && _up[index];

    public void Set(int index, bool isHeld)
    {
        if ((uint)index >= (uint)count || _latest[index] == isHeld) return;
        _latest[index] = isHeld;
        _news.Add((index, isHeld));
    }

    public void ReleaseAll()
    {
        for (int i = 0; i < count; i++) Set(i, false);
    }

    public void NextFrame()
    {
        Array.Clear(_down);
        Array.Clear(_up);
        AnyDown = false;
        foreach (var (index, isHeld) in _news)
        {
            _held[index] = isHeld;
            (isHeld ? _down : _up)[index] = true;
            AnyDown |= isHeld;
        }
        _news.Clear();
    }
}
