/*
 * Checks the arithmetic that turns a formation's spot into a place on the pitch, moves a marker
 * towards his man and counts the chasers. Neutral and Tactics hold the other influences still with
 * constant curves, so that the expected numbers can be worked out by hand. The last test instead
 * loads the game's formations through a TestScene and runs them over all presets and situations.
 */
using System.Numerics;
using Turf;

namespace Touchline.Tests;

public class TacticsTests
{
    static BehaviourPreset Neutral(float slider = 0.5f) => new()
    {
        DefenceAttackSlider = slider, HorizontalSuppress = 0, VerticalSuppress = 0, StayCloseToBallVertically = 0,
        DefenceAttackSliderAddByBallProgress = Always(0), PlayCloseToBallByBallProgressCurve = Always(0), MarkOpponentByBallProgress = Always(1),
        HorizontalSupressGoingForwardCurve = Always(0), HorizontalSupressGoingDefenseCurve = Always(0)
    };

    static readonly TeamTactics Tactics = new() { sliderPowerCurveByDistanceToTarget = Always(1), MarkingDistanceByPlayerFieldProgress = Always(4) };

    static KeyedCurve Always(float value) => KeyedCurve.Constant(value);

    /// <summary>
    /// The spot is 0.2 * 117 = 23.4 m deep and 0.3 * 76 = 22.8 m across. For attack -1 both are
    /// mirrored: 117 - 23.4 = 93.6 and 76 - 22.8 = 53.2.
    /// </summary>
    [Theory]
    [InlineData(1, 0.5f, 23.4f, 22.8f)]
    [InlineData(-1, 0.5f, 93.6f, 53.2f)] // the other side sees the pitch from the other end
    [InlineData(1, 0.8f, 40.248f, 22.8f)] // pushed up: 0.6 * 0.3 of the 93.6 m ahead
    [InlineData(1, 0, 2.34f, 22.8f)] // all back: 0.9 of the 23.4 m behind
    [InlineData(-1, 0, 114.66f, 53.2f)]
    public void Place_of_a_defender(float attack, float slider, float x, float z)
    {
        var spot = new FieldPosition(Positions.CB) { VerticalPlacement = 0.2f, HorizontalPlacement = 0.3f };
        var place = Tactics.Place(spot, Neutral(slider), 0.5f, 117, 76, new(60, 0, 20), new(attack, 0, 0));
        Assert.Equal(x, place.X, 0.01f);
        Assert.Equal(z, place.Z, 0.01f);
    }

    /// <summary>
    /// The man is at X = 20 and the curve allows 4 m: marking 50 leaves 2 m, so 18; from 100 on
    /// nothing is left.
    /// </summary>
    [Theory]
    [InlineData(50, 18)] // half of 4 m goal-side
    [InlineData(100, 20)]
    [InlineData(299, 20)] // never behind his man
    public void Marker_stands_goal_side(int marking, float x) =>
        Assert.Equal(x, Tactics.TowardsMarked(Vector3.Zero, Neutral(), new(20, 0, 38), 0.8f, marking, new(0, 0, 38)).X, 0.01f);

    /// <summary>
    /// Halves go to the even number, as .NET rounds by default: 2.5 gives 2 and 3.5 gives 4.
    /// </summary>
    [Theory]
    [InlineData(2.5f, 2)]
    [InlineData(3.5f, 4)]
    [InlineData(2.6f, 3)]
    public void Chasers_are_whole_men(float curve, int men) =>
        Assert.Equal(men, new BehaviourPreset { howManyPlayersWillChaseTheBall = Always(curve) }.HowManyPlayersWillChaseTheBall(0.5f));

    [Fact]
    public void Every_formation_has_its_tactics()
    {
        var scene = new TestScene();
        foreach (var (formation, line) in FormationRules.Forms)
        {
            var tactics = scene.Await(PlayableFormations.Current.Formations.FindAsync(formation));
            foreach (var position in line.Positions)
            {
                var spot = tactics!.GetPosition(FormalPositioning.Current, position);
                foreach (var preset in Enum.GetValues<TacticPresetTypes>())
                    foreach (var situation in Enum.GetValues<TeamBehaviour>())
                    {
                        var place = tactics.Place(spot, tactics.GetTacticSettings(preset, situation), 0.5f, 117, 76, new(58, 0, 38), Vector3.UnitX);
                        Assert.InRange(place.X, 0, 117);
                        Assert.InRange(place.Z, 0, 76);
                    }
            }
        }
        // An error that is only logged would not stop the loops. The new TestScene emptied the
        // list, so whatever is in it came up during this test.
        Assert.Empty(scene.Errors);
    }
}
