/*
 * Joins one man's logic, BasePlayer, to the scene. Wired collects the components, then SetPlayer
 * must name the man before Started registers his behaviours and before movement or Up runs, since
 * these read BasePlayer. Up handles the ball: it carries the one he holds, or tries to take a free
 * one from the air. Clip events and contacts arrive here and are passed on to BasePlayer, the ball
 * or CollisionEnterEvent, while the movement methods place the body through SetPosition.
 */
using System.Numerics;
using Touchline.Roles;
using Turf;

namespace Touchline;

/// <summary>The body of a footballer or referee: it turns move orders into running, and carries colliders, clips, looks and name.</summary>
public sealed partial class CodeBasedController : Component, IPlayerController
{
    /// <summary>
    /// Also the distance at which MoveTo counts as arrived, so a wider capsule makes him stop
    /// earlier.
    /// </summary>
    const float CapsuleRadius = 0.4f;
    const float TakeBallReach = 4, TakeBallPause = 5; // m, s

    public bool debugger;
    public SkinnedRenderer? BodyMesh;
    public SceneObject? ParentGlow;
    public PlayerAnimator playerAnimator = null!;
    public PlayerGraphic playerGraphic = null!;
    public Players.PlayerUI playerUI = null!;

    RigidBody _body = null!;
    CapsuleCollider _capsule = null!;
    SceneObject? glowObj, shadow;
    bool m_IsPhysicsEnabled;

    public BoxCollider[] bodysCollider { get; private set; } = [];
    public PlayerBase BasePlayer { get; private set; } = null!;
    public Action<Contact>? CollisionEnterEvent { get; set; }
    public eSkillPlayer skillAction { get; set; }
    public Vector3[] pointsFollow { get; set; } = [];
    public PlayerBallPoint playerBallPoint { get; set; } = null!;
    public bool followHitCollision { get; set; }
    public bool isActionBallAir { get; set; }

    public SceneObject EngineObject => Object;
    public CapsuleCollider EngineCollider => _capsule;
    public RigidBody GetRigidbody => _body;
    public PlayerAnimator Animator => playerAnimator;
    public Players.PlayerUI UI => playerUI;
    public Vector3 Position => Place.Position;
    public Quaternion Rotation => Place.Rotation;
    public Vector3 Forward => Place.Forward;
    public bool IsDebuggerEnabled => debugger;
    public float Height => _capsule.Height;

    public bool IsPhysicsEnabled
    {
        get => m_IsPhysicsEnabled;
        set
        {
            m_IsPhysicsEnabled = value;
            EnablePhysicStillLogicGame(value);
        }
    }

    protected override void Wired()
    {
        _body = Get<RigidBody>() ?? throw new InvalidDataException($"{Object}: the body template has no rigid body");
        _capsule = Object.FirstBelow<CapsuleCollider>(alsoHidden: true) ?? throw new InvalidDataException($"{Object}: the body template has no capsule");
        playerBallPoint = Object.FirstBelow<PlayerBallPoint>(alsoHidden: true)!;
        bodysCollider = [.. Object.Below<BoxCollider>(alsoHidden: true)];
        // Collisions may push him over the grass but neither lift nor turn him; height and facing
        // are left to the code.
        _body.Locked = Locks.MoveY | Locks.Turn;
        _body.Damping = 1;
    }

    /// <summary>Dresses and measures the body for its man.</summary>
    public void SetPlayer(int number, PlayerBase playerBase, Material? kitMaterial)
    {
        BasePlayer = playerBase;
        var man = playerBase.MatchPlayer;
        var entry = man.Player;
        Object.Name = entry.Name;
        Object.Layer = Layers.Number(Tags.PLAYER_LAYER);
        _body.Mass = man.GetStrength;
        // Starts out of the physics, in line with m_IsPhysicsEnabled being false, until
        // IsPhysicsEnabled is set.
        _body.IsKinematic = true;
        _capsule.Radius = CapsuleRadius;
        // Height 180 and jump 50 give 1.44 + 0.2 = 1.64, so a good jumper reaches higher balls
        // with the same body. The centre at half of that puts the capsule's foot at the body's
        // origin.
        _capsule.Height = entry.height / 125f + man.ActualJump * 0.4f / 100;
        _capsule.Centre = new(0, _capsule.Height / 2, 0);
        if (MatchManager.Current.IsPresent()) _capsule.Material = MatchManager.Current.PlayerColliderMaterial;

        playerGraphic.SetPlayer(number, kitMaterial, entry);
        // Weight sets breadth and depth, height only the upright axis: 75 and 180 give about 1.03
        // and 1.04.
        Place.LocalScale = new(entry.weight * 0.01375f, entry.height * 0.0058f, entry.weight * 0.01375f);
        playerAnimator.SetFloat(PlayerAnimatorVariable.Agility, man.ActualAgility / 100f);
        TakeShadow();
    }

    /// <summary>A decal on the grass, where the stadium has them.</summary>
    void TakeShadow()
    {
        // Taken once and kept, so dressing the body again doesn't use up another; without a window
        // there is nothing to draw it on.
        if (shadow != null || !Screen.HasWindow || !ShadowRenderer.Current.IsPresent()) return;
        shadow = ShadowRenderer.Current.Get();
        if (shadow == null) return;
        shadow.IsOn = true;
        shadow.Name = Object.Name;
    }

    protected override void Started()
    {
        if (BasePlayer == null) return; // a figure without a match, such as one in a menu
        // Maps agility 0 to 100 onto 0.5 to 1, so 80 gives 0.9, in place of the 0.8 that SetPlayer
        // wrote.
        playerAnimator.SetFloat(PlayerAnimatorVariable.Agility, BasePlayer.MatchPlayer.ActualAgility / 200f + 0.5f);
        playerUI.SetName(BasePlayer.MatchPlayer.Player.Name);
        BasePlayer.RegisterBehaviours();
    }

    protected override void LateInFrame() => UpdateShahow();

    protected override void Destroyed()
    {
        // Only switched off, not removed, as it came from ShadowRenderer.
        if (shadow.IsPresent()) shadow.IsOn = false;
    }

    protected override void Touched(Contact contact)
    {
        // Contacts between parts of his own body are dropped.
        if (contact.OtherRoot != Object) CollisionEnterEvent?.Invoke(contact);
    }

    /// <summary>
    /// Switches body and colliders but not m_IsPhysicsEnabled. Called directly, it leaves that flag
    /// as it was, and TakeBallFromAir goes by the flag.
    /// </summary>
    public void EnablePhysicStillLogicGame(bool isEnable)
    {
        _body.IsKinematic = !isEnable;
        _capsule.IsEnabled = isEnable;
        SetBoxColliderEnabled(isEnable);
    }

    public void SetBoxColliderEnabled(bool isEnable)
    {
        foreach (var box in bodysCollider) box.IsEnabled = isEnable;
    }

    public void SetInstantPosition(Vector3 position) => Place.Position = position.Flat();
    public void SetInstantRotation(Quaternion rotation) => Place.Rotation = rotation;
    void SetPosition(Vector3 position) => Place.Position = position.Flat();

    public void SetHeadLook(float dT, Vector3 target, float weight) => playerAnimator.SetLook(dT, target, weight);

    public bool HitBall(Vector3 targetVelocity, PlayerAnimatorVariable animatorVariable, out PlayerAnimatorVariable result, float ballHoldTime, Vector3 targetPos, bool disableVolley) =>
        playerAnimator.PlayBallHitAnimation(targetVelocity, animatorVariable, out result, ballHoldTime, targetPos, disableVolley);

    public bool IsAnimationABlocker(IReadOnlyList<string> clips) => playerAnimator.IsCurrentClipBlocker(clips);

    public void BallHitEventCB(bool IrnogecheckHoder) => BasePlayer.BallHitEvent(IrnogecheckHoder);
    public void TakeBallHitEvent(BallHitAnimationEvent hitType) => BasePlayer.TakeBallHitEvent(hitType);

    /// <summary>"Back180_2" moves the ball to that point of the turn; "skill1_shoot" acts on it.</summary>
    public void BallUpdateEventCB(string data)
    {
        // "Back180_2" splits into a name and index 2, and the whole text looks up the point. A
        // second word that is no number goes to the ball as an action. Text without an underscore,
        // index 9999 and a point that isn't found do nothing.
        string[] words = data.Split('_');
        if (words.Length < 2) return;
        if (!int.TryParse(words[1], out int index)) Ball.Current.BallEventAnimation(words, BasePlayer);
        else if (index != 9999 && playerBallPoint.GetPositionUpdate(data) is { } point) Ball.Current.SetBallPosition(point.Place.Position, index);
    }

    public void SetOffside(bool value) => playerUI.ShowOffside(value);
    public void SetUI(bool value) => playerUI.SetBool(Players.PlayerUI.UIAnimatorVariable.ShowName, value);
    public void SetAsLineReferee() => playerGraphic.SetRefereeFlag(true);

    public void UpdateShahow()
    {
        if (shadow != null) shadow.Place.Position = Position.Flat();
    }

    public void ShowShadow(bool isShow)
    {
        if (shadow != null) shadow.IsOn = isShow;
    }

    /// <summary>A glowing shell about the body, on the same bones.</summary>
    public SceneObject ApplyGlowEffect(Material? glowMat, float duration)
    {
        // A new glow replaces the running one, so two shells never overlap. Without a BodyMesh the
        // object stays empty but is still returned and removed in time.
        glowObj?.Remove();
        glowObj = new SceneObject("SkillGlow", ParentGlow ?? Object);
        if (BodyMesh != null)
        {
            var shape = BodyMesh.Place;
            glowObj.Place.LocalPosition = shape.LocalPosition;
            glowObj.Place.LocalRotation = shape.LocalRotation;
            glowObj.Place.LocalScale = shape.LocalScale * 1.4f;
            // Sharing the bones makes the shell take each pose of the body without an animator of
            // its own.
            var shell = glowObj.Add<SkinnedRenderer>();
            (shell.Mesh, shell.Bones, shell.Root) = (BodyMesh.Mesh, BodyMesh.Bones, BodyMesh.Root);
            if (glowMat != null) shell.SetMaterials(glowMat);
        }
        glowObj.RemoveAfter(duration);
        return glowObj;
    }

    /// <summary>Each frame: a held ball to its point of the body, a ball in the air to foot, chest or head.</summary>
    public void Up(float dT, MatchStatus matchStatus, Ball ball)
    {
        if (ball.HolderPlayer == BasePlayer)
        {
            // Compares the whole value, not one flag: if another flag is set beside Playing, only
            // a man taking a throw-in still carries the ball.
            if (matchStatus == MatchStatus.Playing || BasePlayer.IsThrowHolder) CarryBall(dT, ball);
        }
        else if (ball.HolderPlayer == null && !isActionBallAir) TakeBallFromAir(ball);
    }

    void CarryBall(float dT, Ball ball)
    {
        var situation = HoldingSituation();
        // The number of the situation is handed on so that the ball's copy can tell which point of
        // the body is in use.
        if (Neighbours.GameplayServer != null && Neighbours.BallShow is { } copy) copy.NetworkIndexPointBallChange = (int)situation;
        ball.HolderBehave(playerBallPoint.GetPosition(situation), playerBallPoint.GetRotation(situation), dT, 1);
    }

    PlayerBallPoint.Situation HoldingSituation()
    {
        // The goal-kick exception belongs to isCatchingGK alone, as && binds tighter than ||; a
        // keeper in a jump or a low save has the ball in his hands in either case.
        if (BasePlayer is GK keeper && (keeper.Shield.IsOnJump || keeper.IsAnim(PlayerAnimatorVariable.GKBallSave_Low) || keeper.isCatchingGK() && !keeper.IsGoalKickHolder))
            return PlayerBallPoint.Situation.GK;
        if (BasePlayer.IsThrowHolder) return PlayerBallPoint.Situation.ThrowIn;
        return BasePlayer.IsGKUntouchable && !BasePlayer.IsGoalKickHolder ? PlayerBallPoint.Situation.GK : PlayerBallPoint.Situation.Normal;
    }

    void TakeBallFromAir(Ball ball)
    {
        if (BasePlayer.IsGK || BasePlayer.IsThrowHolder || !m_IsPhysicsEnabled || BasePlayer.LogicDisable) return;
        var towardsMe = (Position - ball.Place.Position).Flat();
        // The dot product is positive only if the ball comes nearer: with him 3 m along X and the
        // ball at 5 m/s along X it is 15, and for a ball at rest it is 0. Reach is measured flat,
        // so a high ball counts too.
        if (towardsMe.LengthSquared() >= TakeBallReach * TakeBallReach || Vector3.Dot(ball.Velocity, towardsMe) <= 0 || BasePlayer.isAnimBlockMove()) return;
        // Zero means that no clip began; the pause then doesn't start either, and he can try again
        // next frame.
        if (playerAnimator.playTakeBall(BasePlayer.ballHoldTime) == 0) return;

        // Keeps Up from starting another take for 5 seconds, whether or not he gets the ball.
        isActionBallAir = true;
        Later.Call(TakeBallPause, () => isActionBallAir = false, this);
    }
}
