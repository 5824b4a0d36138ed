using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>After a catch the keeper stands for a moment, longer while opponents are about.</summary>
public sealed class GKBallHoldStay : BaseBehaviour
{
    const float BALL_HOLD_TIME_MIN = 1.25f, BALL_HOLD_TIME_MAX = 3;
    const float CLOSER_OPPONENT_RADIUS = 10;
    const float LongestWait = 6; // s; nobody can freeze the match by standing there

    float timer, _waitsSince; // game time
    bool expired;

    public override bool Behave(bool isAlreadyActive)
    {
        if (!Player.IsGKUntouchable || !Player.IsHoldingBall)
        {
            timer = 0;
            return expired = false;
        }
        if (expired) return false;
        if (timer == 0)
        {
            _waitsSince = time;
            timer = time + Chance.Float(BALL_HOLD_TIME_MIN, BALL_HOLD_TIME_MAX);
        }
        if (IsAnybodyNear() && time - _waitsSince < LongestWait) timer = time + 1;

        Player.Stop(deltaTime);
        Player.LookTo(deltaTime, goalNet.Direction, Vector3.Zero);
        expired = timer <= time;
        return !expired;
    }

    bool IsAnybodyNear()
    {
        foreach (var opponent in opponents)
            if (Vector3.Distance(opponent.Position, Player.Position) < CLOSER_OPPONENT_RADIUS || !Player.IsFrontOfMe(opponent.Position, 0)) return true;
        return false;
    }
}
