/*
 * Pairs this side's footballers with opponents, from the once-a-second part of Behave.
 * UpdateMarkings gathers who can take part on both sides, then FindMarkersFor handles one opponent
 * at a time. MarkingTarget is written on our men, while Markers is filled on the opponents, and on
 * our own men only with their keeper. The lists in the fields are reused between runs.
 */
namespace Touchline;

// Who marks whom.
public sealed partial class GameTeam
{
    const int MarkersPerOpponent = 4;

    readonly List<PlayerBase> markableOpponents = new(11); // work space
    PlayerBase[] markers = [];
    readonly PlayerBase?[] _picked = new PlayerBase?[MarkersPerOpponent];

    /// <summary>The opponents farthest up the pitch choose their markers first. A marker keeps the man he has.</summary>
    public void UpdateMarkings(PlayerBase[] opponents)
    {
        markableOpponents.Clear();
        PlayerBase? theirKeeper = null;
        foreach (var opponent in opponents)
        {
            if (opponent.IsGK) theirKeeper ??= opponent;
            else if (opponent.PlayerController.IsPhysicsEnabled) markableOpponents.Add(opponent);
        }
        markers = Array.FindAll(GamePlayers, static player => player.PlayerController.IsPhysicsEnabled);
        if (markers.Length == 0) return;

        markableOpponents.Sort(static (a, b) => b.PlayerFieldProgress.CompareTo(a.PlayerFieldProgress));
        foreach (var opponent in markableOpponents) FindMarkersFor(opponent);
        if (theirKeeper != null)
            foreach (var marker in markers) marker.Markers.Add(theirKeeper);
    }

    /// <summary>
    /// Example: if the first pick already has a target and the next two are free, the second takes
    /// this opponent and the third is only listed in Markers.
    /// </summary>
    void FindMarkersFor(PlayerBase opponent)
    {
        PlayerBase.BestOptionsToTargetPlayer(opponent, markers, BallProgress, MarkersPerOpponent, _picked, considerOffside: true);
        bool isMarked = false;
        foreach (var marker in _picked)
        {
            // The picks fill the array from the front, so the first null ends them.
            if (marker == null) break;
            opponent.Markers.Add(marker);
            if (isMarked || marker.MarkingTarget != null) continue;
            marker.MarkingTarget = opponent;
            isMarked = true;
        }
    }

    public void ResetMakings()
    {
        foreach (var player in GamePlayers) player.MarkingTarget = null;
        foreach (var player in GamePlayers) player.Markers.Clear();
    }
}
