/*
 * Follows a shot from the kick to its outcome. ShootEvent counts the attempt and remembers the
 * shooter; a touch by the other side's keeper or a goal for the shooter's side then goes through
 * CountOnTarget, which counts the shot and forgets him. A new shot takes the place of one still
 * remembered. Dispose ends the subscriptions.
 */
namespace Touchline;

/// <summary>Shots, those that needed the keeper or went in, and goals.</summary>
public sealed class Shooting : AbstractPlayerStatistics, IDisposable
{
    int shooterTeamId = -1, shooterId = -1; // of the last shot that nobody has stopped

    public readonly int[] Attempts = new int[2], AttemptsOnTarget = new int[2];
    public readonly Dictionary<int, int> PlayerAttempt, PlayerAttemptOnTarget, PlayerGoal;

    public Shooting(int[] players)
    {
        PlayerAttempt = InitList<int>(players);
        PlayerAttemptOnTarget = InitList<int>(players);
        PlayerGoal = InitList<int>(players);
        EventManager.Subscribe<PlayerShootEvent>(ShootEvent);
        EventManager.Subscribe<KeeperHitTheBallButCouldNotControlEvent>(KeeperHit);
        EventManager.Subscribe<KeeperSavesTheBallEvent>(KeeperSaves);
        EventManager.Subscribe<GoalEvent>(Goal);
    }

    public void Dispose()
    {
        EventManager.UnSubscribe<PlayerShootEvent>(ShootEvent);
        EventManager.UnSubscribe<KeeperHitTheBallButCouldNotControlEvent>(KeeperHit);
        EventManager.UnSubscribe<KeeperSavesTheBallEvent>(KeeperSaves);
        EventManager.UnSubscribe<GoalEvent>(Goal);
    }

    void ShootEvent(PlayerShootEvent shot)
    {
        (shooterTeamId, shooterId) = (shot.Player.GameTeam.TeamId, IdOf(shot.Player));
        Attempts[shooterTeamId]++;
        CountOne(PlayerAttempt, shooterId);
    }

    void KeeperHit(KeeperHitTheBallButCouldNotControlEvent touch) => ProcessNextStep(touch.Player);
    void KeeperSaves(KeeperSavesTheBallEvent save) => ProcessNextStep(save.Player);

    void ProcessNextStep(PlayerBase keeper)
    {
        // Without the first test, -1 would differ from any keeper's side and CountOnTarget would
        // index the array with -1.
        if (shooterTeamId >= 0 && keeper.GameTeam.TeamId != shooterTeamId) CountOnTarget();
    }

    void Goal(GoalEvent goal)
    {
        int side = goal.HomeOrAway ? 1 : 0;
        // The scorer comes from MatchManager and not from shooterId, so a goal with no remembered
        // shot can still be credited.
        if (MatchManager.Current.GoalScorer(side) is { } scorer) CountOne(PlayerGoal, IdOf(scorer));
        // A shot that the keeper touched on its way in was counted at the touch and the side is -1
        // by now, so the goal adds no second one.
        if (side == shooterTeamId) CountOnTarget();
    }

    /// <summary>Once for each shot.</summary>
    void CountOnTarget()
    {
        AttemptsOnTarget[shooterTeamId]++;
        CountOne(PlayerAttemptOnTarget, shooterId);
        shooterTeamId = shooterId = -1;
    }
}
