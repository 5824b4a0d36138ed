namespace Turf;

/// <summary>A notice with a title and a text that leaves after its life, or when it is closed.</summary>
public sealed class KitNotice : Component
{
    public Label? Title, Text;

    /// <summary>Seconds after it has come; 0 stays until closed.</summary>
    public float Life = 5;

    /// <summary>Shows how much of its life is left.</summary>
    public Slider? TimeLeft;

    public bool IsPaused;

    float _age;
    bool _isClosing;

    public SceneEvent Closed { get; } = new();

    public void Say(string title, string text)
    {
        if (Title != null) Title.Text = title;
        if (Text != null) Text.Text = text;
    }

    /// <summary>Leaves and removes itself.</summary>
    public void Close()
    {
        if (_isClosing) return;
        _isClosing = true;
        Closed.Raise();
        if (Get<UiRect>() is { } rect && IsActive) Motion.Slide(rect, isIn: false, new(0, 36), Motion.Pass).Then(Object.Remove);
        else Object.Remove();
    }

    protected override void Enabled()
    {
        _age = 0;
        if (Get<UiRect>() is { } rect) Motion.Slide(rect, isIn: true, new(0, 36), Motion.Run);
    }

    protected override void EachFrame()
    {
        if (Life <= 0 || IsPaused || _isClosing) return;
        _age += Clock.RealFrameTime;
        TimeLeft?.SetQuietly(1 - _age / Life);
        if (_age >= Life) Close();
    }
}
