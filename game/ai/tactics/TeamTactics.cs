/*
 * Works out where a footballer should stand, from his position in the formation, the team's
 * behaviour, the ball and the man he marks. GetFieldPosition picks the behaviour preset, lets
 * GetPosition stretch the formation, and hands the spot to Place, which turns it into metres and
 * shifts it. With a man to mark, TowardsMarked then blends that place with one near him. The
 * dispersions and curves here belong to the formation; the strengths come from the preset.
 */
using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>Where the men of one formation stand, for every situation and place of the ball.</summary>
public sealed class TeamTactics
{
    const float OtherWidth = 0.5f;

    /// <summary>
    /// This and the curves start as null despite their types, so they must be filled before a place
    /// is asked for.
    /// </summary>
    public ManagerTactics managerTactics = null!;
    public KeyedCurve sliderPowerCurveByDistanceToTarget = null!;
    public float verticalDispersion = 0.5f;
    public float defenseHorizontalDispersion = 0.5f, midfieldHorizontalDispersion = 0.5f, attackHorizontalDispersion = 0.5f;
    public float fullBacksPositioningAddition;
    public KeyedCurve MarkingDistanceByPlayerFieldProgress = null!;
    public float wingPositioningAddition;
    public int passAndRunChance = 20; // percent
    public KeyedCurve passAndRunChanceModifierByBallProgress = null!;
    public KeyedCurve JoinAttackPowerByFieldProgressCurve = null!;

    public BehaviourPreset GetTacticSettings(TacticPresetTypes tacticPresetType, TeamBehaviour behaviour) =>
        managerTactics.Presets.Find(tacticPresetType).behaviours.Find(behaviour);

    /// <summary>True more rarely the higher the chance.</summary>
    public bool RollPassAndRunChance(in float ballProgress) =>
        passAndRunChanceModifierByBallProgress.At(ballProgress) * passAndRunChance < Chance.Int(0, 100);

    /// <summary>A position's spot, with the formation stretched in depth and width.</summary>
    public FieldPosition GetPosition(FormalPositioning fieldPositioning, in Positions playerPosition)
    {
        var spot = fieldPositioning.GetPosition(playerPosition);
        float depth = verticalDispersion;
        // The additions go by the exact position, while Width goes by its base position.
        if (playerPosition is Positions.RB or Positions.LB) depth += fullBacksPositioningAddition;
        if (playerPosition is Positions.RMF or Positions.LMF or Positions.LW or Positions.RW) depth += wingPositioningAddition;

        // Depth is the share of the way still open to 1 that he moves up: 0.4 with a depth of 0.5
        // becomes 0.7.
        spot.VerticalPlacement += (1 - spot.VerticalPlacement) * depth;
        // Spreads away from the middle at 0.5: with a width of 0.5, 0.8 becomes 0.95, while 0.9
        // would reach 1.1 and is held at 1.
        spot.HorizontalPlacement = Math.Clamp(spot.HorizontalPlacement + (spot.HorizontalPlacement - 0.5f) * Width(playerPosition), 0, 1);
        return spot;
    }

    float Width(Positions position) => PositionRules.GetBasePosition(position) switch
    {
        Positions.RB or Positions.LB or Positions.CB => defenseHorizontalDispersion,
        Positions.DMF => (defenseHorizontalDispersion + midfieldHorizontalDispersion) / 2,
        Positions.CM or Positions.RMF or Positions.LMF => midfieldHorizontalDispersion,
        Positions.AMF => (midfieldHorizontalDispersion + attackHorizontalDispersion) / 2,
        Positions.LW or Positions.RW or Positions.ST => attackHorizontalDispersion,
        _ => OtherWidth
    };

    /// <summary>The tactical place of one man, in metres on the pitch. It may lie beyond a goal line.</summary>
    public Vector3 GetFieldPosition(in Positions playerPosition, in TacticPresetTypes tacticPresetType, in TeamBehaviour teamBehaviour, in float ballProgress,
        in int fieldXLength, in int fieldYLength, in Vector3 ballPosition, PlayerBase? markingTarget, PlayerBase player, GoalNet goalNet, bool debug)
    {
        var preset = GetTacticSettings(tacticPresetType, teamBehaviour);
        var place = Place(GetPosition(FormalPositioning.Current, playerPosition), preset, ballProgress, fieldXLength, fieldYLength, ballPosition, goalNet.Direction);
        return markingTarget == null ? place
            : TowardsMarked(place, preset, markingTarget.Position, markingTarget.PlayerFieldProgress, player.MatchPlayer.ActualMaking, goalNet.Position);
    }

    internal Vector3 Place(in FieldPosition spot, BehaviourPreset preset, float ballProgress, int length, int width, Vector3 ball, Vector3 attack)
    {
        var formal = FieldPositionUtility.PositionToVector3(attack, length, width, spot);
        // A whole-number halving: a length of 105 gives 52.
        float x = float.Lerp(formal.X, length / 2, preset.VerticalSuppress);
        x = Push(x, spot.VerticalPlacement, preset, ballProgress, length, attack.X > 0);
        x = float.Lerp(x, ball.X, FieldUtils.Clamp01(preset.StayCloseToBallVertically));

        // The same share pulls length, width and height towards the ball, so at 0 the place stays
        // on the ground.
        float toBall = preset.PlayCloseToBallByBallProgressCurve.At(ballProgress);
        x = float.Lerp(x, ball.X, toBall);

        // toGoal is measured after the shifts in x: 75 m up a pitch of 100 m leaves 0.25.
        // fromMiddle is signed and points to the middle, so adding a share of it narrows the
        // formation on either wing.
        float toGoal = (attack.X > 0 ? length - x : x) / length, fromMiddle = width / 2 - formal.Z;
        float z = formal.Z + preset.HorizontalSuppress * fromMiddle;
        z += (ball.Z - z) * toBall
            + fromMiddle * preset.HorizontalSupressGoingForwardCurve.At(1 - toGoal) * preset.HorizontalSupressWhenGoingForward
            + fromMiddle * preset.HorizontalSupressGoingDefenseCurve.At(toGoal) * preset.HorizontalSupressWhenGoingDefense;
        return new(x, ball.Y * toBall, z);
    }

    /// <summary>The slider moves forwards further up and the back line further back, more the farther they are from that end.</summary>
    float Push(float x, float depth, BehaviourPreset preset, float ballProgress, int length, bool attacksUp)
    {
        // A slider of 0.5 moves nobody. At 0.75, a man of depth 1 with 60 m left to the far end
        // goes 15 m forward, times the curve's value.
        float slider = FieldUtils.Clamp01(preset.DefenceAttackSlider + preset.DefenceAttackSliderAddByBallProgress.At(ballProgress));
        float toStart = attacksUp ? x : length - x, toEnd = length - toStart;
        float ahead = slider >= 0.5f
            ? (0.5f + 0.5f * depth) * (slider - 0.5f) * toEnd * Power(toEnd)
            : -(0.5f + 0.5f * (1 - depth)) * 2 * (0.5f - slider) * toStart * Power(toStart);
        // Positive means towards the goal attacked, which lies at x = 0 for a side that attacks
        // down.
        return attacksUp ? x + ahead : x - ahead;

        float Power(float distance) => sliderPowerCurveByDistanceToTarget.At(1 - distance / length);
    }

    /// <summary>A marker stands goal-side of his man; a better marker stands closer, the best beside him.</summary>
    internal Vector3 TowardsMarked(Vector3 place, BehaviourPreset preset, Vector3 marked, float markedProgress, int marking, Vector3 ownGoal)
    {
        // A marking of 60 leaves 0.4 of the curve's distance; 100 or more leaves none, and the Max
        // keeps him from ending up on the far side.
        float distance = MarkingDistanceByPlayerFieldProgress.At(1 - markedProgress) * MathF.Max(0, 1 - marking / 100f);
        var goalSide = marked + Geometry.Direction(ownGoal - marked) * distance;
        // Vector3.Lerp doesn't limit its weight, so the clamp keeps him between his own place and
        // the marking place.
        return Vector3.Lerp(place, goalSide, FieldUtils.Clamp01(preset.MarkOpponentByBallProgress.At(1 - markedProgress)));
    }
}
