/*
 * Turns match events into sounds. While the component is enabled, it is registered as
 * Neighbours.Sounds and subscribed to the match events; each handler chooses a bucket name and a
 * volume and hands them to Play, which forwards them to the audioManager inherited from
 * AudioMaster. That player comes either from PlayBackground, which loads this component's own
 * collection, or from the menu's audio if no match is present on enabling. While there is neither,
 * Play returns 0 and the events stay silent.
 */
using Turf;

namespace Touchline;

/// <summary>Makes what happens on the pitch heard, as loud as it was hard.</summary>
public sealed class MatchAudio : AudioMaster<MatchAudio>, IMatchSounds
{
    /// <summary>
    /// VELOCITY_TO_SOUND_VOLUME turns m/s into a volume: a kick of 20 m/s gives 0.55, and 1 is
    /// reached at about 36 m/s, with no clamp here above that. The two MOD factors for the ball
    /// scale an event's Power, while WHISTLE_MOD is used as the volume itself.
    /// </summary>
    const float VELOCITY_TO_SOUND_VOLUME = 0.0275f, BALL_CONTROL_SOUND_MOD = 0.4f, BALL_HIT_GOAL_SOUND_MOD = 0.75f, SLIDE_TACKLE_SOUND_VOLUME = 0.1f,
        THROW_IN_SOUND_VOLUME = 0.2f, CHIP_SHOOT_SOUND_VOLUME = 0.4f, WHISTLE_MOD = 0.15f, NetVolume = 2;
    const int Singing = 1; // the crowd's clip that opens a match

    public static MatchAudio? Instance { get; private set; }

    protected override void Created() => Instance = this;

    protected override void Destroyed()
    {
        // A newer instance may already have put itself here in Created, and the end of the old one
        // must not wipe it out.
        if (Instance == this) Instance = null;
    }

    protected override void Enabled()
    {
        base.Enabled();
        // Without a match the menu's player is borrowed, so sounds can be heard without loading a
        // collection here. Borrowing leaves isInitialized false, so base.Disabled does not unload
        // the menu's sounds because of it.
        if (!MatchManager.Current.IsPresent()) audioManager = UINavigationAudio.Current?.audioManager;
        Neighbours.Sounds = this;
        EventManager.Subscribe<BallHitNetEvent>(BallHitNet);
        EventManager.Subscribe<BallHitTheWoodWorkEvent>(BallHitTheWoodWork);
        EventManager.Subscribe<BallOutByNetEvent>(BallOutByNet);
        EventManager.Subscribe<KeeperSavesTheBallEvent>(KeeperSavesTheBall);
        EventManager.Subscribe<PlayerChipShootEvent>(PlayerChipShoot);
        EventManager.Subscribe<PlayerControlBallEvent>(PlayerControlBall);
        EventManager.Subscribe<PlayerCrossEvent>(PlayerCross);
        EventManager.Subscribe<PlayerPassEvent>(PlayerPass);
        EventManager.Subscribe<PlayerDisbalancedEvent>(PlayerDisbalanced);
        EventManager.Subscribe<PlayerShootEvent>(PlayerShoot);
        EventManager.Subscribe<PlayerSlideTackleEvent>(PlayerSlideTackle);
        EventManager.Subscribe<PlayerTackledEvent>(PlayerTackled);
        EventManager.Subscribe<PlayerThrowInEvent>(PlayerThrowIn);
        EventManager.Subscribe<RefereeLastWhistleEvent>(RefereeLastWhistle);
        EventManager.Subscribe<RefereeLongWhistleEvent>(RefereeLongWhistle);
        EventManager.Subscribe<RefereeShortWhistleEvent>(RefereeShortWhistle);
    }

    protected override void Disabled()
    {
        base.Disabled();
        // Only its own registration is withdrawn, as another instance may have registered since.
        if (Neighbours.Sounds == this) Neighbours.Sounds = null;
        // Mirrors the list in Enabled. An event added there needs its line here too, or its
        // handler stays subscribed after disabling and is added again at the next enabling.
        EventManager.UnSubscribe<BallHitNetEvent>(BallHitNet);
        EventManager.UnSubscribe<BallHitTheWoodWorkEvent>(BallHitTheWoodWork);
        EventManager.UnSubscribe<BallOutByNetEvent>(BallOutByNet);
        EventManager.UnSubscribe<KeeperSavesTheBallEvent>(KeeperSavesTheBall);
        EventManager.UnSubscribe<PlayerChipShootEvent>(PlayerChipShoot);
        EventManager.UnSubscribe<PlayerControlBallEvent>(PlayerControlBall);
        EventManager.UnSubscribe<PlayerCrossEvent>(PlayerCross);
        EventManager.UnSubscribe<PlayerPassEvent>(PlayerPass);
        EventManager.UnSubscribe<PlayerDisbalancedEvent>(PlayerDisbalanced);
        EventManager.UnSubscribe<PlayerShootEvent>(PlayerShoot);
        EventManager.UnSubscribe<PlayerSlideTackleEvent>(PlayerSlideTackle);
        EventManager.UnSubscribe<PlayerTackledEvent>(PlayerTackled);
        EventManager.UnSubscribe<PlayerThrowInEvent>(PlayerThrowIn);
        EventManager.UnSubscribe<RefereeLastWhistleEvent>(RefereeLastWhistle);
        EventManager.UnSubscribe<RefereeLongWhistleEvent>(RefereeLongWhistle);
        EventManager.UnSubscribe<RefereeShortWhistleEvent>(RefereeShortWhistle);
    }

    /// <summary>For the speed of a kick or an impact, in m/s.</summary>
    public static float SoundVolume(float power) => power * VELOCITY_TO_SOUND_VOLUME;

    /// <summary>
    /// Gives back the player's own result, or 0 while there is no player. The volume is passed on
    /// unclamped, which is how NetVolume gets through as 2.
    /// </summary>
    public float Play(string bucket, float volume = 1) => audioManager?.Play(bucket, volume, false, false) ?? 0;

    /// <summary>Opens a match: the sounds are loaded, and the menu's music ends.</summary>
    public void PlayBackground(string bucket) => LoadCollection(() =>
    {
        // Runs in the callback handed to LoadCollection, so the menu's music goes on during
        // loading and ends just before the crowd begins.
        UINavigationAudio.Current?.audioManager?.StopBackground();
        audioManager?.PlayBackground(bucket, 1, false, true, Singing);
    });

    public void StopBackground() => audioManager?.StopBackground();

    void BallHitNet(BallHitNetEvent e)
    {
        // The net has one fixed volume, whatever the speed of the ball, and is the only sound here
        // that also shakes the camera, if there are cameras.
        Play("BallHitTheGoalNet", NetVolume);
        Neighbours.Cameras?.Shake(0.3f, 0.1f);
    }

    /// <summary>
    /// The impact is damped before it is converted: 20 m/s counts as 15 and gives 0.4125.
    /// </summary>
    void BallHitTheWoodWork(BallHitTheWoodWorkEvent e) => Play("BallHitTheWoodWork", SoundVolume(e.Power * BALL_HIT_GOAL_SOUND_MOD));

    void BallOutByNet(BallOutByNetEvent e) => Play("BallOutByTheNet", SoundVolume(e.Power * BALL_HIT_GOAL_SOUND_MOD));

    /// <summary>
    /// This handler and the next skip SoundVolume: Power times 0.4 is already the volume, so a
    /// Power of 0.5 gives 0.2.
    /// </summary>
    void KeeperSavesTheBall(KeeperSavesTheBallEvent e) => Play("GoalKeeperHoldTheBall", e.Power * BALL_CONTROL_SOUND_MOD);
    void PlayerControlBall(PlayerControlBallEvent e) => Play("PlayerControlBall", e.Power * BALL_CONTROL_SOUND_MOD);
    void PlayerCross(PlayerCrossEvent e) => Play("PlayerCross", SoundVolume(e.Power));
    void PlayerPass(PlayerPassEvent e) => Play("PlayerPass", SoundVolume(e.Power));
    void PlayerShoot(PlayerShootEvent e) => Play("PlayerShoot", SoundVolume(e.Power));
    /// <summary>
    /// From here on the volumes are constants, and nothing is read from the event.
    /// </summary>
    void PlayerChipShoot(PlayerChipShootEvent e) => Play("PlayerChipShoot", CHIP_SHOOT_SOUND_VOLUME);
    void PlayerDisbalanced(PlayerDisbalancedEvent e) => Play("PlayerDisbalanced", SLIDE_TACKLE_SOUND_VOLUME);
    void PlayerSlideTackle(PlayerSlideTackleEvent e) => Play("PlayerSlideTackle", SLIDE_TACKLE_SOUND_VOLUME);
    void PlayerTackled(PlayerTackledEvent e) => Play("PlayerTackled", SLIDE_TACKLE_SOUND_VOLUME);
    void PlayerThrowIn(PlayerThrowInEvent e) => Play("PlayerThrowIn", THROW_IN_SOUND_VOLUME);
    void RefereeLastWhistle(RefereeLastWhistleEvent e) => Play("RefereeLastWhistle", WHISTLE_MOD);
    void RefereeLongWhistle(RefereeLongWhistleEvent e) => Play("RefereeLongWhistle", WHISTLE_MOD);
    void RefereeShortWhistle(RefereeShortWhistleEvent e) => Play("RefereeShortWhistle", WHISTLE_MOD);
}
