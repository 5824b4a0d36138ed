using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>Plays a pass that the user has asked for. It waits through restarts and clips, and is dropped when the ball or every receiver is lost.</summary>
public abstract class AbstractInputPassBehaviour : BaseBehaviour, IInputBehaviour
{
    const float DesignatedReach = 3; // m; the tactic's receiver must be farther away

    public PlayerBase.PassTarget passTarget;
    public bool passToTarget; // to the receiver whom the tactic names
    public bool isNetInput; // asked for by a remote user

    public bool IsTriggered { get; set; }
    public Vector3 InputDirection { get; set; }

    protected abstract PlayerBase.PassType passType { get; }

    /// <summary>Never stays in charge: the kick ends his part.</summary>
    public override bool Behave(bool isAlreadyActive)
    {
        if (!isNetInput && !IsTriggered) return false;
        if (!isNetInput && !isInputControlled) return IsTriggered = false;
        if (ball.HolderPlayer != Player) return IsTriggered = isNetInput = false;
        if (Player.IsFreeKickHolder || Player.IsCornerHolder || Player.IsThrowHolder) return isNetInput = false; // the user's own order waits for the restart
        if (Player.LogicDisable || Player.isAnimBlockMove()) return false;

        passToTarget = false;
        passTarget = ChoosePass();
        if (passTarget.IsValid) Kick();
        return ForceBehaviour = IsTriggered = isNetInput = false;
    }

    /// <summary>As the men stand now, somebody can take this kind of pass.</summary>
    public bool HasReceiver() => ChoosePass().IsValid;

    PlayerBase.PassTarget ChoosePass()
    {
        var goal = targetGoalNet.Position;
        if (passType == PlayerBase.PassType.LongPass)
        {
            float own = Vector3.Distance(Player.Position, goal);
            var cross = Player.FindPassTarget([.. teammates.Where(mate => Vector3.Distance(mate.Position, goal) < own)], goal, false);
            if (cross.IsValid) Turf.Log.Debug("[PassingBehaviour] OptionName: " + cross._OptionName);
            return cross;
        }
        if (Player.GetCurTactic() is { PassingTarget: not 0 and var id })
        {
            var pass = Player.FindPassTarget([.. teammates.Where(mate => mate.MatchPlayer.Player.playerData?.playerID == id)], goal, true);
            passToTarget = pass.IsValid && Vector3.Distance(pass._Position, Player.Position) > DesignatedReach;
            if (passToTarget) return pass;
        }
        return Player.FindPassTarget(teammates, goal, false);
    }

    void Kick()
    {
        Player.CurrentAct = Acts.InputPass;
        Player.GameTeam.KeepPlayerBehavioursForAShortTime();
        Player.Stop(deltaTime);
        if (passToTarget && passTarget._ActualTarget is { } receiver) Linedraw3d.Show(Player, receiver);
        Player.PassingTarget = passTarget._ActualTarget;

        float power = Player.SpeedModForPassing() * passTarget._PassPower;
        if (passType != PlayerBase.PassType.LongPass) Player.Pass(passTarget._Position, power);
        else
        {
            var way = passTarget._Position - Player.Position;
            float beyond = EngineSettings.Current.CrossTargetAdditionNormalByDistance.At(way.Length()) * passTarget._PassPower;
            Player.Cross(passTarget._Position + Geometry.Direction(way) * beyond, playanim: true);
        }

        passTarget = default;
        Player.RunLogicInNextLoopTime(0.25f, checkByAnimDone: true);
        Player.DisablePlayerLogicForAWhile(1.5f, checkByAnimDone: true);
        Player.DisablePlayerForAWhile(4, checkByAnimDone: true);
    }
}

public sealed class InputShortPassBehaviour : AbstractInputPassBehaviour
{
    protected override PlayerBase.PassType passType => PlayerBase.PassType.ShortPass;
}

public sealed class InputCrossBehaviour : AbstractInputPassBehaviour
{
    protected override PlayerBase.PassType passType => PlayerBase.PassType.LongPass;
}

/// <summary>No footballer has it yet; adding it to their list makes through passes work.</summary>
public sealed class InputThroughtPassBehaviour : AbstractInputPassBehaviour
{
    protected override PlayerBase.PassType passType => PlayerBase.PassType.ThroughtPass;
}
