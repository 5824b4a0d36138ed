using System.Numerics;

namespace Touchline;

/// <summary>What the situation of a man with the ball amounts to.</summary>
public enum DribbleAction { MoveToOpenSpace, CutInside, HoldPosition, SprintForward, WaitSupport, Retreat, PullDefenders, Pass }

public enum moveType { Low, Normal, SprintForward }

/// <summary>Where a man should take the ball. A target of zero means nowhere in particular.</summary>
public struct DecideAction
{
    public DribbleAction CurrentAction;
    public Vector3 TargetMove;
    public moveType moveSpeed;
}
