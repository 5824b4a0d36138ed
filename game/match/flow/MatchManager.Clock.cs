/*
 * Moves the match clock on with each RunClock call and ends a half when its time is up. RunClock
 * first tests the minutes reached so far, through IsEndlessOver or IsHalfOver. These also decide
 * IsEndMatch, which WhistleHalfOff passes on with the final whistle and which, after a pause,
 * decides whether EndHalf follows. WaitEndHalf at 1 holds the clock meanwhile.
 */
using System.Numerics;
using Turf;

namespace Touchline;

// The clock, and when a half ends.
public sealed partial class MatchManager
{
    const float BetweenHalves = 5; // s

    /// <summary>False when a whistle has ended the half in this frame.</summary>
    bool RunClock(float deltaTime, Vector3 ballPosition)
    {
        bool isEndless = CupType == eCupType.Endless;
        timeCheck = isEndless ? 240 : ExtraTimeMode ? 120 : 90;
        if (MatchFlags != MatchStatus.Playing || isPenaltyMode || WaitEndHalf == 1) return true;

        if (isEndless ? IsEndlessOver() : IsHalfOver(ballPosition))
        {
            WhistleHalfOff();
            return false;
        }
        float gone = deltaTime * matchSpeed;
        // An endless match counts down towards 0. The others count up and stop at timeCheck, so
        // 89.9 plus 0.3 gives 90, not 90.2.
        minutes = isEndless ? minutes - gone : MathF.Min(timeCheck, minutes + gone);
        return true;
    }

    bool IsEndlessOver()
    {
        if (minutes > 0 || IsEndMatch) return false;
        return IsEndMatch = true;
    }

    /// <summary>Once its time has come, a half ends with the ball in midfield and no foul pending.</summary>
    bool IsHalfOver(Vector3 ballPosition)
    {
        if (isWaitingFoul || FoulAction || !isEndMatchArea(ballPosition)) return false;
        bool isDrawn = homeTeamScore == awayTeamScore;
        switch (halfIndex)
        {
            // The later halves test with >= because the cap in RunClock can hold the clock at
            // exactly 90 or 120, and > would then never come true.
            case 1: return minutes > 45;
            case 2 when minutes >= 90:
                // Without extra time the match ends at any score. With it, 2-1 ends the match and
                // 1-1 goes on to the third half.
                IsEndMatch = !ExtraTimeMode || !isDrawn;
                if (!ExtraTimeMode && CupType == eCupType.PvpHomeAway) Neighbours.RoomTable?.SendEndMatch();
                return true;
            case 3: return minutes >= 105;
            case 4 when minutes >= 120:
                // A draw after 120 minutes leads to penalties, during which RunClock leaves the
                // clock alone.
                isPenaltyMode = ExtraTimeMode && isDrawn;
                IsEndMatch = !isPenaltyMode;
                if (isPenaltyMode) Neighbours.Screens?.HideBigScore();
                return true;
            default: return false;
        }
    }

    void WhistleHalfOff()
    {
        Log.Debug("[MatchManager] FinalWhistle");
        // Keeps RunClock from ending the next half while this one is still being wound up.
        WaitEndHalf = 1;
        halfIndex++;
        if (IsEndMatch) MatchFlags = MatchStatus.Special;
        EventManager.Trigger(new RefereeLastWhistleEvent());
        EventManager.Trigger(new FinalWhistleEvent(GameTeam1.Team.Team, GameTeam2.Team.Team, IsEndMatch));
        StandStill();
        WaitForMoment(BetweenHalves, () => { if (!IsEndMatch) EndHalf(); });
    }

    void StandStill()
    {
        foreach (var player in AllPlayers) Still(player);
        foreach (var referee in Referees ?? []) Still(referee);
        if (Neighbours.Cameras is { } cameras) cameras.target = null;

        static void Still(PlayerBase player)
        {
            player.PlayerController.Animator.SetFloat(PlayerAnimatorVariable.Horizontal, 0);
            player.PlayerController.Animator.SetFloat(PlayerAnimatorVariable.Vertical, 0);
        }
    }

    /// <summary>
    /// Without a stadium any spot counts as midfield, so a half can still end.
    /// </summary>
    bool isEndMatchArea(Vector3 position) => StadiumManager.Instance is not { } stadium || stadium.BoxEndMatchArea.BoundsContain(position);
}
