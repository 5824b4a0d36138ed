using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>Passes the ball: when the user has ordered it, or when a team-mate is worth a pass.</summary>
public sealed class PassingBehaviour : BaseBehaviour
{
    const float DesignatedReach = 3; // a receiver chosen by the user's tactic must be farther away

    const float TooRisky = -3; // near his own goal he rather hits the ball away
    const float RunsBack = -0.3f, ClearedAside = 30, BesideGoal = 7; // cosine; m

    readonly bool onlyIfFrontOfUs, onlyIfCloserToGoalNet;
    readonly float minBallProgress, maxBallProgress = 1, frontXThreshold;

    readonly PlayerBase?[] tempTargets = new PlayerBase?[22];
    PlayerBase[] _targets = []; // tempTargets at its exact size

    /// <summary>A pass the user has ordered: where to, and the ball's velocity.</summary>
    public Vector3 passControlTarget, passControlPower;

    public PlayerBase.PassTarget target;

    public PassingBehaviour(float maxBallProgress) => this.maxBallProgress = maxBallProgress;

    public PassingBehaviour(float minBallProgress, bool onlyIfCloserToGoalNet)
    {
        this.minBallProgress = minBallProgress;
        this.onlyIfCloserToGoalNet = onlyIfCloserToGoalNet;
    }

    public PassingBehaviour(float minBallProgress, bool onlyIfFrontOfUs, float frontXThreshold)
    {
        this.minBallProgress = minBallProgress;
        this.onlyIfFrontOfUs = onlyIfFrontOfUs;
        this.frontXThreshold = frontXThreshold;
    }

    /// <summary>Never stays in charge: the kick ends his part.</summary>
    public override bool Behave(bool isAlreadyActive)
    {
        if (Player.IsKickOffHolder || Player.speedMoveBoost != 1) return false;
        if (!Player.IsHoldingBall)
        {
            if (ball.HolderPlayer != null) isPassControl = false;
            return false;
        }
        UserChoice.ApplyOrderedKick();
        if (!isPassControl && IsSentSomewhere()) return false;
        if (!CanKick()) return false;

        if (isPassControl && (UserChoice.IsNetworkDriven || Player.GameTeam == MatchManager.Current.UserTeam || UserChoice.IsServer)) StrikeOrdered();
        else if (isAlreadyActive || IsTimeToPass()) FindAndStrike(isAlreadyActive ? null : Designated());
        return false;
    }

    /// <summary>The user has tapped a point for him to run to.</summary>
    bool IsSentSomewhere()
    {
        var match = MatchManager.Current;
        if (UserChoice.IsLocal(Player.GameTeam) && match.MoveToClick != Vector3.Zero) return true;
        return UserChoice.IsNetworkDriven && (Player.GameTeam == match.GameTeam1 ? match.MoveToTeam1 : match.MoveToTeam2) != Vector3.Zero;
    }

    bool CanKick() =>
        (matchStatus & MatchStatus.WaitingForKickOff) == 0 && !Player.IsThrowHolder && !Player.IsFreeKickHolder && !Player.LogicDisable
        && !Player.isAnimBlockMove() && !Player.IsAnim(PlayerAnimatorVariable.RightToLeft45) && !Player.IsAnim(PlayerAnimatorVariable.LeftToRight45);

    void StrikeOrdered()
    {
        isPassControl = false;
        Player.PassingTarget = Helper.FindNearestPlayerToTarget(Player.GameTeam.GamePlayers, passControlTarget, Player);
        if (!PassKick.TryKick(Player, passControlPower, passControlTarget, isPass: true, settle: 0.25f)) return;
        ball.TargetPass = passControlTarget;
        PassKick.ShowTarget(passControlTarget);
        ball.ShowIndicator(passControlTarget);
    }

    bool IsTimeToPass()
    {
        float progress = Player.GameTeam.BallProgress;
        if (progress < minBallProgress || progress > maxBallProgress || Player.isDribble || Player.PlayerController.skillAction != eSkillPlayer.None) return false;
        if (HoldsLonger(Player) || UserChoice.IsAsked(Player, ball)) return false;
        if (teammates.NearestTo(targetGoalNet.Position) == Player) return false; // nobody is better placed

        if (Designated() != null) return true;
        target = Player.FindPassTarget(Candidates(), targetGoalNet.Position, false);
        return target.IsValid;
    }

    /// <summary>The user's tactic tells him to keep the ball for a while, except in the opponents' penalty area.</summary>
    internal static bool HoldsLonger(PlayerBase man) =>
        man.GetCurTactic() is { MaxTimeHoldBall: > 0 } tactic && man.timeHoldBall < tactic.MaxTimeHoldBall && !man.isInPenaltyAreaOpponent();

    PlayerBase[] Candidates()
    {
        int count = 0;
        float own = Vector3.Distance(Player.Position, targetGoalNet.Position);
        foreach (var mate in teammates)
            if (IsCandidate(mate, own)) tempTargets[count++] = mate;
        if (_targets.Length != count) _targets = new PlayerBase[count];
        Array.Copy(tempTargets, _targets, count);
        return _targets;
    }

    bool IsCandidate(PlayerBase mate, float ownDistance) =>
        (!onlyIfCloserToGoalNet || Vector3.Distance(mate.Position, targetGoalNet.Position) < ownDistance)
        && (!onlyIfFrontOfUs || Player.IsFrontOfMe(mate.Position, frontXThreshold));

    /// <summary>The team-mate that the user's tactic names, when he can be reached.</summary>
    PlayerBase? Designated()
    {
        if (Player.GetCurTactic() is not { PassingTarget: not 0 and var id }) return null;
        foreach (var mate in teammates)
        {
            if (mate.MatchPlayer.Player.playerData?.playerID != id) continue;
            target = Player.FindPassTarget([mate], targetGoalNet.Position, true);
            return target.IsValid && Vector3.Distance(target._Position, Player.Position) > DesignatedReach ? mate : null;
        }
        return null;
    }

    void FindAndStrike(PlayerBase? designated)
    {
        Player.CurrentAct = Acts.PassingToBetterOpportunity;
        var brain = PassKick.Brain(Player);
        brain.manualTargetReceiver = designated;
        if (brain.GetBestPass(Player, Player.GameTeam.GamePlayers, opponents, targetGoalNet.Position, goalNet.Position) is not { } pass) return;
        if (designated == null && !IsCandidate((PlayerBase)pass.Receiver, Vector3.Distance(Player.Position, targetGoalNet.Position))) return;
        if (designated == null && CriticalSendBallToSafe.IsInDanger(Player, opponents) && brain.PenalizeRiskyReceiver(pass.Receiver, Player) <= TooRisky)
        {
            var target = ClearanceTarget();
            if (!PassKick.IsSmothered(Player, opponents, target - Player.Position)) CriticalSendBallToSafe.Clear(Player, target);
            return;
        }
        if (PassKick.IsSmothered(Player, opponents, pass.AppliedForce)) return; // others find a way round him

        Player.GameTeam.KeepPlayerBehavioursForAShortTime();
        Player.Stop(deltaTime);
        if (designated != null) Neighbours.Effects?.ShowPassLine(Player, designated);
        PassKick.Strike(Player, ball, pass);
    }

    /// <summary>Far upfield; on the run towards his own goal he puts it out beside the goal.</summary>
    Vector3 ClearanceTarget()
    {
        var run = Geometry.Direction(Player.Direction);
        if (Vector3.Dot(run, Player.GoalDirection) > RunsBack) return CriticalSendBallToSafe.FarAway(Player);
        float aside = Player.Position.Z - fieldEndY / 2;
        float along = MathF.Abs(aside) > BesideGoal ? -Player.GoalDirection.X : Player.GoalDirection.X; // never across his own goal
        return Player.Position + ClearedAside * Geometry.Direction(new Vector3(along, 0, aside < 0 ? -1.3f : 1.3f));
    }

    /// <summary>Asked while a ball comes to him: is there anybody to play it on to?</summary>
    public void CanPass(out Vector3 posTarget, out float power)
    {
        posTarget = Vector3.Zero;
        power = 0;
        var goal = targetGoalNet.Position;
        float own = Vector3.Distance(Player.Position, goal);
        PlayerBase[] candidates = Designated() is { } designated ? [designated] : [.. teammates.Where(mate => Vector3.Distance(mate.Position, goal) < own)];
        target = Player.FindPassTarget(candidates, goal, true);
        if (!target.IsValid) return;
        posTarget = target._Position;
        power = target._PassPower;
    }
}
