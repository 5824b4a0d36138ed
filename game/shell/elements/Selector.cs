using Turf;

namespace Touchline;

/// <summary>Goes round a number of options. What they are called is for whoever listens.</summary>
public sealed class Selector : Component
{
    public int Max;
    public Action<int>? OnSelectionUpdate;

    bool updateSilently;

    public int CurrentSelected { get; private set; }

    public void Next() => Select(CurrentSelected + 1 < Max ? CurrentSelected + 1 : 0);

    public void Back() => Select(CurrentSelected > 0 ? CurrentSelected - 1 : Max - 1);

    /// <summary>One that isn't there selects the first.</summary>
    public void SetSelected(int index)
    {
        CurrentSelected = index - 1;
        Next();
    }

    public void SetSelectedSilent(int index)
    {
        updateSilently = true;
        SetSelected(index);
        updateSilently = false;
    }

    public void UpdateSelection() => OnSelectionUpdate?.Invoke(CurrentSelected);

    void Select(int index)
    {
        CurrentSelected = index;
        if (!updateSilently) UpdateSelection();
    }
}
