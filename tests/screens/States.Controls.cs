/*
 * Lists named moments of a match as its player sees them, and brings the game to each one. An
 * action starts a match through StartMatch or PlayMatch, then interferes by switching the camera,
 * setting a foul or moving the ball and men, and runs frames until the moment has come. Choose,
 * See and ScoreForReplay are starting points that several states share. A change made to the ball
 * or to a man shows its consequences in the frames that Seconds, Until or Frames run after it, so
 * a new action has to end with some.
 */
using System.Numerics;

namespace Touchline.Screens;

// What a user sees while he plays: views, choices, set pieces, his drawings on the pitch.
static partial class States
{
    /// <summary>
    /// All copies this field when it is initialised, so this one has to be initialised before it.
    /// The final wait of an entry picks the instant that is photographed: 0.25 s falls within the
    /// camera's fade, for instance, and a longer wait may miss it.
    /// </summary>
    static readonly (string Name, Action BringAbout)[] UserStates =
    [
        ("play-tele", () => See("Tele")),
        ("play-broadcast", () => See("Broadcast")),
        ("play-stadium", () => See("Stadium")),
        ("play-high", () => See("StadiumHigh")),
        ("play-speed", () => { See("Tele"); Speed(); }),
        ("play-choice", () => { Choose(); Seconds(1); }),
        ("play-nobody-free", CrossToNobody),
        ("play-swipe", () => { Choose(); DrawFromBall(); }),
        ("play-help", () => { PlayMatch(2); InputMobile.Instance!.ShowHelp(); Frames(5); }),
        ("play-effects", ShowEffects),
        ("play-skill-move", () => { Choose(); foreach (int key in (int[])[2, 2, 3]) InputMobile.Instance!.SkillMove(key); InputMobile.Instance!.ExecuteSkill(); Seconds(0.8f); }),
        ("free-kick", () => { PlayMatch(4); Match.SetFoul(new(92, 0, 44), 1, isPenalty: false); Until(IsAiming, 12); Seconds(1); }),
        ("free-kick-against", () => { PlayMatch(4); Match.SetFoul(new(24, 0, 44), 2, isPenalty: false); Seconds(3); }),
        ("penalty", () => { PlayMatch(4); Match.SetFoul(default, 1, isPenalty: true); Until(IsAiming, 12); Seconds(1); }),
        ("corner", () => { PlayMatch(4); PutOutForCorner(); Seconds(6); }),
        ("celebration", () => { PlayMatch(4); Score(); Seconds(5); }),
        ("attack-arrows", () => { PlayMatch(2); Until(() => Match.ball.Place.Position is { Z: > 45, X: > 25 and < 92 }, 60); Seconds(2); }),
        ("camera-fade", () => { See("Tele"); CameraTransition.Current.StartTransition(null); _ = CameraSystem.Instance!.SwitchCamera("StadiumHigh"); Seconds(0.25f); }),
        ("coach-shot", () => { PlayMatch(4); Score(); Until(() => World.Find("CoachCamera1") is { IsOnInTree: true } || World.Find("CoachCamera2") is { IsOnInTree: true }, 30); Seconds(1.2f); }),
        ("replay-logo", () => { ScoreForReplay(); Until(() => StadiumManager.Instance!.LogoCamera!.Object.IsOn); Seconds(3.75f); }),
        ("replay", () => { ScoreForReplay(); Until(() => Match.isReplay && World.First<BallLook>() != null); Seconds(1.6f); }),
        ("replay-over", ReturnFromReplay),
        ("kick-off", () => { StartMatch(); Match.StopIntroAndStartGame(); Seconds(2); }),
        ("walk-out", () => { StartMatch(); Seconds(17); }),
        ("team-photo", () => { StartMatch(); Until(() => Match.CamIntroIndex > 0, 40); Seconds(1); })
    ];

    /// <summary>
    /// Looked up at each use, because the actions above are created before there is a match.
    /// </summary>
    static MatchManager Match => MatchManager.Current;

    /// <summary>
    /// Serves as the condition to wait for after a foul for team 1; if the panel isn't on within
    /// the 12 s given there, Until throws.
    /// </summary>
    static bool IsAiming() => InputMobile.Instance!.GoalShootPanel.IsOnInTree;

    /// <summary>
    /// Switches after 13 s of match, 8 up to the kick-off and 5 of play. What SwitchCamera returns
    /// isn't waited for; the 4 s of frames give the view time to settle.
    /// </summary>
    static void See(string view)
    {
        PlayMatch(5);
        _ = CameraSystem.Instance!.SwitchCamera(view);
        Seconds(4);
    }

    /// <summary>Play waits for the user's decision.</summary>
    static void Choose()
    {
        // PlayMatch has already pressed TabAuto to let the computer play. The second press gives
        // the decisions back to the user, and the game then stops its clock at the first one.
        // Waits after this must count Clock.RealTime, as Seconds does, since the scaled time
        // stands still.
        PlayMatch(1);
        InputMobile.Instance!.TabAuto();
        Until(() => Clock.Scale == 0);
    }

    /// <summary>All his men are behind him.</summary>
    static void CrossToNobody()
    {
        Choose();
        // Puts the others at least 9 behind the ball along X, the direction in which team 1
        // attacks. With the ball at X 60, a man at 70 goes to 51 and one at 40 stays.
        foreach (var man in Match.GameTeam1.GamePlayers)
            if (!man.IsHoldingBall) man.PlayerController.SetInstantPosition(man.Position with { X = MathF.Min(man.Position.X, Match.ball.Place.Position.X - 9) });
        Seconds(1);
        InputMobile.Instance!.Cross();
        // The hint has to come on within a second of the cross, or the state fails.
        Until(() => InputMobile.Instance!.nobodyFree.IsOn, 1);
    }

    static void ScoreForReplay()
    {
        // Added before the match starts and kept through scene loads, so that it is there from the
        // first frame of play until the goal.
        new SceneObject("Recorder") { SurvivesSceneLoads = true }.Add<RehearsedReplay>();
        PlayMatch(4);
        _ = CameraSystem.Instance!.SwitchCamera("Broadcast");
        Score();
    }

    /// <summary>Play goes on in the view that the user had.</summary>
    static void ReturnFromReplay()
    {
        ScoreForReplay();
        // Waits for the replay's own view first. Without this step the next condition could hold
        // at once, as the match is in play with the Broadcast camera before the replay too.
        Until(() => Match.isReplay && CameraSystem.Instance!.cameraType == "Tele");
        Until(() => Match.MatchFlags == MatchStatus.Playing && CameraSystem.Instance!.cameraType == "Broadcast");
        Seconds(2);
    }

    /// <summary>One on each of the men around the ball.</summary>
    static void ShowEffects()
    {
        See("Broadcast");
        var effects = Neighbours.Effects!;
        // Nearest to the ball first, from both teams. The array fixes this order, so an index
        // means the same man after the frames below have moved them all. At least six men are
        // needed.
        var men = MatchManager.AllPlayers.OrderBy(player => Vector3.Distance(player.Position, Match.ball.Place.Position)).ToArray();
        SceneObject Body(int index) => men[index].PlayerController.EngineObject;
        // Started half a second before the rest, so that the man has run some way and left a
        // trail.
        effects.SetTrail(Body(0), 2);
        Seconds(0.5f);
        effects.PlayEffectSkill("Skill2", Vector3.Zero, Body(1));
        effects.PlayEffectSkill("tackleskill", Vector3.Zero, Body(2));
        effects.ShowSkillText("Power shot", Body(1).Find("Offside")!);
        effects.ShowPassLine(men[0], men[3]);
        StadiumManager.Instance!.SHowEffectPass(men[4].Position, 2);
        StadiumManager.Instance.SHowEffectClick(men[5].Position, 2);
        StadiumManager.Instance.ShowBoostText(Body(2), "Faster");
        Seconds(0.4f);
    }

    /// <summary>The window's own mouse would end a swipe made by code, so only its line is drawn.</summary>
    static void DrawFromBall()
    {
        // Lifted a little, to keep the line from sinking into the grass. The 25 points reach 19.2
        // along X and swing out sideways to about 4 at the middle (i = 12), then come back to
        // nearly 0.
        var ball = Ball.Current.Place.Position with { Y = 0.06f };
        for (int i = 0; i <= 24; i++) SwipePassController.Instance!.lineRenderer.Points.Add(ball + new Vector3(i * 0.8f, 0, MathF.Sin(i * 0.13f) * 4));
        Frames(2);
    }

    /// <summary>
    /// Team 2 has to be the last to touch the ball, which then rolls out at the end that team 1
    /// attacks; otherwise it would not be a corner. It is released first, so that no holder keeps
    /// it.
    /// </summary>
    static void PutOutForCorner()
    {
        var ball = Match.ball;
        ball.Release(0);
        ball.LastTouchedPlayer = Match.GameTeam2.GamePlayers[5];
        ball.getRigidbody.Velocity = new(9, 0, 0);
        ball.Place.Position = new(115.5f, 0.11f, 60);
    }

    /// <summary>
    /// Sends the ball into the goal as if the first outfield man of team 1 had shot. Hold and
    /// Release let it pass through him, and the two hit fields name him as the one who struck it.
    /// Position and speed come last, once nobody holds the ball. The overload with parameters only
    /// raises the score and reports a goal, without touching the ball.
    /// </summary>
    static void Score()
    {
        var ball = Match.ball;
        var scorer = Match.GameTeam1.GamePlayers.First(player => !player.IsGK);
        scorer.PlayerController.SetInstantPosition(new(104, 0, 40));
        ball.Hold(scorer);
        ball.Release(0);
        ball.PlayerHitBall = ball.HitballPlayer = scorer;
        ball.Place.Position = new(114, 0.6f, 38);
        ball.getRigidbody.Velocity = new(18, 0, 0);
    }
}
