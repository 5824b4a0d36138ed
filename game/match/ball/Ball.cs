using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>The match ball. Free, physics moves it; held, it is carried at a point of one footballer's body.</summary>
[FrameOrder(frame: -20)]
public sealed partial class Ball : SceneObjectSingleton<Ball>
{
    /// <summary>What a goalkeeper's hands do with it.</summary>
    public enum _BallPlayerState { None = 0, Hold = 1, Put = 2, HoldLeftHand = 3, HoldRightHand = 4 }

    const string BALL_POSITION_SHADER_VARIABLE = "_BallPosition", NETS_FACTOR_SHADER_VARIABLE = "_NetsFactor", BALL_SHADOW_POWER = "_Power";
    const float NETS_FACTOR_SPEED = 5, NETS_FACTOR_DISABLED_SPEED = 0.5f, FullNet = 2;
    const float GoalShownFor = 1.5f, CrossShownFor = 2;
    const float MAX_WORLD_POW = 200, ShadowHeight = 0.6f;

    public SceneObject ballAssetPoint = null!; // carries the model in a stadium without a ball of its own
    public SceneObject? ballShadow;
    public Material? shadowMaterial;
    public SceneObject? crossIndicator;
    public KeyedCurve followSpeedCurve = KeyedCurve.EaseInOut(0, 0, 0.15f, 1); // a taken ball is soon where his feet are
    public float holdedBallFollowSpeed = 1;

    public Vector3 TargetShoot;
    public Vector3 TargetPass;
    public Vector3[] pointsFollow = []; // rig points of a turn, caught when it began
    public Action<GameTeam>? OnBallHit;
    public bool isOnGoal;

    bool m_isOnCrossMode;
    float _crossEnds; // real time

    public RigidBody getRigidbody { get; private set; } = null!;
    public CapsuleCollider Collider { get; private set; } = null!;
    BallMagnusEffect? _curl;

    public Vector3 Velocity => getRigidbody.Velocity;

    public PlayerBase? HolderPlayer { get; set; }
    public GameTeam? HolderTeam => HolderPlayer?.GameTeam;
    public PlayerBase? LastTouchedPlayer { get; set; }

    /// <summary>A copy of the last holder: compare his GuidID or side, never identity.</summary>
    public PlayerBase? LastHolder { get; set; }

    /// <summary>Whose kick clip reached its contact frame last.</summary>
    public PlayerBase? PlayerHitBall { get; set; }

    /// <summary>Whose kick was carried out last.</summary>
    public PlayerBase? HitballPlayer { get; set; }

    public PlayerBase? playerKick; // of the last pass, cross or shot

    /// <summary>A cross is in the air: footballers run to where it will come down.</summary>
    public bool IsOnCrossMode
    {
        get => m_isOnCrossMode;
        set
        {
            m_isOnCrossMode = value;
            if (crossIndicator != null) crossIndicator.IsOn = value;
        }
    }

    protected override void Wired()
    {
        getRigidbody = Get<RigidBody>() ?? throw new InvalidDataException($"{Object}: the ball has no body");
        Collider = Object.FirstBelow<CapsuleCollider>(alsoHidden: true) ?? throw new InvalidDataException($"{Object}: the ball has no capsule");
        _curl = Get<BallMagnusEffect>();
    }

    protected override void Enabled() => EventManager.Subscribe<GoalEvent>(OnGoal);
    protected override void Disabled() => EventManager.UnSubscribe<GoalEvent>(OnGoal);

    void OnGoal(GoalEvent goal)
    {
        isOnGoal = true;
        Later.Call(GoalShownFor, () => isOnGoal = false, this);
    }

    protected override void EachFrame()
    {
        if (_crossEnds > 0 && Clock.RealTime >= _crossEnds)
        {
            _crossEnds = 0;
            IsOnCrossMode = false;
        }
        FollowHolder(Clock.FrameTime);
    }

    protected override void LateInFrame()
    {
        BulgeNets(isOnGoal);
        if (StadiumManager.Instance is { BallReplay: { } shown }) ShowAt(shown.Place.Position);
    }

    /// <summary>The same for a replayed ball.</summary>
    public void UpdateBallReplayHitGoalNet()
    {
        if (StadiumManager.Instance is not { } stadium) return;
        BulgeNets(stadium.isOnGoal_ballReplay);
        if (stadium.BallCopyRender?.Parent is { } copy) ShaderValues.Set(BALL_POSITION_SHADER_VARIABLE, new Vector4(copy.Place.Position, 0));
    }

    static void BulgeNets(bool isGoal)
    {
        float now = ShaderValues.Float(NETS_FACTOR_SHADER_VARIABLE), speed = isGoal ? NETS_FACTOR_SPEED : NETS_FACTOR_DISABLED_SPEED;
        if (now == 0 && !isGoal) return;
        ShaderValues.Set(NETS_FACTOR_SHADER_VARIABLE, Geometry.Blend(now, isGoal ? FullNet : 0, Clock.FrameTime * speed));
    }

    void ShowAt(Vector3 position)
    {
        ShaderValues.Set(BALL_POSITION_SHADER_VARIABLE, new Vector4(position, 0));
        if (ballShadow == null) return;
        var at = Vector3.Clamp(position, new(-MAX_WORLD_POW), new(MAX_WORLD_POW));
        ballShadow.Place.Position = at;
        (shadowMaterial ??= ballShadow.Get<Decal>()?.Material)?.Set(BALL_SHADOW_POWER, MathF.Max(0, ShadowHeight - at.Y));
    }

    /// <summary>Marks where the ball is going to for two seconds.</summary>
    public void ShowIndicator(Vector3 target)
    {
        if (crossIndicator != null) crossIndicator.Place.Position = target + new Vector3(0, 0.05f, 0);
        IsOnCrossMode = true;
        _crossEnds = Clock.RealTime + CrossShownFor;
    }

    void StopCurling()
    {
        if (_curl != null) _curl.IsEnabled = false;
        if (Neighbours.SwipePass is { } swipe) swipe.spinY = 0;
    }

    void StopMoving() => getRigidbody.Velocity = getRigidbody.Spin = Vector3.Zero;
}
