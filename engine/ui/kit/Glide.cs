namespace Turf;

/// <summary>A value of a piece's look that rolls out to its goal. The first one is there at once.</summary>
sealed class Glide
{
    Tweening? _moving;
    float _now = float.NaN;

    public float Goal { get; private set; } = float.NaN;

    public float At(float first) => float.IsNaN(_now) ? first : _now;

    public void MoveTo(UiElement element, float goal, float seconds = Motion.Pass)
    {
        _moving?.Kill();
        Goal = goal;
        if (float.IsNaN(_now) || element.Object == null || !element.IsActive || !element.IsStarted)
        {
            _now = goal;
            return;
        }
        _moving = Tween.Value(_now, goal, seconds, value =>
        {
            _now = value;
            element.Repaint();
        }, Ease.CubicOut, target: element);
    }
}
