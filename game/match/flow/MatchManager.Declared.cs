/*
 * Gives the signatures by which other code calls on the match manager; each body here throws
 * NotImplementedException, so a call that lands in one ends with that exception. The notes below
 * tell what the callers rely on.
 */
using System.Numerics;

namespace Touchline;

// Operations whose files follow.
public sealed partial class MatchManager
{
    /// <summary>
    /// StartMatchEngine awaits this within LoadMatch, after stadium and match objects are loaded
    /// and before the ball is. An exception takes the user back to the menu.
    /// </summary>
    public static Task CreateMatch(MatchDetails matchDetails) => throw new NotImplementedException();
    /// <summary>
    /// Its details come from the two teams alone, so their matchEvent is null.
    /// </summary>
    public static Task CreateMatchRecord(MatchDetails matchDetails) => throw new NotImplementedException();
    /// <summary>
    /// Awaited by both static creators once the line-ups are built; they go on to FinishCreation
    /// only after it.
    /// </summary>
    public Task CreateMatch(MatchTeam team1, MatchTeam team2) => throw new NotImplementedException();
    /// <summary>
    /// TearDown calls it while the ball, the match objects and the stadium are still loaded, and
    /// only if the manager is present.
    /// </summary>
    public void ClearMatch() => throw new NotImplementedException();
    /// <summary>
    /// Returns nothing to await, so a caller can't tell when the menu is back.
    /// </summary>
    public void QuitMatch() => throw new NotImplementedException();

    /// <summary>The match's standard delay, in real time. With 0 seconds it calls back at once; dropped when the match is cleared.</summary>
    public void WaitForMoment(float seconds, Action onCompleted) => throw new NotImplementedException();

    public bool IsInGoalSpot(Vector3 position, int teamId) => throw new NotImplementedException();
    /// <summary>
    /// May be null, like the two other lookups with a nullable result, so callers have to test it.
    /// </summary>
    public GameTeam? GetMYTeam() => throw new NotImplementedException();
    public GameTeam? GetMYTeamAuto() => throw new NotImplementedException();
    public bool isMyPlaying() => throw new NotImplementedException();
    public PlayerBase? GoalScorer(int scorerTeamId) => throw new NotImplementedException();
    public void UpdateMatchToData() => throw new NotImplementedException();
    public void UpdateFitnessToData() => throw new NotImplementedException();
    /// <summary>
    /// IntroUpdate calls it in every frame of the intro, before it sets MatchFlags.
    /// </summary>
    public void UpdateLogicReplay() => throw new NotImplementedException();
    /// <summary>
    /// CreateMatchRecord calls it directly after FinishCreation, so a replay doesn't wait for the
    /// walk-out.
    /// </summary>
    public void StopIntroAndStartGame() => throw new NotImplementedException();
    public void IntroStartMove() => throw new NotImplementedException();
    public void KhoiDongPlayers() => throw new NotImplementedException();
    public void SetGoalColliders(bool value) => throw new NotImplementedException();
    public void SetOutColliders(bool value) => throw new NotImplementedException();
    public void SetFoul(Vector3 position, int team, bool isPenalty) => throw new NotImplementedException();
    public void Foul(FoulType foulType, Vector3 position, GameTeam gameTeam, Positions excludeKickerPosition, Action? onCameraTransition = null) => throw new NotImplementedException();
    public void GoalKick(int goalKickIndex) => throw new NotImplementedException();
    public void Corner(int cornerIndex) => throw new NotImplementedException();
    public void CHeckPenaltyMode() => throw new NotImplementedException();
    public void AssignOffsides(GameTeam gameTeam, PlayerBase except) => throw new NotImplementedException();
    public void ResetOffsides() => throw new NotImplementedException();
    public void PrePositionTeamsForKickOff() => throw new NotImplementedException();
    public void SetKinematicPlayers(bool isEnable) => throw new NotImplementedException();
    public static TeamBehaviour GetTeamEvent(GameTeam gameTeam) => throw new NotImplementedException();
    /// <summary>
    /// Takes the kind of value that GetTeamEvent returns. Both are static and work on their
    /// arguments without a manager at hand.
    /// </summary>
    public static bool CanIMove(TeamBehaviour tactics) => throw new NotImplementedException();
    public void CheckShootDrag() => throw new NotImplementedException();
    public void InputShooPassCHeck() => throw new NotImplementedException();
    public bool IsSwipeStartNearBallOrPlayer() => throw new NotImplementedException();
    public void DelayBehaviourSelectionByReactionSkill() => throw new NotImplementedException();
    public void ResetBehaviours() => throw new NotImplementedException();
    /// <summary>
    /// Both out values are assigned whenever it returns, also with false, so the result has to be
    /// tested before they are used.
    /// </summary>
    public bool TryApplyBoostWithCondition(PlayerBase player, eAtrribEquip boostType, Func<bool> conditionCheck, out string animEquip, out float valueEquip) => throw new NotImplementedException();
    public void PlayEquipSkill(PlayerData player, int id, PlayerBase playerbase) => throw new NotImplementedException();
}
