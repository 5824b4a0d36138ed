using Turf;

namespace Touchline;

/// <summary>How a side stands and presses in one situation.</summary>
public sealed class BehaviourPreset
{
    static readonly KeyedCurve Nothing = KeyedCurve.Constant(0);

    public float DefenceAttackSlider; // 0 all back, 0.5 neutral, 1 all forward
    public KeyedCurve DefenceAttackSliderAddByBallProgress = Nothing;
    public float HorizontalSuppress = 0.5f; // towards the pitch's long middle line
    public float VerticalSuppress = 0.5f; // towards the halfway line
    public float StayCloseToBallVertically = 0.2f;
    public KeyedCurve PlayCloseToBallByBallProgressCurve = Nothing;
    public KeyedCurve howManyPlayersWillChaseTheBall = null!;
    public KeyedCurve MarkOpponentByBallProgress = Nothing;
    public float HorizontalSupressWhenGoingForward = 1;
    public KeyedCurve HorizontalSupressGoingForwardCurve = Nothing;
    public float HorizontalSupressWhenGoingDefense = 1;
    public KeyedCurve HorizontalSupressGoingDefenseCurve = Nothing;

    public int HowManyPlayersWillChaseTheBall(in float ballProgress)
    {
        float count = howManyPlayersWillChaseTheBall.At(ballProgress);
        return float.IsInfinity(count) ? int.MinValue : (int)MathF.Round(count); // 2.5 is 2, 3.5 is 4
    }
}
