/*
 * Adjusts a footballer's clip pose by writing goals for head, hands and feet into a PoseGoals.
 * LerpTo, BeginKick, EndKick and TryPush just store what is wanted; EachFrame eases the weight of
 * the hands, and Bend turns the stored state into goals. Bend works in a fixed order: push,
 * glance, foot, hands. Push and hands write to the same limb slots, so the hands on the ball win
 * where both want one arm. SetTarget keeps separate fields for an eased head target, apart from
 * the glances.
 */
using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>Bends a footballer's pose towards the match: a keeper's hands to the ball, the kicking foot, glances, a push.</summary>
public sealed class IKController : Component, IBendsPose, IDynamicFloat
{
    const float FORWARD_DIST = 2, LERPSPEED = 2, MostHeadTurn = 40;
    const float NearBall = 3, GlanceAngle = 110;

    public KeyedCurve weightCurve = KeyedCurve.EaseInOut(0, 0, 1, 1);
    public CodeBasedController playercontroler = null!;
    public float curveSpeed = 4; // hand movements per second
    public SceneObject? leftHand, rightHand;
    public Animator animator = null!;
    public Animator? Headanimator;
    public float weight; // of the hands on the ball
    public float weightHead;
    public bool IsLookAround = true;
    public Vector3 target;
    public bool useLeftFoot, isShooting;
    public float rotationLimitAngle = 60, rotationSpeed = 720;
    /// <summary>
    /// The durations count real time. pushAngle applies to either side of his facing, so 110 also
    /// takes in opponents slightly behind him.
    /// </summary>
    public float lookDuration = 0.5f, pushRange = 2, pushAngle = 110, pushDuration = 0.5f;
    public bool isPushing;

    readonly List<Vector3> lookPoints = [];
    int currentIndex;
    float lookTimer, pushTimer;
    bool sequenceStarted;
    bool _isFirstGlance = true; // begins anywhere, so that heads don't turn as one
    PoseGoals.Limb ikGoal;
    SceneObject? pushTarget;
    /// <summary>
    /// A progress of 1 means that the hands are at rest, so EachFrame leaves the weight alone until
    /// LerpTo sets it to 0.
    /// </summary>
    float _handFrom, _handTo, _handProgress = 1;

    public float GetFloat() => weight;
    /// <summary>
    /// Holds while the hands are at rest; during a movement the next EachFrame overwrites it.
    /// </summary>
    public void SetFloat(float value) => weight = value;

    /// <summary>
    /// Starts from the present weight, so a movement that is interrupted halfway turns round
    /// without a jump.
    /// </summary>
    public void LerpTo(float targetWeight) => (_handFrom, _handTo, _handProgress) = (weight, targetWeight, 0);

    public void BeginKick(bool withLeftFoot) => (isShooting, useLeftFoot) = (true, withLeftFoot);
    public void EndKick() => isShooting = false;

    /// <summary>Eases the point that the head looks at.</summary>
    public void SetTarget(float dt, Vector3 point, float weight)
    {
        if (!Screen.HasWindow) return; // nobody sees it, and bones cost time
        var head = animator.Bone(BodyPart.Head)?.Place.Position ?? Place.Position;
        // The turn is measured on the ground plane and held within 40 degrees: a point 70 degrees
        // to one side gives 40, and one behind him gives 40 as well, so the head stays within its
        // reach.
        float turn = Math.Clamp(Geometry.SignedAngle(Place.Forward, (point - head).Flat(), Vector3.UnitY), -MostHeadTurn, MostHeadTurn);
        var direction = Geometry.Direction(Vector3.Transform(Place.Forward, Quaternion.CreateFromAxisAngle(Vector3.UnitY, float.DegreesToRadians(turn))));
        weightHead = Geometry.Blend(weightHead, weight, dt);
        target = Geometry.Blend(target, head + direction * FORWARD_DIST, dt * LERPSPEED);
    }

    /// <summary>Reaches out for the nearest opponent beside him.</summary>
    public void TryPush(PlayerBase[] opponents)
    {
        PlayerBase? nearest = null;
        // Starting at pushRange makes the range the first distance to beat. An opponent exactly at
        // the range still counts, and of two at the same distance the earlier in the array stays.
        float best = pushRange;
        var at = playercontroler.Position;
        foreach (var opponent in opponents)
        {
            float distance = Vector3.Distance(opponent.Position, at);
            if (distance > best || nearest != null && distance == best || Geometry.Angle(playercontroler.Forward, opponent.Position - at) > pushAngle) continue;
            (nearest, best) = (opponent, distance);
        }
        if (nearest == null) return;

        ikGoal = Vector3.Dot(playercontroler.Place.Right, nearest.Position - at) > 0 ? PoseGoals.Limb.RightHand : PoseGoals.Limb.LeftHand;
        pushTarget = PushedBone(nearest.PlayerController, at);
        // Without a bone to reach for no push begins; the timer and isPushing are set after this
        // check.
        if (pushTarget == null) return;
        pushTimer = 0;
        isPushing = true;
    }

    static SceneObject? PushedBone(IPlayerController opponent, Vector3 from)
    {
        // The sine of the angle at which the pusher stands off the opponent's facing line. Up to
        // 0.5, which is 30 degrees, he is roughly in front or behind and the chest is taken; at 45
        // degrees to the right it is about 0.71, which gives the right upper arm.
        float side = Vector3.Dot(Geometry.Direction(from - opponent.Position), opponent.EngineObject.Place.Right);
        return opponent.Animator.animator.Bone(MathF.Abs(side) <= 0.5f ? BodyPart.Chest : side > 0 ? BodyPart.RightUpperArm : BodyPart.LeftUpperArm);
    }

    protected override void EachFrame()
    {
        if (_handProgress >= 1) return;
        // At a curveSpeed of 4 a movement takes a quarter of a second, however small the change of
        // weight. The cap at 1 lets it end exactly on the curve's last point.
        _handProgress = MathF.Min(1, _handProgress + Clock.RealFrameTime * curveSpeed);
        weight = _handFrom + (_handTo - _handFrom) * weightCurve.At(_handProgress);
    }

    public void Bend(PoseGoals goals)
    {
        // Leaving here also stops the clocks of push and glances, since both advance inside the
        // calls below.
        if (playercontroler.BasePlayer is not { } me || !Ball.Current.IsPresent() || playercontroler.Animator.IsAnim(PlayerAnimatorVariable.HandPassRight)) return;
        if (isPushing) Push(goals);
        LookAround(goals, me);
        var ball = Ball.Current.Place.Position;
        // Foot and hands need the ball within 3 m on the ground, whatever its height; push and
        // glances above don't. Squares are compared, 9 against the squared length, which saves a
        // root.
        if ((ball - playercontroler.Position).Flat().LengthSquared() >= NearBall * NearBall) return;
        if (isShooting) TurnFoot(goals, ball);
        if (me.IsGK || me.IsHoldingBall) HandsToBall(goals);
    }

    void Push(PoseGoals goals)
    {
        pushTimer += Clock.RealFrameTime;
        // The bone can vanish during the push, so it is checked in each call before Reach uses it.
        // The call that ends the push writes no goal, and the arm is left to the clip.
        if (pushTimer >= pushDuration || !pushTarget.IsPresent())
        {
            isPushing = false;
            pushTarget = null;
            return;
        }
        Reach(goals, ikGoal, pushTarget, 1);
    }

    static void Reach(PoseGoals goals, PoseGoals.Limb limb, SceneObject to, float weight)
    {
        int i = (int)limb;
        (goals.Place[i], goals.Turn[i]) = (to.Place.Position, to.Place.Rotation);
        goals.PlaceWeight[i] = goals.TurnWeight[i] = weight;
    }

    void LookAround(PoseGoals goals, PlayerBase me)
    {
        if (!IsLookAround || !Screen.HasWindow) return;
        if (!sequenceStarted)
        {
            // The points are taken once per round and then stay fixed, so he looks at where the
            // others were when the round began.
            FindGlances(me);
            (currentIndex, lookTimer, sequenceStarted) = (0, _isFirstGlance ? Random.Shared.NextSingle() * lookDuration : 0, true);
            _isFirstGlance = false;
        }
        lookTimer += Clock.RealFrameTime;
        if (lookTimer >= lookDuration)
        {
            currentIndex++;
            lookTimer = 0;
        }
        // The round is over: this call sets no look goal, and the next one gathers new points.
        // With two team-mates and the ball a full round lasts three times lookDuration, 1.5 s.
        if (currentIndex >= lookPoints.Count)
        {
            sequenceStarted = false;
            return;
        }
        goals.LookAt = lookPoints[currentIndex];
        (goals.LookWeight, goals.BodyWeight, goals.HeadWeight, goals.EyesWeight, goals.LookLimit) = (1, 0.3f, 0.7f, 0.7f, 0.7f);
    }

    /// <summary>A team-mate on each side, then the ball.</summary>
    void FindGlances(PlayerBase me)
    {
        PlayerBase? left = null, right = null;
        float leftAngle = GlanceAngle, rightAngle = GlanceAngle;
        foreach (var mate in me.GameTeam?.GamePlayers ?? [])
        {
            if (mate == me) continue;
            float angle = Geometry.SignedAngle(playercontroler.Forward, mate.Position - me.Position, Vector3.UnitY);
            // Negative angles count as left, and the smallest turn on each side wins. With mates
            // at -80, -30 and 50 degrees, those at -30 and 50 are chosen; at 110 or more nobody
            // is.
            if (angle < 0 && -angle < leftAngle) (left, leftAngle) = (mate, -angle);
            if (angle > 0 && angle < rightAngle) (right, rightAngle) = (mate, angle);
        }
        lookPoints.Clear();
        if (left != null) lookPoints.Add(left.Position + new Vector3(0, 1.6f, 0));
        if (right != null) lookPoints.Add(right.Position + new Vector3(0, 1.6f, 0));
        // Added in every round, so the list is never empty, even without a team or a mate in view.
        lookPoints.Add(Ball.Current.Place.Position + new Vector3(0, 0.4f, 0));
    }

    void TurnFoot(PoseGoals goals, Vector3 ball)
    {
        var foot = useLeftFoot ? PoseGoals.Limb.LeftFoot : PoseGoals.Limb.RightFoot;
        var way = Geometry.Direction(ball - goals.AnimatedPlace(foot));
        // A ball exactly at the foot gives no direction to face, so the foot keeps the clip's
        // turn.
        if (way == Vector3.Zero) return;
        var animated = goals.AnimatedTurn(foot);
        // Limits the goal to 60 degrees off the clip's own turn, so that a ball behind the foot
        // can't twist the ankle right round.
        var wanted = Geometry.TurnTowards(animated, Geometry.Facing(way), rotationLimitAngle);
        goals.Turn[(int)foot] = Geometry.TurnTowards(animated, wanted, rotationSpeed * Clock.FrameTime);
        goals.TurnWeight[(int)foot] = 1;
    }

    void HandsToBall(PoseGoals goals)
    {
        // With a weight of 0.8 and a ClipHold of 0.25, 0.6 is left for the reach; from a ClipHold
        // of 1 nothing is.
        float free = weight * (1 - MathF.Min(1, animator.ClipHold)); // a clip that holds the ball has its hands there
        if (free <= 0) return;
        if (rightHand != null) Reach(goals, PoseGoals.Limb.RightHand, rightHand, free);
        if (leftHand != null) Reach(goals, PoseGoals.Limb.LeftHand, leftHand, free);
    }
}
