/*
 * Tests single footballers on a bare pitch: which behaviour runs and for how long, pauses,
 * running, duels, fouls, items and the choice of a kick's clip. The behaviour tests build a
 * Thinker with two Told behaviours and hand ProcessBehaviours times of their own, which must rise
 * from call to call. Pauses and foul waits run on the scene's time instead, so those tests move on
 * with Scene.Step. Duel chances and clips depend on their arguments alone and are checked from
 * rows of numbers.
 */
using System.Numerics;

namespace Touchline.Tests;

public sealed class FootballerTests
{
    /// <summary>
    /// xUnit makes a new instance of the class for each test, so no test sees the men or the ball
    /// of another.
    /// </summary>
    readonly Pitch _pitch = new();

    MatchManager Match => _pitch.Match;

    /// <summary>Says yes or no as told, and counts how often it was asked.</summary>
    sealed class Told : BaseBehaviour
    {
        public bool Agrees;
        public int Asked;

        public override bool Behave(bool isAlreadyActive)
        {
            // Counted before the answer, so a behaviour that refuses has been asked too.
            Asked++;
            return Agrees;
        }
    }

    sealed class Thinker(GameTeam side, MatchPlayer record, params Told[] behaviours) : PlayerBase(side, record, null)
    {
        /// <summary>
        /// The order of the array is the order of asking: first comes before second in the tests
        /// below.
        /// </summary>
        public override IReadOnlyList<BaseBehaviour> Behaviours => behaviours;
    }

    (Thinker Man, Told First, Told Second) AddThinker()
    {
        Told first = new(), second = new() { Agrees = true };
        var man = new Thinker(Match.GameTeam1, new(9, new(), Positions.ST), first, second);
        _pitch.PutBall(new(100, 0.11f, 38)); // far away
        _pitch.Scene.Step();
        return (man, first, second);
    }

    [Fact]
    public void The_first_behaviour_that_agrees_stays_for_its_time()
    {
        var (man, first, second) = AddThinker();
        // First refuses and second agrees, so second becomes active at 10.
        man.ProcessBehaviours(10);
        Assert.Same(second, man.ActiveBehaviour);

        first.Agrees = true;
        // First would agree by now, but half a second after the choice second still holds its
        // turn. At 10.7 that time is over, the asking starts again from the front, and first wins.
        man.ProcessBehaviours(10.5f);
        Assert.Same(second, man.ActiveBehaviour); // not asked yet
        man.ProcessBehaviours(10.7f);
        Assert.Same(first, man.ActiveBehaviour);

        first.Agrees = false;
        // An active behaviour that refuses leaves the man with none in this call. The search for
        // another starts only with the next call, at 10.82, where second takes over.
        man.ProcessBehaviours(10.8f);
        Assert.Null(man.ActiveBehaviour);
        man.ProcessBehaviours(10.82f);
        Assert.Same(second, man.ActiveBehaviour);
    }

    [Fact]
    public void A_forced_behaviour_runs_alone_for_two_seconds()
    {
        var (man, first, second) = AddThinker();
        first.ForceBehaviour = true;
        man.ProcessBehaviours(10);
        // The two seconds count from the first run at 10, so 11.9 is inside them. First refuses
        // both times, yet second isn't asked: a forced behaviour keeps its place whatever it
        // answers.
        man.ProcessBehaviours(11.9f);
        Assert.Equal((2, 0), (first.Asked, second.Asked));

        man.ProcessBehaviours(12.1f); // for the last time
        Assert.Equal((3, 0, false), (first.Asked, second.Asked, first.ForceBehaviour));
        // With the flag cleared at 12.1, the usual order is back: first refuses and second gets
        // its first question.
        man.ProcessBehaviours(12.2f);
        Assert.Equal(1, second.Asked);
    }

    [Fact]
    public void While_he_waits_no_behaviour_runs()
    {
        var (man, first, second) = AddThinker();
        first.ForceBehaviour = true;
        // The wait outranks even a forced behaviour. It runs on scene time, so the step of 0.3
        // ends it, not the 10.3 handed to ProcessBehaviours.
        man.RunLogicInNextLoopTime(0.2f, checkByAnimDone: false);
        man.ProcessBehaviours(10);
        Assert.Equal(0, first.Asked + second.Asked);
        _pitch.Scene.Step(0.3f);
        man.ProcessBehaviours(10.3f);
        Assert.Equal(1, first.Asked);
    }

    [Fact]
    public void An_older_pause_does_not_end_a_newer_one()
    {
        var man = _pitch.Add(Match.GameTeam1, new(50, 0, 38));
        man.DisablePlayerLogicForAWhile(0.5f, checkByAnimDone: false);
        man.DisablePlayerForAWhile(0.5f, checkByAnimDone: false);
        _pitch.Scene.Step(0.3f);
        // The newer pauses start at 0.3 and last until 1.3. The older ones would end at 0.5, so at
        // 0.7 both logic and physics must still be off.
        man.DisablePlayerLogicForAWhile(1, checkByAnimDone: false);
        man.DisablePlayerForAWhile(1, checkByAnimDone: true);
        _pitch.Scene.Step(0.4f);
        Assert.Equal((true, false), (man.LogicDisable, man.PlayerController.IsPhysicsEnabled));

        // Now at 1.5, past the newer end. Logic returns by time alone, but the second physics
        // pause also waits for the animation, and only ReleaseAfterAnimation lets it go.
        _pitch.Scene.Step(0.8f);
        Assert.Equal((false, false), (man.LogicDisable, man.PlayerController.IsPhysicsEnabled)); // the clip has yet to end
        man.ReleaseAfterAnimation();
        Assert.True(man.PlayerController.IsPhysicsEnabled);
    }

    [Fact]
    public void He_runs_to_a_point_and_stops_there()
    {
        var man = _pitch.Add(Match.GameTeam1, new(50, 0, 38));
        bool hasArrived = false;
        // At most 300 rounds of 0.02, or six seconds, for a way of about 12.2 (10 along x, 7 along
        // z). The loop ends as soon as MoveTo reports arrival.
        for (int i = 0; i < 300 && !hasArrived; i++)
        {
            man.ProcessMovement(0, 0.02f);
            hasArrived = man.MoveTo(0.02f, new(60, 0, 45), faceTowards: true, MovementType.BestHeCanDo);
            _pitch.Scene.Step();
        }
        Assert.True(hasArrived, $"he is at {man.Position}");
        // (10, 0, 7) is the straight way from start to target. He may end up to 30 degrees off it.
        Assert.True(Geometry.Angle(man.PlayerController.Forward, new(10, 0, 7)) < 30);
    }

    /// <summary>
    /// The chance is the challenger's. Equal sums (120 against 120) give 0.5, while 200 against 0
    /// still leaves him 0.15 and 2 against 250 stops at 0.85.
    /// </summary>
    [Theory]
    [InlineData(60, 60, 60, 60, 0.5f)]
    [InlineData(100, 100, 0, 0, 0.15f)] // even the weakest wins some
    [InlineData(1, 1, 150, 100, 0.85f)]
    public void Strength_decides_a_shoulder_duel(int holder, int ballKeeping, int challenger, int tackling, float chance) =>
        Assert.Equal(chance, PlayerBase.DuelChance(holder, ballKeeping, challenger, tackling), 0.001f);

    [Theory]
    [InlineData(90, true)] // beyond the line of the attacked half
    [InlineData(60, false)]
    public void A_foul_from_behind_counts_near_the_goal(float x, bool counts)
    {
        // Subscribed before the struggle, so that the event can't be missed, and unsubscribed at
        // the end of the test.
        using var freeKicks = new Heard<FreeKickEvent>();
        var man = _pitch.Add(Match.GameTeam1, new(x, 0, 20));
        _pitch.Add(Match.GameTeam2, new(110, 0, 38), Positions.GK);
        man.Struggle(isvangra: false, checkFoul: true);
        Assert.Equal(counts, Match.isWaitingFoul);
        // The foul is only noted at first. The free kick follows after a wait, which 2.1 seconds
        // outlast.
        _pitch.Scene.Step(2.1f);
        Assert.Equal(counts ? 1 : 0, freeKicks.Count);
    }

    [Fact]
    public void A_foul_is_forgotten_when_the_ball_went_out_first()
    {
        var man = _pitch.Add(Match.GameTeam1, new(90, 0, 20));
        man.Struggle(isvangra: false, checkFoul: true);
        // Play stops while the foul is still waiting. When the wait ends, both the match and the
        // man must have dropped it, or later fouls would find the flags set.
        Match.MatchFlags = MatchStatus.NotPlaying;
        _pitch.Scene.Step(2.1f);
        Assert.Equal((false, false), (Match.isWaitingFoul, man.isCheckingFoul));
    }

    [Fact]
    public void An_item_costs_one_charge_and_cools_down()
    {
        var man = _pitch.Add(Match.GameTeam1, new(50, 0, 38));
        var record = man.MatchPlayer.Player.playerData!;
        record.SetItemSlot(1, eitem.eCannonball, 2);
        var data = new SceneObject("Data").Add<DataManager>();
        // Attrib, Value and Animation are lists split at the dashes and matched by place:
        // booststrength is second, so its value is 1.5.
        data.ItemDBList = [new() { ID = (int)eitem.eCannonball, Attrib = "boostshotpower-booststrength", Value = "2-1.5", Animation = "Skill1-Skill2", CountDown = "5" }];
        data.myClub = new() { Players = [record] };

        Assert.True(EquippedItem.TryUse(man, 1, eAtrribEquip.booststrength, lasts: false, out var used));
        Assert.Equal((1.5f, 1), (used.Value, record.SlotItem[1].quantity));
        // One charge is left, but the five seconds of CountDown still run. UpdateCountdown(5) uses
        // them up.
        Assert.False(EquippedItem.TryUse(man, 1, eAtrribEquip.booststrength, lasts: false, out _));
        man.UpdateCountdown(5);
        Assert.True(EquippedItem.TryUse(man, 1, eAtrribEquip.booststrength, lasts: false, out _));
        // The last charge takes the slot itself away instead of leaving one with quantity 0.
        Assert.Empty(record.SlotItem);
    }

    /// <summary>
    /// The foot asked for is only a wish: 10 degrees to the right turns Pass_R into Pass_L, and 60
    /// to the left gives Pass_L_60_90. Behind the shoulder, at 100 and 140 degrees, even a shot or
    /// a long ball gets a pass-back clip.
    /// </summary>
    [Theory]
    [InlineData(PlayerAnimatorVariable.Pass_R, 10, PlayerAnimatorVariable.Pass_L)]
    [InlineData(PlayerAnimatorVariable.Pass_R, 45, PlayerAnimatorVariable.Pass_R_45)]
    [InlineData(PlayerAnimatorVariable.Pass_R, -60, PlayerAnimatorVariable.Pass_L_60_90)]
    [InlineData(PlayerAnimatorVariable.Shoot_R, 100, PlayerAnimatorVariable.Pass_Back_R_135)]
    [InlineData(PlayerAnimatorVariable.LongBall_R, 140, PlayerAnimatorVariable.PassBackShort)]
    [InlineData(PlayerAnimatorVariable.Header_R, 80, PlayerAnimatorVariable.Header_L)]
    public void A_kick_has_the_clip_of_its_angle(PlayerAnimatorVariable asked, float toTheRight, PlayerAnimatorVariable clip)
    {
        // Turning about the y axis takes z towards x, so positive angles point right of a man who
        // faces along z. At 45 degrees the kick is about (5.66, 0.1, 5.66).
        var kick = Vector3.Transform(new(0, 0.1f, 8), Quaternion.CreateFromAxisAngle(Vector3.UnitY, float.DegreesToRadians(toTheRight)));
        Assert.Equal(clip, PlayerAnimator.FootedAnim(asked, kick, Vector3.UnitZ));
    }
}
