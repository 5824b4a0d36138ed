/*
 * Plays short scenes of a running match through the user's controls and checks what comes of them.
 * With asks: true, AskWith gives a man the ball and play freezes until the user chooses, so
 * Clock.Scale is 0 while the choice is open and 1 once it is settled. A test then feeds a key,
 * swipe, tap or pad button, and Wait lets the match run until the outcome shows. Later tests cover
 * skill moves, free kicks, penalties and tactics, where no choice is asked for.
 */
using System.Numerics;

namespace Touchline.Tests;

/// <summary>What keys, buttons, swipes and taps do to a running match.</summary>
public class OrderTests
{
    [Theory]
    [InlineData(Key.S, 45, 30, 5)]
    [InlineData(Key.D, 98, 38, 12)]
    [InlineData(Key.A, 85, 8, 8)]
    public void A_key_is_the_choice_that_frozen_play_waits_for(Key key, float x, float z, float speed)
    {
        var game = new UserMatch(asks: true);
        var man = game.AskWith(new(x, 0, z));
        var mate = game.Match.GameTeam1.GamePlayers.First(player => player != man && !player.IsGK);
        // Eighteen metres ahead there is somebody to play to, which S and A need; D is the one key
        // after which no receiver is looked for.
        mate.PlayerController.SetInstantPosition(new(x + 18, 0, 36));

        game.Press(key);
        game.Wait(() => game.Holder != man, 3);

        Assert.Equal(1, Clock.Scale);
        Assert.Equal(man.GuidID, game.Ball.LastHolder!.GuidID);
        Assert.True(game.Ball.Velocity.Length() > speed, $"{game.Ball.Velocity}");
        if (key != Key.D) Assert.NotNull(game.Match.GameTeam1.Reciever);
    }

    [Fact]
    public void Cross_that_nobody_can_take_leaves_the_choice_open()
    {
        var game = new UserMatch(asks: true);
        var man = game.AskWith(new(104, 0, 20));
        game.Press(Key.A);
        game.Scene.Step(0.5f);
        // A scale of 0 shows that play still waits: the failed cross has only brought up the
        // notice, and the held press below can still answer.
        Assert.True(Clock.Scale == 0 && UserMatch.Controls.nobodyFree.IsOnInTree);

        game.Hold(new(104, 0, 32), 0.3f);
        game.Wait(() => game.Holder != man, 3);
        Assert.False(UserMatch.Controls.nobodyFree.IsOn);
    }

    [Fact]
    public void Ball_lost_while_play_waits_ends_the_choice()
    {
        var game = new UserMatch(asks: true);
        game.AskWith(new(50, 0, 36));
        // The opponent gets the ball directly, without any choice by the user, so the controls
        // have to notice by themselves that the question is void.
        game.Ball.Hold(game.Match.GameTeam2.GamePlayers.First(player => !player.IsGK));
        game.Scene.Step(0.1f);

        var controls = UserMatch.Controls;
        Assert.Equal(1, Clock.Scale);
        Assert.False(controls.TimeAction.IsOn || controls.WaitActionPass || StadiumManager.Instance!.CircleSwipe!.IsOn);
    }

    [Fact]
    public void Pause_ends_with_its_match()
    {
        // IsPaused belongs to MatchPause and not to a match, so it would outlive this one if
        // unloading did not clear it.
        var game = new UserMatch();
        game.Press(Key.Escape);
        Assert.True(MatchPause.IsPaused);
        game.Scene.Await(MatchEngineLoader.Current.UnloadMatch());
        Assert.False(MatchPause.IsPaused);
    }

    [Fact]
    public void Gamepad_passes_and_pauses()
    {
        var game = new UserMatch(asks: true);
        var man = game.AskWith(new(45, 0, 30));
        InputFeed.Pad(0, "Pad", default, default);
        InputFeed.PadButton(0, PadButton.South, true);
        game.Wait(() => game.Holder != man, 3);
        Assert.Equal("Gamepad", GameInput.ActiveSchema);

        InputFeed.PadButton(0, PadButton.Start, true);
        game.Scene.Step();
        Assert.True(MatchPause.IsPaused);
    }

    [Theory]
    [InlineData(12, 0, false)]
    [InlineData(24, 0, false)]
    [InlineData(24, 7, true)]
    public void Swipe_from_the_ball_kicks_it_that_way(float length, float bend, bool isLofted)
    {
        var game = new UserMatch(asks: true);
        var man = game.AskWith(new(50, 0, 36));
        var ball = game.Ball.Place.Position.Flat();

        // Thirteen points run along X, bent sideways by half a sine wave: length 24 and bend 7
        // pass through 12, 7 in the middle and come back to the line at 24, 0.
        game.Draw([.. Enumerable.Range(0, 13).Select(i => ball + new Vector3(length * i / 12, 0, bend * MathF.Sin(i * MathF.PI / 12)))]);
        game.Wait(() => game.Holder != man, 3);

        var kick = game.Ball.Velocity;
        Assert.True(kick.X > 6 && MathF.Abs(kick.Z) < kick.X * 0.25f, $"{kick}");
        Assert.True(isLofted ? kick.Y > 2 : kick.Y < kick.X * 0.25f, $"{kick}");
        Assert.NotEqual(0, game.Ball.getRigidbody.Spin.Y);
    }

    [Fact]
    public void Held_press_passes_there_and_double_tap_sends_the_man()
    {
        var game = new UserMatch(asks: true);
        var man = game.AskWith(new(50, 0, 36));
        game.Hold(new(64, 0, 46), 0.3f);
        game.Wait(() => game.Holder != man, 3);
        var way = Geometry.Direction(game.Ball.Velocity.Flat());
        // A product above 0.95 allows about 18 degrees beside the way to the pressed point.
        Assert.True(Vector3.Dot(way, Geometry.Direction(new Vector3(14, 0, 10))) > 0.95f, $"{game.Ball.Velocity}");

        game.Scene.Step(2.5f);
        man = game.AskWith(new(50, 0, 36));
        game.Hold(new(58, 0, 44), 0.06f);
        // Two short presses at one spot make the double tap; the 0.3 s above counted as held.
        game.Hold(new(58, 0, 44), 0.06f);
        Assert.Equal(58, game.Match.MoveToClick.X, 0.5f);
        game.Wait(() => Vector3.Distance(man.Position, new(58, 0, 44)) < 4, 5);
    }

    [Fact]
    public void Ball_struck_low_flies_high_at_the_goal()
    {
        var game = new UserMatch(asks: true);
        var man = game.AskWith(new(92, 0, 36));
        var ball = DragShootPoint.Instance!.ballUI;
        // First the lower part of the drawn ball is hit, 50 units under its centre, then the Kick
        // button; the spot struck decides the height.
        Press(ball.ToScreen(new(0, -50)));
        Press(ball.Object.Parent!.Child("Kick")!.Get<UiRect>()!.ToScreen(default));
        game.Wait(() => game.Holder != man, 3);

        var kick = game.Ball.Velocity;
        Assert.True(kick.X > 10 && MathF.Abs(kick.Z) < kick.X * 0.25f && kick.Y > 2, $"{kick}");

        // Down and up get a frame each, or the press would be over before it is seen.
        void Press(Vector2 at)
        {
            InputFeed.Pointer(at);
            InputFeed.Button(0, true);
            game.Scene.Step();
            InputFeed.Button(0, false);
            game.Scene.Step();
        }
    }

    [Fact]
    public void Drawn_path_is_dribbled()
    {
        var game = new UserMatch(asks: true);
        var man = game.AskWith(new(45, 0, 36));
        game.Draw([.. Enumerable.Range(0, 8).Select(i => new Vector3(50 + i, 0, 36 + i))]);
        Assert.True(man.listPath.Count > 5);
        // This is the line's own list and not a snapshot, so the wait below sees it run empty.
        var chalk = ClickAndDraw.Instance!.lineRenderer.Points;
        Assert.NotEmpty(chalk);
        game.Wait(() => chalk.Count == 0, 1);
        // The aim is the last point but one of the drawn eight, and coming within 2 m of it is
        // enough.
        game.Wait(() => game.Holder == man && Vector3.Distance(man.Position, new(56, 0, 42)) < 2, 6);
    }

    [Theory]
    [InlineData(true)] // whatever he was doing when play froze
    [InlineData(false)] // a foul seen late stops play
    public void Frozen_play_always_goes_on(bool isBusy)
    {
        var game = new UserMatch(asks: true);
        var man = game.AskWith(new(50, 0, 36));
        if (isBusy) man.PlayerController.Animator.animator.Play(Animator.Hash("Tackled"));
        else game.Match.MatchFlags = MatchStatus.NotPlaying;

        // Frames pass even while Clock.Scale is 0. Eleven seconds are more than the time to
        // choose, which runs out within 9.5 s in the test below.
        game.Scene.Step(11);
        Assert.Equal(1, Clock.Scale);
    }

    [Fact]
    public void Unanswered_choice_costs_the_ball_and_a_pause_stops_its_time()
    {
        var game = new UserMatch(asks: true);
        var man = game.AskWith(new(50, 0, 36));
        game.Scene.Step(5);

        MatchPause.Pause();
        game.Scene.Step(20);
        // The same call ends the pause. Play must come back frozen, since the question is still
        // open; only 5 + 4.5 = 9.5 s count in the end, not the 20 between.
        MatchPause.Pause();
        Assert.Equal(0, Clock.Scale);
        Assert.Same(man, game.Holder);

        game.Scene.Step(4.5f);
        Assert.Equal(1, Clock.Scale);
        Assert.NotSame(man, game.Holder);
    }

    /// <summary>
    /// The digits are arrows: 0 down, 1 left, 2 up, 3 right. After 021 is complete, the keys 1, 1,
    /// 3 replace it as a new move.
    /// </summary>
    [Theory]
    [InlineData("222", "", true)] // up three times is no move
    [InlineData("021", "downupleft", false)]
    [InlineData("021113", "leftleftright", false)] // the fourth key begins anew
    public void Three_arrows_make_a_move(string keys, string ready, bool isLocked)
    {
        _ = new TestScene();
        InputMobile.Load();
        foreach (char key in keys) UserMatch.Controls.SkillMove(key - '0');
        Assert.Equal(ready, UserMatch.Controls.comboInputActive);
        Assert.Equal(isLocked, !UserMatch.Controls.arrowbtns[0].Interactive);
    }

    [Fact]
    public void Skill_move_is_played_by_the_holder()
    {
        var game = new UserMatch();
        var man = game.GiveBall(new(50, 0, 36));
        foreach (int key in (int[])[2, 2, 3]) UserMatch.Controls.SkillMove(key);
        UserMatch.Controls.ExecuteSkill();
        game.Scene.Step(0.3f);
        Assert.True(man.IsAnim(PlayerAnimatorVariable.right45_1));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void User_aims_his_free_kick(bool isPenalty)
    {
        var game = new UserMatch();
        // The 1 gives the kick to the user's side; with 2, as in the keeper's test, he has to
        // defend.
        game.Match.SetFoul(new(95, 0, 42), 1, isPenalty);
        game.Wait(() => UserMatch.Controls.GoalShootPanel.IsOnInTree, 12);
        Assert.Equal("FreeKick", CameraSystem.Instance!.cameraType);
        var taker = game.Holder!;

        // The keys do what the panel's buttons do: up and right is the top right corner.
        InputFeed.Key(Key.Up, true);
        InputFeed.Key(Key.Right, true);
        // The arrows stay down and get their frames first, so that D finds the corner already
        // chosen.
        game.Scene.Step(0.1f);
        game.Press(Key.D);
        Assert.Equal(6, UserMatch.Controls.indexTargetShooting);
        game.Wait(() => game.Holder != taker, 4);
        Assert.True(game.Ball.Velocity.X > 10, $"{game.Ball.Velocity}");
        Assert.False(UserMatch.Controls.GoalShootPanel.IsOnInTree);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Plain_shot_at_a_free_kick_sets_play_going(bool isPenalty)
    {
        var game = new UserMatch();
        game.Match.SetFoul(new(95, 0, 42), 1, isPenalty);
        game.Wait(() => UserMatch.Controls.GoalShootPanel.IsOnInTree, 12);
        game.Scene.Step(0.5f);
        UserMatch.Controls.Shoot();

        game.Wait(() => game.Holder == null, 1.5f);
        Assert.Equal(MatchStatus.Playing, game.Match.MatchFlags);
        game.Wait(() => CameraSystem.Instance!.cameraType != "FreeKick" && !game.Match.isDirectFreeKick, 6);
    }

    [Fact]
    public void Tap_during_the_run_up_leaves_the_free_kick_alone()
    {
        var game = new UserMatch();
        game.Match.SetFoul(new(95, 0, 42), 1, isPenalty: false);
        game.Wait(() => UserMatch.Controls.GoalShootPanel.IsOnInTree, 12);
        UserMatch.Controls.ShootWay(4);
        // This press falls between the order to shoot and the kick itself; the kick must still be
        // taken and play begin.
        game.Hold(new(104, 0, 44), 0.3f);
        game.Wait(() => game.Match.MatchFlags == MatchStatus.Playing, 4);
    }

    [Theory]
    [InlineData(0.02f)] // the ball has just left
    [InlineData(-0.4f)] // his foot comes after the whistle
    public void Kick_around_the_whistle_takes_no_penalty_away(float beforeWhistle)
    {
        var game = new UserMatch();
        var opponent = game.GiveBall(new(104, 0, 40), toUser: false);
        if (beforeWhistle > 0) Kick();
        // One value serves both orders: Step with negative seconds runs no frames, so 0.02 passes
        // here after the kick, while 0.4 s pass only after the whistle.
        game.Scene.Step(beforeWhistle);
        game.Match.SetFoul(default, 1, isPenalty: true);
        game.Scene.Step(-beforeWhistle);
        if (beforeWhistle < 0) Kick();

        game.Wait(() => UserMatch.Controls.GoalShootPanel.IsOnInTree, 12);
        Assert.True(game.Match.isPenalty);

        void Kick()
        {
            (opponent.ballHitAnimationEvent, opponent.targetBallHitVector) = (BallHitAnimationEvent.ShootCanon, new(-10, 0, 0));
            opponent.BallHitEvent(IrnogecheckHoder: true);
        }
    }

    [Fact]
    public void Keeper_dives_where_the_user_sends_him()
    {
        var game = new UserMatch();
        game.Match.SetFoul(default, 2, isPenalty: true);
        game.Wait(() => UserMatch.Controls.SelKeeperPanel.IsOnInTree, 5);
        InputFeed.Key(Key.Up, true);
        InputFeed.Key(Key.Left, true);
        game.Scene.Step(0.1f);
        game.Press(Key.D);
        var keeper = game.Match.GameTeam1.Goalkeeper!;
        game.Wait(() => keeper.IsAnim(PlayerAnimatorVariable.catchHighLeft), 15);
    }

    [Fact]
    public void Tactic_steps_go_round()
    {
        var game = new UserMatch();
        var team = game.Match.GameTeam1.Team;
        team.TacticPresetType = TacticPresetTypes.Offensive;
        game.Press(Key.X);
        // From Offensive one step up comes round to ParkTheBus, and one step down leads back, so
        // there is no end to stop at.
        Assert.Equal(TacticPresetTypes.ParkTheBus, team.TacticPresetType);
        game.Press(Key.Z);
        Assert.Equal(TacticPresetTypes.Offensive, team.TacticPresetType);
    }
}
