/*
 * Builds one side from a MatchTeam and runs it frame by frame. SetTeam chooses the manager,
 * dresses the team and creates its footballers; Behave then updates input, manager, timers and
 * shared figures before letting each footballer act. Once a second it also sorts GamePlayers by
 * distance to the ball, which the name labels rely on, and renews the markings. Input listeners
 * sit in four slots and decide which footballers count as steered by a user.
 */
using System.Numerics;
using Turf;
using Touchline.Roles;

namespace Touchline;

/// <summary>One side of the match: its footballers, its coach and what they do each frame.</summary>
public sealed partial class GameTeam : Component
{
    const float NAME_TIMER_DELAYER = 1; // s between two updates of labels and markings
    const float SkillMovePause = 30; // s of real time
    const float HeadAnimatorRange = 5; // m from the ball

    public ushort TeamId; // 0 home, 1 away

    /// <summary>Sorted once a second, nearest to the ball first: an index is no formation slot.</summary>
    public PlayerBase[] GamePlayers = [];

    public IManager? tacticManager;
    public MatchTeam Team { get; set; } = null!;
    /// <summary>
    /// An empty slot is null, so readers have to check for it.
    /// </summary>
    public readonly ITeamInputListener?[] inputListeners = new ITeamInputListener?[4]; // by local input player
    public Material? mainKit, gkKit;
    public int TacticSel; // index into each footballer's TacticDatas
    public PlayerBase? Passer, Reciever; // of the last pass, until somebody holds the ball
    public float timeSkill; // real time of the last skill move, 0: available
    public GoalNet goalNet { get; set; } = null!; // our own

    /// <summary>
    /// Match time after which the next sort, labels and markings are due; Clear sets it to 0, so
    /// they come at once in a new side's first frame with a time above 0.
    /// </summary>
    float m_nextName;

    public float TeamDensity { get; private set; } // x around which the side stands

    /// <summary>How far the ball is from our goal, as a share of the pitch length.</summary>
    public float BallProgress { get; private set; }

    /// <summary>
    /// Paired with Disabled, so that a side that is switched off no longer hears the event.
    /// </summary>
    protected override void Enabled() => EventManager.Subscribe<PlayerControlBallEvent>(OnBallControlled);
    protected override void Disabled() => EventManager.UnSubscribe<PlayerControlBallEvent>(OnBallControlled);

    /// <summary>
    /// The order matters: WearKit reads Team, and CreateBasePlayer hands the finished materials to
    /// the footballers. Clear disposes of the previous ones before the array is replaced.
    /// </summary>
    public void SetTeam(MatchTeam team)
    {
        Team = team;
        var match = MatchManager.Current;
        tacticManager = match.UserTeam == this
            ? new UserManager()
            : new AIManagerHandler(this == match.GameTeam1, this, this == match.GameTeam1 ? match.GameTeam2 : match.GameTeam1);
        Clear();
        WearKit(team.Kit ? team.Team.AwayKit : team.Team.HomeKit);

        var players = new List<PlayerBase>(11);
        // Only the first eleven play. One whose position has no class is logged and left out, so
        // the side may be shorter than eleven.
        foreach (var matchPlayer in team.Players.Take(11))
        {
            if (CreateBasePlayer(matchPlayer) is { } player) players.Add(player);
            else Log.Error($"Position {matchPlayer.Position} is not implemented.");
        }
        GamePlayers = [.. players];
    }

    /// <summary>White where a team has no kits.</summary>
    public Color ShirtColor => (Team.Kit ? Team.Team.AwayKit : Team.Team.HomeKit)?.Color1 ?? Color.White;

    /// <summary>In a match the second colour of an outfield kit comes first.</summary>
    void WearKit(KitEntry? kit)
    {
        // Without a kit or materials, mainKit and gkKit stay as they were.
        if (kit == null || InGameKitMaterial.Current is not { } materials) return;
        mainKit = materials.GetMaterial(kit.KitMaterial, kit.Color2, kit.Color1);
        // The keeper's colours go in their own order, unlike the outfield pair above.
        gkKit = materials.GetMaterial(kit.GKKitMaterial, kit.GKColor1, kit.GKColor2);
        foreach (var worn in new[] { mainKit, gkKit }) worn.Set(InGameKitMaterial.CREST_TEXTURE, Team.Team.TeamLogo?.TeamLogoMaterial);
    }

    /// <summary>
    /// Matches single positions only. A family of several bits, or ParametersCount, falls through
    /// to null, which SetTeam reports.
    /// </summary>
    PlayerBase? CreateBasePlayer(MatchPlayer player) => player.Position switch
    {
        Positions.GK => new GK(this, player, gkKit),
        Positions.RB => new RB(this, player, mainKit),
        Positions.LB => new LB(this, player, mainKit),
        Positions.CB => new CB(this, player, mainKit),
        Positions.CB_R => new CB_R(this, player, mainKit),
        Positions.CB_L => new CB_L(this, player, mainKit),
        Positions.DMF => new DMF(this, player, mainKit),
        Positions.DMF_R => new DMF_R(this, player, mainKit),
        Positions.DMF_L => new DMF_L(this, player, mainKit),
        Positions.CM => new CMF(this, player, mainKit),
        Positions.CM_L => new CMF_L(this, player, mainKit),
        Positions.CM_R => new CMF_R(this, player, mainKit),
        Positions.RMF => new RMF(this, player, mainKit),
        Positions.LMF => new LMF(this, player, mainKit),
        Positions.AMF => new AMF(this, player, mainKit),
        Positions.AMF_R => new AMF_R(this, player, mainKit),
        Positions.AMF_L => new AMF_L(this, player, mainKit),
        Positions.LW => new LW(this, player, mainKit),
        Positions.RW => new RW(this, player, mainKit),
        Positions.ST => new ST(this, player, mainKit),
        Positions.ST_L => new ST_L(this, player, mainKit),
        Positions.ST_R => new ST_R(this, player, mainKit),
        _ => null
    };

    /// <summary>
    /// Resets what belongs to the old line-up; the input listeners and the manager are not touched.
    /// </summary>
    public void Clear()
    {
        foreach (var player in GamePlayers) player.Dispose();
        GamePlayers = [];
        Passer = Reciever = null;
        m_nextName = 0;
        timeSkill = 0;
    }

    /// <summary>
    /// Searched for each time, because the sort by distance moves him around in the array. Null
    /// when the side has no keeper.
    /// </summary>
    public PlayerBase? Goalkeeper
    {
        get
        {
            foreach (var player in GamePlayers)
                if (player.IsGK) return player;
            return null;
        }
    }

    /// <summary>In a straight line; the earlier one of equals.</summary>
    public PlayerBase? NearestTo(Vector3 point, PlayerBase? except = null)
    {
        // Stays null when the side is empty or holds only the excepted player.
        PlayerBase? nearest = null;
        float best = float.MaxValue;
        foreach (var player in GamePlayers)
        {
            // Squared distances order the men just as real ones would, without a root.
            float distance = Vector3.DistanceSquared(player.Position, point);
            if (player != except && distance < best) (nearest, best) = (player, distance);
        }
        return nearest;
    }

    public void AddInputListener(int playerIndex)
    {
        if (!IsInputPlayer(playerIndex, nameof(AddInputListener))) return;
        // The old listener gets its Clear before its slot is taken over. If no factory is set, the
        // slot stays empty.
        RemoveInputListener(playerIndex);
        inputListeners[playerIndex] = Neighbours.NewTeamInputListener?.Invoke(playerIndex, this);
    }

    public void RemoveInputListener(int playerIndex)
    {
        if (!IsInputPlayer(playerIndex, nameof(RemoveInputListener))) return;
        inputListeners[playerIndex]?.Clear();
        inputListeners[playerIndex] = null;
    }

    public void ClearAllInputListeners()
    {
        for (int i = 0; i < inputListeners.Length; i++) RemoveInputListener(i);
    }

    bool IsInputPlayer(int index, string operation)
    {
        // The cast covers both ends with one comparison: -1 becomes 4294967295 and fails, while 0
        // to 3 pass.
        if ((uint)index < (uint)inputListeners.Length) return true;
        Log.Error($"[GameTeam] {operation} failed. Player Index cannot be bigger than {inputListeners.Length}, but given is {index}");
        return false;
    }

    public bool IsPlayerInputControlled(PlayerBase player)
    {
        foreach (var listener in inputListeners)
            if (listener?.m_ActivePlayer == player) return true;
        return false;
    }

    /// <summary>One frame of the whole side.</summary>
    public void Behave(float time, float deltaTime, int fieldEndX, int fieldEndY, MatchStatus matchStatus, TeamBehaviour teamBehaviour, float density, float offsideLine, float ourOffsideLine, Ball ball, GoalNet goalNet, GoalNet targetGoalNet, PlayerBase[] opponents)
    {
        // Comes first, so the checks for user control further down see this frame's choice of
        // player.
        foreach (var listener in inputListeners) listener?.Update(deltaTime);
        this.goalNet = goalNet;
        TeamDensity = density;
        // A move at real time 100 blocks until 130; then 0 marks it as available again.
        if (timeSkill != 0 && Clock.RealTime - timeSkill >= SkillMovePause) timeSkill = 0;
        tacticManager?.Run();

        var ballPosition = ball.Place.Position;
        // Our goal at x = 0, the ball at x = 75 and a length of 100 give 0.75. Set before
        // UpdateMarkings, which passes it on.
        BallProgress = MathF.Abs(goalNet.Position.X - ballPosition.X) / fieldEndX;

        foreach (var player in GamePlayers) RunTimers(player, ballPosition);
        if (m_nextName < time)
        {
            m_nextName = time + NAME_TIMER_DELAYER;
            // Has to run before ShowNames, which takes the first two of the array for the nearest.
            SortByDistance(ballPosition);
            ShowNames(matchStatus);
            UpdateMarkings(opponents);
        }

        if (ball.HolderPlayer is { } holder)
        {
            // A holder from either side ends the pass, but only our own gets the check below.
            Passer = Reciever = null;
            if (holder.GameTeam == this) holder.CheckVaCham(opponents);
        }

        // The order may change under way when a footballer's act leads to another sort.
        var players = GamePlayers;
        foreach (var player in players)
        {
            bool isUsers = IsPlayerInputControlled(player);
            player.SetBehaviours(isUsers, time, deltaTime, fieldEndX, fieldEndY, matchStatus, teamBehaviour, offsideLine, ourOffsideLine, ball, goalNet, targetGoalNet, players, opponents);
            player.CheckResetActionHit();
            // This and the physics switch stand before the animation check, so they run even for a
            // footballer whose animation blocks the rest of his turn.
            if (player is GK { Shield: { IsOnJump: true } shield }) shield.Behave(shield._isAlreadyActive);
            SwitchPhysicsForSkill3(player);
            if (player.isAnimBlockMove()) continue;

            if (!player.LogicDisable)
                player.Behave(isUsers, time, deltaTime, fieldEndX, fieldEndY, matchStatus, teamBehaviour, offsideLine, ball, goalNet, targetGoalNet, players, opponents);
            // Asked a second time because his Behave may have changed it.
            if (!player.LogicDisable) Act(player, time, deltaTime, matchStatus, teamBehaviour);
        }
    }

    /// <summary>
    /// The order of cases sets the priority. A freeze stops everybody, even the holder; otherwise
    /// the holder acts without asking CanIMove. In a shoot-out, outfield men without the ball are
    /// neither run nor stopped, while a keeper still goes by CanIMove.
    /// </summary>
    static void Act(PlayerBase player, float time, float deltaTime, MatchStatus matchStatus, TeamBehaviour teamBehaviour)
    {
        if (matchStatus == MatchStatus.Freeze) player.Stop(deltaTime);
        else if (player.IsHoldingBall) player.ProcessBehaviours(time);
        else if (!player.IsGK && MatchManager.Current.isPenaltyMode) return; // he watches the shoot-out
        else if (MatchManager.CanIMove(teamBehaviour)) player.ProcessBehaviours(time);
        else player.Stop(deltaTime);
    }

    static void RunTimers(PlayerBase player, Vector3 ballPosition)
    {
        player.UpdateCountdown(Clock.RealFrameTime);

        var animator = player.PlayerController.Animator;
        if (!player.IsGK && animator.HeadAnimator is { } head)
        {
            // Strictly nearer than the range: a man 3 m along and 4 m across from the ball is at
            // 25, which is not below 25, so his head animator goes off.
            bool isNear = Vector3.DistanceSquared(player.Position, ballPosition) < HeadAnimatorRange * HeadAnimatorRange;
            if (isNear && !head.IsEnabled) animator.WakeHead();
            else if (!isNear) head.IsEnabled = false;
        }
        // Zero means that nothing is pending. Both must hold: the time is past and the animation
        // is done, so a long animation delays the release.
        if (animator.timeDelayCheckAnimDone > 0 && Clock.RealTime > animator.timeDelayCheckAnimDone && player.IsCurrAnimDone())
        {
            // Cleared before the release, so that one request leads to one release even when the
            // extra delay postpones it.
            animator.timeDelayCheckAnimDone = 0;
            if (animator.ExtraTimeDelayCheck > 0) MatchManager.Current.WaitForMoment(animator.ExtraTimeDelayCheck, player.ReleaseAfterAnimation);
            else player.ReleaseAfterAnimation();
        }
        if (player.timeCheckFollow > 0 && Clock.RealTime > player.timeCheckFollow)
        {
            player.timeCheckFollow = 0;
            player.isFollowing = false;
        }
    }

    /// <summary>Nobody can run into him while he plays that skill.</summary>
    static void SwitchPhysicsForSkill3(PlayerBase player)
    {
        bool plays = player.IsAnim(PlayerAnimatorVariable.Skill3);
        // checkPhysic remembers the last state, so physics is switched only when the skill starts
        // or ends. While it is off, UpdateMarkings leaves the man out, both as marker and as
        // marked.
        if (plays == player.checkPhysic) return;
        player.checkPhysic = plays;
        player.PlayerController.IsPhysicsEnabled = !plays;
    }

    /// <summary>
    /// Sorts the array in place: squared distances 9, 4, 16 become 4, 9, 16. Anyone who holds the
    /// same array sees the new order.
    /// </summary>
    void SortByDistance(Vector3 point)
    {
        // Few men and nearly in order: insertion keeps equals as they stand and makes no garbage.
        for (int i = 1; i < GamePlayers.Length; i++)
        {
            var player = GamePlayers[i];
            float distance = Vector3.DistanceSquared(player.Position, point);
            int at = i;
            // The strict comparison is what keeps equals in place; with >= they would swap at
            // every sort.
            while (at > 0 && Vector3.DistanceSquared(GamePlayers[at - 1].Position, point) > distance)
            {
                GamePlayers[at] = GamePlayers[at - 1];
                at--;
            }
            GamePlayers[at] = player;
        }
    }

    /// <summary>The two men nearest to the ball carry their names; whom a user steers has a sign of his own.</summary>
    void ShowNames(MatchStatus matchStatus)
    {
        var match = MatchManager.Current;
        // A direct free kick brings the names back outside of play, but not during the intro or a
        // replay.
        bool hidden = match.IntroStart || match.IsReplayShown || (matchStatus != MatchStatus.Playing && !match.isDirectFreeKick);
        // Goes through all men so that the label of one who has dropped out of the first two is
        // switched off. If a user steers one of the two, the third does not move up.
        for (int i = 0; i < GamePlayers.Length; i++) GamePlayers[i].PlayerController.UI?.ShowName(i < 2 && !hidden && !IsPlayerInputControlled(GamePlayers[i]));
    }

    /// <summary>The keeper has caught it: everybody thinks afresh.</summary>
    void OnBallControlled(PlayerControlBallEvent controlled)
    {
        // Looks at the ball's present holder and not at the event. The keeper may be of either
        // side, so each subscribed team resets its own men.
        if (Ball.Current.HolderPlayer is not { IsGK: true, IsGKUntouchable: true }) return;
        foreach (var player in GamePlayers) player.ResetBehaviours();
    }

    /// <summary>Nobody of the side chooses a new behaviour for 0.1 s.</summary>
    public void KeepPlayerBehavioursForAShortTime()
    {
        // Worked out once, so all get the same moment; it replaces whatever NextBehaviour held,
        // even a later time.
        float until = Clock.GameTime + 0.1f;
        foreach (var player in GamePlayers) player.NextBehaviour = until;
    }
}
