using System.Numerics;
using Turf;

namespace Touchline;

// Fouls on him and by him: when one counts, how it is reviewed, and what it leads to.
public abstract partial class PlayerBase
{
    const float FoulReview = 2, ReplaySeconds = 10;

    public bool isCheckingFoul; // he is down, and the foul on him is reviewed

    /// <summary>He went down where a foul on him counts, and his side has no other claim.</summary>
    void ClaimFoul()
    {
        if (IsAnyTeamMateReviewed()) return;
        if (isInPenaltyAreaOpponent())
        {
            if (OwnsPenaltyFoul(out var skill) && (!PaysForFouls(skill) || ConsumeCharge(skill))) ReviewFoul(isPenalty: true);
        }
        else if (isInDirectFreeKick())
        {
            // The charm that wins penalties lets free kicks pass, as long as it has charges.
            if (!OwnsPenaltyFoul(out var skill) || PaysForFouls(skill) && !ConsumeCharge(skill)) ReviewFoul(isPenalty: false);
        }
    }

    bool IsAnyTeamMateReviewed()
    {
        foreach (var mate in GameTeam.GamePlayers)
            if (mate.isCheckingFoul) return true;
        return false;
    }

    bool OwnsPenaltyFoul(out SkillData skill)
    {
        var skills = CheckAttribSkill(eSkillPlayerAtrib.PenaltyFoul);
        skill = skills.Count > 0 ? skills[0] : null!;
        return skills.Count > 0;
    }

    /// <summary>Only the user's own side pays, and only for skills that hold charges.</summary>
    bool PaysForFouls(SkillData skill) =>
        skill.consumption == 2 && MatchManager.Current.GetMYTeam() == GameTeam && DataManager.Instance is { AutoPlay: false };

    static bool ConsumeCharge(SkillData skill)
    {
        if (DataManager.Instance?.userData is not { } user) return true;
        bool isPaid = true;
        ReadOnlySpan<SkillData?> slots = [user.SkillSlot1, user.SkillSlot2, user.SkillSlot3];
        foreach (var slot in slots)
        {
            if (slot == null || slot.idSkill != skill.idSkill) continue;
            if (slot.Total >= 1) slot.Total--;
            else isPaid = false;
        }
        return isPaid;
    }

    void ReviewFoul(bool isPenalty)
    {
        var match = MatchManager.Current;
        var ball = Ball.Current;
        var position = Position;
        PlayerController.IsPhysicsEnabled = false;
        DoTopAnimBlocler(PlayerAnimatorVariable.GiaVoTe, ballAnim: false);
        Clock.Scale = match.timescale;
        if (!isPenalty)
        {
            DisablePlayerLogicForAWhile(1, checkByAnimDone: true);
            RunLogicInNextLoopTime(0.25f, checkByAnimDone: true);
        }
        isCheckingFoul = true;
        Neighbours.Cameras?.SetTarget(PlayerController.EngineObject);

        match.isWaitingFoul = true;
        match.WaitForMoment(FoulReview, () =>
        {
            CurrentAct = Acts.Stunned;
            PlayerController.IsPhysicsEnabled = true;
            isCheckingFoul = false;
        });
        match.WaitForMoment(FoulReview, () => DecideFoul(isPenalty ? Vector3.Zero : position, isPenalty));
        if (ball.HolderPlayer == this) ball.Release(0);
        EventManager.Trigger(new PlayerTackledEvent(this));
    }

    void DecideFoul(Vector3 position, bool isPenalty)
    {
        var match = MatchManager.Current;
        if (IsPlayOver(match))
        {
            match.isWaitingFoul = false; // another restart came first, and no more is to be waited for
            return;
        }

        int team = GameTeam == match.GameTeam1 ? 1 : 2;
        ShowAgain(() => match.SetFoul(position, team, isPenalty));
    }

    static bool IsPlayOver(MatchManager match)
    {
        foreach (var player in MatchManager.AllPlayers)
            if (player.IsGoalKickHolder) return true;
        return match.isGoalCelebration || (match.MatchFlags & MatchStatus.Playing) == 0;
    }

    /// <summary>Shows the last seconds before going on; goes on at once where there is no replay.</summary>
    static void ShowAgain(Action goOn)
    {
        if (DataManager.Instance is { isServerGamePlay: true } || Neighbours.Recorder is not { } recorder || recorder.PlayLastNSeconds(ReplaySeconds, goOn) == 0) goOn();
        if (Neighbours.SwipePass is not { } swipe) return;
        swipe.PassSwipe = false;
        swipe.DrawReset();
    }

    /// <summary>For a tackle from behind; a penalty in the tackler's own area.</summary>
    void GiveFreeKick(Vector3 position)
    {
        var match = MatchManager.Current;
        var stadium = StadiumManager.Instance!;
        bool isTeam1 = GameTeam == match.GameTeam1;
        float ballX = match.ball.Place.Position.X;
        bool isDirect = isTeam1 ? ballX < stadium.LineDirectHome : ballX > stadium.LineDirectAway;
        bool isPenalty = match.IsInGoalSpot(position, isTeam1 ? 0 : 1);
        if (isPenalty) position = (isTeam1 ? stadium.PenaltyHome : stadium.PenaltyAway).Place.Position;
        if (IsPlayOver(match)) return;

        if (Clock.Scale == 0) Neighbours.InputMobile?.ActionPass();
        ShowAgain(() => EventManager.Trigger(new FreeKickEvent(position, isPenalty, isDirect, isTeam1 ? 2 : 1)));
    }
}
