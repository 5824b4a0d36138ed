/*
 * Turns input events into movement and orders for one footballer of gameTeam. The constructor
 * registers a handler per action; the buttons on the screen come in through Pass, Cross, Shoot and
 * Dribble. MoveInput stores a direction, and Update, called once a frame, picks the footballer,
 * keeps the last usable direction, steers him and places the arrow. Orders go through
 * ActivatePlayerBehaviour, which marks one of his behaviours as triggered and activates it.
 * Handlers and Update share m_ActivePlayer, which may be null; Clear removes the arrow at the end.
 */
using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>Turns one user's actions into orders for his side, and chooses which footballer they go to.</summary>
public sealed class TeamInputListener : InputListener, ITeamInputListener
{
    const float MOVE_DEADZONE = 0.3f; // of the stick: below it the footballer stops
    const float ValidDirection = 0.2f, StepAhead = 2;
    const float DribbleSeconds = 3;
    const float Margin = 50; // px that the arrow keeps from the screen's edges
    const float PointsDown = -90;

    static readonly Vector3 inputWorldOffset = new(0, 2, 0); // the arrow's tip above his feet

    public static TeamInputListener? Instance { get; private set; }

    readonly GameTeam gameTeam;
    readonly SceneObject? inputPointer, inputPointerFollower;
    readonly Plate? _name;
    PlayerBase? _named;
    /// <summary>
    /// direction is in world axes and falls to zero with the stick; m_lastValidDirection outlives
    /// that, so an order given after letting go still has an aim.
    /// </summary>
    Vector3 direction, m_lastValidDirection;
    Vector2 _stick; // as it is pushed

    /// <summary>Lets the stick steer him; off, he runs by his own behaviours.</summary>
    public bool isControlByButton;

    public TeamInputListener(int playerIndex, GameTeam gameTeam) : base("MatchEngine", playerIndex)
    {
        this.gameTeam = gameTeam;
        Instance = this;
        inputPointer = Content.Resource<Template>("ui/InputPointer")?.Copy();
        inputPointerFollower = inputPointer?.Children[0];
        _name = inputPointer?.Child("Name/Tag")?.Get<Plate>();
        RegisterAction("Move", MoveInput);
        RegisterAction("ChangePlayer", ChangePlayerInput);
        RegisterAction("Pass", PassInput);
        RegisterAction("ThroughtPass", ThroughtPass);
        RegisterAction("Tackle", TackleInput);
        RegisterAction("Shoot", ShootInput);
        RegisterAction("Cross", CrossInput);
        RegisterAction("ChangeTacticHigh", ChangeTacticHighInput);
        RegisterAction("ChangeTacticLow", ChangeTacticLowInput);
        Log.Debug("Team Input Listener Created.");
    }

    /// <summary>The footballer who gets the orders.</summary>
    public PlayerBase? m_ActivePlayer { get; private set; }
    public PlayerBase? ActivePlayer => m_ActivePlayer;

    public override void Clear()
    {
        base.Clear();
        inputPointer?.Remove();
        // A later listener may have taken Instance over, and that one must stay.
        if (Instance == this) Instance = null;
    }

    /// <summary>
    /// Exactly 1, so a release or a half-pressed trigger does not count.
    /// </summary>
    static bool IsPressed(ActionEvent context) => context.Value == 1;

    /// <summary>Neither in a pause nor while his clip carries him.</summary>
    bool IsDeaf => MatchPause.IsPaused || m_ActivePlayer is { } man && man.isAnimBlockMove();

    /// <summary>
    /// Null both without a footballer and while his physics are off; the handlers then give no
    /// order.
    /// </summary>
    PlayerBase? UsablePlayer => m_ActivePlayer is { PlayerController.IsPhysicsEnabled: true } man ? man : null;

    bool MoveInput(ActionEvent context)
    {
        // Stored before the deaf check, because Aim is read for set pieces even when he cannot
        // move.
        _stick = context.Direction;
        if (IsDeaf) return false;
        direction = Vector3.Zero;
        if (UsablePlayer == null) return true;
        // Only the view's yaw is used, so the direction stays level and up on the stick means away
        // from the camera: with yaw 90, a push of (0, 1) becomes world (1, 0, 0).
        float yaw = CameraSystem.Instance is { } view ? Geometry.ToEuler(view.Place.Rotation).Y : 0;
        direction = Vector3.Transform(new(context.Direction.X, 0, context.Direction.Y), Geometry.FromEuler(0, yaw, 0));
        return true;
    }

    /// <summary>He keeps the ball for three seconds: nothing makes him pass or shoot by himself.</summary>
    bool ChangePlayerInput(ActionEvent context)
    {
        if (IsDeaf) return false;
        if (!IsPressed(context)) return true;
        Log.Debug("[TeamInputListener] Change Player");
        if (m_ActivePlayer is not { } man) AssignPlayer();
        else if (!man.isDribble)
        {
            man.isDribble = true;
            MatchManager.Current.WaitForMoment(DribbleSeconds, () => { if (m_ActivePlayer is { } later) later.isDribble = false; });
        }
        return true;
    }

    bool PassInput(ActionEvent context)
    {
        if (IsDeaf) return false;
        if (IsPressed(context) && UsablePlayer != null) ActivatePlayerBehaviour<InputShortPassBehaviour>();
        return true;
    }

    bool ThroughtPass(ActionEvent context)
    {
        if (IsDeaf) return false;
        if (UsablePlayer is not { } man) return true;
        if (!man.IsHoldingBall) return false;
        ActivatePlayerBehaviour<InputThroughtPassBehaviour>();
        return true;
    }

    /// <summary>Shares its key with the cross: who has the ball leaves it to that.</summary>
    bool TackleInput(ActionEvent context)
    {
        if (IsDeaf) return false;
        if (UsablePlayer is not { } man) return true;
        // CrossInput has the opposite test, so for a usable man only one of the two takes a press
        // of the shared key.
        if (man.IsHoldingBall) return false;
        Log.Debug(context.IsPressed ? "[TackleInput] Tackle on" : "[TackleInput] Tackle off");
        if (context.IsPressed) ActivatePlayerBehaviour<InputTackleBehaviour>();
        else DectivatePlayerBehaviour<InputTackleBehaviour>();
        return true;
    }

    /// <summary>At a set piece the stick aims: up and left is the top left corner.</summary>
    public (int Column, int Row) Aim => (Step(_stick.X), Step(_stick.Y));

    /// <summary>
    /// More than half way counts as a step: a stick at (-0.7, 0.8) gives (-1, 1), the top left
    /// corner, and exactly 0.5 gives 0.
    /// </summary>
    static int Step(float push) => push > 0.5f ? 1 : push < -0.5f ? -1 : 0;

    bool ShootInput(ActionEvent context)
    {
        // The aimed shot comes before the deaf check, so a clip that blocks his movement does not
        // block it; a pause does.
        if (!MatchPause.IsPaused && IsPressed(context) && InputMobile.Instance is { } controls && controls.TakeAim(Aim)) return true;
        if (IsDeaf) return false;
        if (IsPressed(context)) Shoot();
        return true;
    }

    bool CrossInput(ActionEvent context)
    {
        if (IsDeaf) return false;
        if (UsablePlayer is not { } man) return true;
        if (!man.IsHoldingBall) return false;
        Log.Debug("CrossInput");
        if (!IsPressed(context)) return false;
        ActivatePlayerBehaviour<InputCrossBehaviour>();
        return true;
    }

    bool ChangeTacticHighInput(ActionEvent context)
    {
        // IsDeaf is not asked, so tactics can change during a pause too.
        UpdateTactic(increase: true);
        return true;
    }

    bool ChangeTacticLowInput(ActionEvent context)
    {
        UpdateTactic(increase: false);
        return true;
    }

    static void UpdateTactic(bool increase)
    {
        if (MatchManager.Current.UserTeam is not { } mine) return;
        const int count = (int)TacticPresetTypes.ParameterCount;
        // count is added so that stepping down from 0 does not go negative: with 5 presets, (0 - 1
        // + 5) % 5 = 4, and up from 4 gives 0.
        var preset = (TacticPresetTypes)(((int)mine.Team.TacticPresetType + (increase ? 1 : -1) + count) % count);
        mine.Team.TacticPresetType = preset;
        EventManager.Trigger(new TeamChangedTactic(mine, preset));
        Neighbours.InputMobile?.UpdateTacticUI();
    }

    public void Shoot()
    {
        if (UsablePlayer != null) ActivatePlayerBehaviour<InputShootBehaviour>();
    }

    // The buttons on the screen do what the keys do.
    public void Pass()
    {
        if (!IsDeaf && UsablePlayer != null) ActivatePlayerBehaviour<InputShortPassBehaviour>();
    }

    public void Cross()
    {
        if (!IsDeaf && UsablePlayer is { IsHoldingBall: true }) ActivatePlayerBehaviour<InputCrossBehaviour>();
    }

    /// <summary>
    /// A made-up press without an action; ChangePlayerInput reads nothing from it but the value.
    /// </summary>
    public void Dribble() => ChangePlayerInput(new(null!, Vector2.UnitX, true));

    /// <summary>An order under way is never replaced.</summary>
    public void ActivatePlayerBehaviour<T>() where T : BaseBehaviour, IInputBehaviour
    {
        // A man with no active behaviour passes too, as null is not an IInputBehaviour. If he has
        // no behaviour of type T, nothing happens.
        if (m_ActivePlayer is not { ActiveBehaviour: not IInputBehaviour } man || FirstOf<T>(man) is not { } behaviour) return;
        // EndChoice stands last because it acts: it is to run only when play is frozen and he has
        // the ball.
        if (Clock.Scale == 0 && man.IsHoldingBall && !EndChoice(behaviour)) return;
        behaviour.IsTriggered = true;
        Log.Debug("[TeamInputListener]" + typeof(T).Name);
        man.ActivateBehaviour(typeof(T).Name);
    }

    /// <summary>While play is frozen for the user's choice, his order is that choice. A pass that nobody can take leaves it open.</summary>
    static bool EndChoice(BaseBehaviour order)
    {
        if (order is AbstractInputPassBehaviour pass && !pass.HasReceiver())
        {
            InputMobile.Instance?.ShowNobodyFree();
            return false;
        }
        Neighbours.InputMobile?.ActionPass();
        return true;
    }

    public void DectivatePlayerBehaviour<T>() where T : BaseBehaviour, IInputBehaviour
    {
        if (m_ActivePlayer is not { } man || FirstOf<T>(man) is not { } behaviour) return;
        behaviour.IsTriggered = false;
        man.ResetBehaviours();
    }

    static T? FirstOf<T>(PlayerBase man) where T : BaseBehaviour
    {
        foreach (var behaviour in man.Behaviours)
            if (behaviour is T found) return found;
        return null;
    }

    /// <summary>The ball's holder, else the one who tackles, else whoever chases the ball from nearest. Never a keeper.</summary>
    public void AssignPlayer()
    {
        var holder = Ball.Current.HolderPlayer;
        if (holder != null && holder == m_ActivePlayer) return;
        // An outfield holder of this side comes first. If the other side has the ball, it is a
        // tackler, or the present man when nobody tackles. With a loose ball, or this side's
        // keeper on it, it is the nearest chaser, which is null when no candidate is left.
        if (holder is { IsGK: false } && holder.GameTeam == gameTeam) m_ActivePlayer = holder;
        else if (holder != null && holder.GameTeam != gameTeam) m_ActivePlayer = CalmestTackler() ?? m_ActivePlayer;
        else m_ActivePlayer = NearestChaser();
    }

    /// <summary>
    /// The present man is left out, so a new choice goes to somebody else.
    /// </summary>
    bool IsCandidate(PlayerBase man) => !man.IsGK && man != m_ActivePlayer;

    PlayerBase? CalmestTackler()
    {
        PlayerBase? best = null;
        var least = MovementType.BestHeCanDo;
        foreach (var man in gameTeam.GamePlayers)
        {
            // The first tackler is taken whatever his pace, since one at BestHeCanDo would fail
            // against the starting value of least. After him only a lower pace wins, and a tie
            // keeps the earlier man.
            if (!IsCandidate(man) || man.ActiveBehaviour is not TryToTackleBehaviour tackle || best != null && tackle.MovementType >= least) continue;
            (best, least) = (man, tackle.MovementType);
        }
        return best;
    }

    PlayerBase? NearestChaser()
    {
        // Three ranks, each with its nearest man, filled in one pass. Rank goes before distance: a
        // sure chaser at 20 is chosen over a chaser at 5 and anybody at 2.
        PlayerBase? sure = null, chaser = null, anybody = null;
        float sureDistance = 0, chaserDistance = 0, anyDistance = 0;
        foreach (var man in gameTeam.GamePlayers)
        {
            if (!IsCandidate(man)) continue;
            if (man.ActiveBehaviour is BallChasingWithoutCondition chase) Prefer(ref sure, ref sureDistance, man, chase.ChasingDistance);
            float distance = BallChasingBehaviour.BallChasingDistance(man);
            if (man.ActiveBehaviour is BallChasingBehaviour) Prefer(ref chaser, ref chaserDistance, man, distance);
            Prefer(ref anybody, ref anyDistance, man, distance);
        }
        return sure ?? chaser ?? anybody;

        static void Prefer(ref PlayerBase? best, ref float least, PlayerBase man, float distance)
        {
            if (best == null || distance < least) (best, least) = (man, distance);
        }
    }

    /// <summary>Each frame, before his side thinks.</summary>
    public void Update(float deltaTime)
    {
        if (m_ActivePlayer == null) AssignPlayer();
        // Runs each frame, so control follows a pass to a team mate without a key; a keeper is
        // left out.
        if (Ball.Current.HolderPlayer is { IsGK: false } holder && holder.GameTeam == gameTeam) m_ActivePlayer = holder;
        if (m_ActivePlayer is not { } man) return;

        if (direction.Length() > ValidDirection) m_lastValidDirection = direction;
        // Until the stick has been pushed far enough he aims the way he faces.
        if (m_lastValidDirection.Length() < ValidDirection) m_lastValidDirection = Vector3.Transform(Vector3.UnitZ, man.Rotation);
        if (isControlByButton) Steer(man, deltaTime);
        ShowArrow(man);
    }

    void Steer(PlayerBase man, float deltaTime)
    {
        // Input behaviours that are not active get the direction as well, so an order has its aim
        // as soon as it begins.
        foreach (var behaviour in man.Behaviours)
            if (behaviour is IInputBehaviour input) input.InputDirection = m_lastValidDirection;
        if (man.PlayerController.IsPhysicsEnabled && (MatchManager.Current.MatchFlags & MatchStatus.Playing) == 0 && man.IsHoldingBall) man.LookTo(deltaTime, direction, Vector3.Zero);
        // While an order is active the stick aims it and no longer moves him.
        if (man.ActiveBehaviour is IInputBehaviour) return;

        float pushed = direction.Length();
        // A push of 0.4 is Relax, 0.6 Normal and 0.75 already BestHeCanDo; below 0.3 he stops and
        // the pace is unused.
        var pace = pushed < 0.5f ? MovementType.Relax : pushed < 0.75f ? MovementType.Normal : MovementType.BestHeCanDo;
        if (pushed < MOVE_DEADZONE) man.Stop(deltaTime);
        else man.MoveTo(deltaTime, man.Position + Geometry.Direction(direction) * StepAhead, true, pace);
    }

    /// <summary>A skill move is seen from behind him.</summary>
    internal static bool IsCloseUp => StadiumManager.Instance?.CamfollowPlayer is { IsOnInTree: true };

    void ShowArrow(PlayerBase man)
    {
        if (inputPointerFollower is not { } arrow || !arrow.IsPresent()) return;
        // Here the flags must equal Playing, with no other flag set, whereas Steer asks only for
        // that one bit.
        bool isShown = MatchManager.Current.MatchFlags == MatchStatus.Playing && Camera.Main != null && !IsCloseUp;
        if (arrow.IsOn != isShown) arrow.IsOn = isShown;
        var (position, angle) = isShown ? GetArrowIndicatorPositionAndAngle(Camera.Main!.ToScreen(man.Position + inputWorldOffset)) : default;
        // Called even when the arrow is hidden, so that the name tag goes too.
        if (_name != null) ShowName(man, position, isShown && angle == PointsDown);
        if (!isShown) return;
        arrow.Place.Position = new(position, 0);
        arrow.Place.Angles = new(0, 0, angle);
    }

    void ShowName(PlayerBase man, Vector2 position, bool isShown)
    {
        var tag = _name!.Object.Parent!;
        if (tag.IsOn != isShown) tag.IsOn = isShown;
        if (!isShown) return;
        tag.Place.Position = new(position, 0);
        man.PlayerController.UI?.ShowName(false); // one name is enough
        if (man == _named) return;
        _named = man;
        _name.Text = man.MatchPlayer.Player.Name;
        _name.Rect.Width = _name.Preferred(Axis.X);
    }

    /// <summary>Above him; when he is out of the picture, at its edge on the line from the ball to him. 0 degrees points right.</summary>
    static (Vector2 Position, float Angle) GetArrowIndicatorPositionAndAngle(Vector3 point)
    {
        Vector2 at = new(point.X, point.Y), size = Screen.Size;
        if (IsInside(at, size)) return (at, PointsDown);

        var ball = Camera.Main!.ToScreen(Ball.Current.Place.Position);
        Vector2 from = new(ball.X, ball.Y), way = Geometry.Direction(at - from);
        float angle = float.RadiansToDegrees(MathF.Atan2(way.Y, way.X));
        // The line needs a start inside the margins and a direction; otherwise the ball's own
        // point is returned.
        if (!IsInside(from, size) || way == Vector2.Zero) return (from, angle);
        // Distances along the line to the side margin and to the top or bottom one; the smaller is
        // met first, and MaxValue stands for an edge the line never meets. On a 1920 by 1080
        // screen, with the ball at (960, 540) and him straight to the right, toSide is 1870 - 960
        // = 910 and the arrow sits at (1870, 540) with angle 0.
        float toSide = way.X == 0 ? float.MaxValue : ((way.X > 0 ? size.X - Margin : Margin) - from.X) / way.X;
        float toTop = way.Y == 0 ? float.MaxValue : ((way.Y > 0 ? size.Y - Margin : Margin) - from.Y) / way.Y;
        return (from + way * MathF.Min(toSide, toTop), angle);
    }

    static bool IsInside(Vector2 point, Vector2 screen) => point.X >= Margin && point.X <= screen.X - Margin && point.Y >= Margin && point.Y <= screen.Y - Margin;
}
