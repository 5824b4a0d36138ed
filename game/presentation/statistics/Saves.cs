/*
 * Counts a save for the keeper's side and for the keeper himself on two events, a ball held and a
 * ball touched but not controlled, both of which end in Count. The handlers stay subscribed until
 * Dispose, so an object left undisposed keeps counting.
 */
namespace Touchline;

/// <summary>Balls that a keeper caught or pushed away.</summary>
public sealed class Saves : AbstractPlayerStatistics, IDisposable
{
    public readonly int[] BallSaves = new int[2];
    public readonly Dictionary<int, int> PlayerBallSave;

    public Saves(int[] players)
    {
        PlayerBallSave = InitList<int>(players);
        EventManager.Subscribe<KeeperSavesTheBallEvent>(KeeperSaved);
        EventManager.Subscribe<KeeperHitTheBallButCouldNotControlEvent>(KeeperHit);
    }

    public void Dispose()
    {
        EventManager.UnSubscribe<KeeperSavesTheBallEvent>(KeeperSaved);
        EventManager.UnSubscribe<KeeperHitTheBallButCouldNotControlEvent>(KeeperHit);
    }

    void KeeperSaved(KeeperSavesTheBallEvent save) => Count(save.Player);
    void KeeperHit(KeeperHitTheBallButCouldNotControlEvent touch) => Count(touch.Player);

    void Count(PlayerBase keeper)
    {
        // TeamId is used as the index, so it has to be 0 or 1.
        BallSaves[keeper.GameTeam.TeamId]++;
        CountOne(PlayerBallSave, IdOf(keeper));
    }
}
