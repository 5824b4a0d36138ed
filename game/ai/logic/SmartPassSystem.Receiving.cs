using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>How a goalkeeper meets a shot, as seen by himself.</summary>
public enum GKSaveDirection { CatchLow, JumpVertical, DiveLeftLow, DiveLeftMiddle, DiveLeftHigh, DiveRightLow, DiveRightHigh, DiveRightMiddle, NoReaction }

// Where a receiver will run, who is pressed, and where a goalkeeper must dive.
partial class SmartPassSystem
{
    const float InReachStanding = 0.45f; // m to either side that a keeper covers without a dive

    static readonly float[] RunDistances = [0.5f, 1, 2, 3, 4, 5];

    readonly RunPointScorer _runPoints = new();
    readonly List<Vector3> _runTargets = [];

    /// <summary>The list is used again by the next call.</summary>
    public List<Vector3> GenerateDribbleTargets(IFootballer player, Vector3 goal) =>
        DribbleDecisionSystem.FanOut(player, goal, PlayerDecisionSystem.Angles, RunDistances, _runTargets);

    /// <summary>Where a receiver is expected to take the ball; his own place when he has no room.</summary>
    public Vector3 EvaluateBestDribblePoint(List<Vector3> candidates, IFootballer player, IFootballer[] teammates, IFootballer[] opponents, Vector3 targetGoal, float blockThreshold = 2) =>
        _runPoints.ForReceiver(candidates, player, teammates, opponents, targetGoal, blockThreshold);

    public bool IsUnderPressure(IFootballer player) => AnyOpponentWithin(player.Position, 3.5f);

    public static GKSaveDirection GetSmartSaveDirection(Vector3 ballPos, Vector3 predicted, Vector3 keeperPos, Placement keeperTransform)
    {
        if (StadiumManager.Instance?.BallTarget is { } marker) marker.Place.Position = predicted;
        return SaveDirection(keeperTransform.ToLocal(predicted).X, predicted.Y);
    }

    internal static GKSaveDirection SaveDirection(float toHisRight, float height)
    {
        if (MathF.Abs(toHisRight) < InReachStanding) return height > 1 ? GKSaveDirection.JumpVertical : GKSaveDirection.CatchLow;
        bool isLeft = toHisRight < 0;
        return height switch
        {
            < 0.7f => isLeft ? GKSaveDirection.DiveLeftLow : GKSaveDirection.DiveRightLow,
            < 1.5f => isLeft ? GKSaveDirection.DiveLeftMiddle : GKSaveDirection.DiveRightMiddle,
            _ => isLeft ? GKSaveDirection.DiveLeftHigh : GKSaveDirection.DiveRightHigh
        };
    }

    public static Vector3 PredictBallPosition(Vector3 position, Vector3 velocity, float time) => position + velocity * time;

    public static float PredictBallHeight(float currentY, float velocityY, float time) => currentY + velocityY * time + 0.5f * Physics.Gravity.Y * time * time;
}
