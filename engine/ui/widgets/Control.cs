namespace Turf;

/// <summary>A piece with a value. It tells only of changes, also of those from code.</summary>
public abstract class Control<T> : Plate
{
    T _value = default!;
    bool _interactive = true, _isWired;

    [Authored] public bool Interactive { get => _interactive; set => Change(ref _interactive, value); }

    public SceneEvent<T> Changed { get; } = new();

    [Authored]
    public virtual T Value
    {
        get => _value;
        set
        {
            if (_isWired) value = Limit(value);
            if (EqualityComparer<T>.Default.Equals(_value, value)) return;
            _value = value;
            Shown(isQuiet: false);
            if (_isWired) Changed.Raise(value);
        }
    }

    public void SetQuietly(T value)
    {
        _value = Limit(value);
        Shown(isQuiet: true);
    }

    protected virtual T Limit(T value) => value;

    /// <summary>The value is new; nobody has been told yet.</summary>
    protected virtual void Shown(bool isQuiet) => Repaint();

    protected override bool IsRefused => !_interactive;

    protected bool TakesInput => _interactive && Ui.TakesInput(Object);

    protected override void Wired()
    {
        base.Wired();
        _isWired = true;
        _value = Limit(_value); // limits and options may have been written after the value
    }
}
