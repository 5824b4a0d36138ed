namespace Touchline;

/// <summary>Aims the goal kick; the clip that strikes it is under way already.</summary>
public sealed class GKGoalKick : GKPassBehaviour
{
    const float Wait = 2; // s

    float timedelay; // game time, 0: not begun

    public override bool Behave(bool isAlreadyActive)
    {
        if (!Player.IsGoalKickHolder)
        {
            timedelay = 0;
            return false;
        }
        if (timedelay == 0) timedelay = time + Wait;
        if (time < timedelay) return true;
        if (Player.IsAnim(PlayerAnimatorVariable.KeeperDef)) Player.PlayerController.Animator.SetTrigger(PlayerAnimatorVariable.Idle, false, false);
        if (isAlreadyActive || FindAOpponentToPass(false) is not { } target) return false;

        timedelay = 0;
        LetBallPass();
        Aim(target);
        return false;
    }
}
