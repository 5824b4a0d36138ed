/*
 * Puts the team-mate nearest to an opposing carrier into a defending stance for at most timeAction
 * seconds at a stretch. IsFacingCarrier checks match state, ball progress and distance, and the
 * animator flag is written on each call, so the stance drops as soon as a condition fails.
 */
using System.Numerics;

namespace Touchline;

/// <summary>Takes a ready stance in front of an opponent with the ball.</summary>
public sealed class FollowtoDefendBall(float maxBallProgress, float minBallProgress, float timeAction) : BaseBehaviour
{
    const float Reach = 7;

    float timeStart; // s left

    public override bool Behave(bool isAlreadyActive)
    {
        timeStart = MathF.Max(0, timeStart - deltaTime);
        // A new start refills the timer inside the condition; an active stance only uses up what
        // is left.
        bool isReady = IsFacingCarrier() && (isAlreadyActive ? timeStart : timeStart = timeAction) > 0;
        Player.PlayerController.Animator.SetBool(PlayerAnimatorVariable.StandDefend, isReady);
        return isReady;
    }

    bool IsFacingCarrier()
    {
        if (Player.IsGK || ball.HolderPlayer is not { IsGK: false } holder || holder.GameTeam == Player.GameTeam) return false;
        var match = MatchManager.Current;
        float progress = Player.GameTeam.BallProgress;
        if (match.isPenalty || match.isPenaltyMode || matchStatus != MatchStatus.Playing || progress < minBallProgress || progress > maxBallProgress) return false;
        var place = ball.Place.Position;
        return Vector3.Distance(place, Player.Position) < Reach && teammates.NearestTo(place) == Player;
    }
}
