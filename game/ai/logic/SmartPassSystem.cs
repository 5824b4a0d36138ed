/*
 * Holds the match state that pass decisions share, and the questions they ask about it: zones,
 * tactics, marking, blocked lanes, support and areas of the pitch. Setup stores the teams, goals
 * and ball position for one side, and nearly all the queries then read those fields instead of
 * taking them as arguments. Setup doesn't store the passer, so an entry that needs him must set
 * him as well. The geometry helpers near the end decide what being in the way means, either on the
 * endless line or only between two points.
 */
using System.Numerics;
using Turf;

namespace Touchline;

public enum TeamTactic { WingAttack, TikiTaka, LongBall, CounterAttack, ParkTheBus, Combo, Cross, Auto }

/// <summary>
/// The order matters: the values index BaseHeights and FlightFactors.
/// </summary>
public enum ePassType { Short, Long, Lob, Cross, Through, Combo, Switch, BackPass }

/// <summary>
/// Seen in the direction of attack, so the same spot is in the final third for one side and the
/// defensive third for the other.
/// </summary>
public enum FieldZone { DefensiveThird, MiddleThird, FinalThird }

/// <summary>
/// Decides passes: to whom, to which point and how hard. One is shared by both sides of a match;
/// every entry first stores whose pass it is, and is done before the next one begins.
/// </summary>
public sealed partial class SmartPassSystem
{
    /// <summary>
    /// Metres in from each touchline: with a width of 76, Z up to 10 and from 66 on.
    /// </summary>
    const float FlankWidth = 10;
    /// <summary>
    /// BoxSide is the strip left outside the box on each side, not its width: at a width of 76 the
    /// box runs from Z 18 to 58.
    /// </summary>
    const float BoxDepth = 16, BoxSide = 18;

    // Attribute values that count as full skill.
    public float maxShootPower = 199, maxLongPass = 199, maxShortPass = 199;

    public bool autoTacticEnabled = true;
    public TeamTactic selectedTactic = TeamTactic.WingAttack;

    /// <summary>
    /// The pitch starts at a corner: X runs from 0 to fieldLength, Z from 0 to fieldWidth.
    /// </summary>
    public float fieldLength = 117, fieldWidth = 76;
    public float minPassDistance = 5;
    public float hesokhoangcach = 2; // distance margin: widens the marking radius and the shortest pass
    public float maxBackPassDistance = 15;
    public float globalPassPowerFactor = 0.37f;

    /// <summary>
    /// The caller's own arrays, not copies, so later changes to them show here.
    /// </summary>
    public IFootballer[] allyTeam = [], opponentTeam = [];
    public Vector3 targetGoal, myGoal;

    /// <summary>Where the ball was when the latest call began.</summary>
    public Vector3 Ball;

    // Late in a match the score changes the tactic; the match manager keeps these up to date.
    public float matchTime;
    public int teamScore, opponentScore;

    /// <summary>
    /// Setup leaves this as it is. IsFlankPass and CalculateVelocityForTarget read it, so a passer
    /// left over from an earlier call would give them the wrong man.
    /// </summary>
    public IFootballer? passer;

    /// <summary>A receiver that the caller imposes on its next pass.</summary>
    public IFootballer? manualTargetReceiver;

    float MarkingRadius => hesokhoangcach + 5;

    /// <summary>A pass that has been decided.</summary>
    public sealed class PassResult(IFootballer receiver, Vector3 targetPosition, Vector3 appliedForce, ePassType passType)
    {
        public IFootballer Receiver => receiver;
        public Vector3 TargetPosition => targetPosition;

        /// <summary>First velocity of the ball, m/s.</summary>
        public Vector3 AppliedForce => appliedForce;
        public ePassType PassType => passType;

        /// <summary>Only for the first pass of a one-two: where the passer runs for the return.</summary>
        public Vector3? RunPoint { get; init; }
    }

    /// <summary>
    /// Must run whenever the side changes, since both sides use this object and each has its own
    /// target goal.
    /// </summary>
    public void Setup(IFootballer[] team, IFootballer[] opponents, Vector3 _targetGoal, Vector3 _myGoal)
    {
        allyTeam = team;
        opponentTeam = opponents;
        targetGoal = _targetGoal;
        myGoal = _myGoal;
        // With no current ball the earlier position stays. The full name is needed because the
        // field Ball hides the class here.
        if (Touchline.Ball.Current is { } ball) Ball = ball.Place.Position;
    }

    public FieldZone GetZone(Vector3 pos)
    {
        // The sign carries the direction of attack. For a side playing from X 117 towards 0, a man
        // at X 30 has progress 0.74 and is in the final third.
        float length = targetGoal.X - myGoal.X;
        // Equal goals, as before the first Setup, would divide by zero; they count as the
        // defensive third. Points behind a goal line are held to 0 or 1.
        float progress = length == 0 ? 0 : FieldUtils.Clamp01((pos.X - myGoal.X) / length);
        return progress < 0.33f ? FieldZone.DefensiveThird : progress < 0.66f ? FieldZone.MiddleThird : FieldZone.FinalThird;
    }

    /// <summary>
    /// Uses the ball position stored by Setup, not the live one.
    /// </summary>
    public FieldZone GetBallZone() => GetZone(Ball);

    /// <summary>
    /// Counts men around the stored ball and goals, then takes the first rule that fits, so the
    /// order of the rules is their priority. Setup must have run for this side.
    /// </summary>
    public TeamTactic SelectBestTactic(IFootballer[] team, IFootballer[] opponent)
    {
        int nearOwnGoal = 0, onFlanks = 0, nearGoal = 0, opponentsAtBall = 0;
        float toBall = 0;
        foreach (var ally in allyTeam)
        {
            var place = ally.Position;
            if (Vector3.Distance(place, myGoal) < 25) nearOwnGoal++;
            if (Vector3.Distance(place, targetGoal) < 25) nearGoal++;
            if (IsNearSideline(place)) onFlanks++;
            // Adds each man's share, so the sum ends as the average distance to the ball. With no
            // men it stays 0.
            toBall += Vector3.Distance(place, Ball) / allyTeam.Length;
        }
        // Only the distance along the pitch counts: a man on the far wing but level with the ball
        // is included.
        foreach (var man in opponentTeam)
            if (MathF.Abs(man.Position.X - Ball.X) < 15) opponentsAtBall++;

        // Four opponents level with a deep ball mean a counter-attack, even late in a match the
        // side is winning. In the final third, men close together beat a ball on the flank. When
        // no case fits, control goes on to the general rules below.
        switch (GetBallZone())
        {
            case FieldZone.DefensiveThird when opponentsAtBall > 3: return TeamTactic.CounterAttack;
            case FieldZone.DefensiveThird when matchTime > 80 && nearOwnGoal >= 4 && teamScore > opponentScore: return TeamTactic.ParkTheBus;
            case FieldZone.FinalThird when nearGoal >= 2 && toBall < 15: return TeamTactic.Combo;
            case FieldZone.FinalThird when IsNearSideline(Ball): return TeamTactic.Cross;
        }
        // A side that is behind late goes long before its short passing is considered.
        if (matchTime > 75 && teamScore < opponentScore) return TeamTactic.LongBall;
        if (toBall < 12 && opponentsAtBall < 3) return TeamTactic.TikiTaka;
        return onFlanks < 3 ? TeamTactic.Auto : TeamTactic.WingAttack;
    }

    /// <summary>
    /// Judges by where the passer stands, not by the ball as SelectBestTactic does.
    /// </summary>
    public TeamTactic DetermineSecondaryTactic(IFootballer passer) => GetZone(passer.Position) switch
    {
        FieldZone.FinalThird => IsNearSideline(passer.Position) ? TeamTactic.Cross : TeamTactic.Combo,
        FieldZone.MiddleThird => IsUnmarked(passer) ? TeamTactic.TikiTaka : TeamTactic.CounterAttack,
        _ => TeamTactic.LongBall
    };

    /// <summary>How well a receiver fits a tactic.</summary>
    public float EvaluateTacticScore(IFootballer passer, IFootballer receiver, TeamTactic tactic)
    {
        // These two favour nobody, so their score can't change the choice of receiver.
        if (tactic is TeamTactic.LongBall or TeamTactic.Auto) return 0;

        var place = receiver.Position;
        float pass = Vector3.Distance(passer.Position, place), toGoal = Vector3.Distance(place, targetGoal);
        bool isFree = CountOpponentsNear(receiver, opponentTeam, MarkingRadius) == 0;
        switch (tactic)
        {
            case TeamTactic.WingAttack: return IsNearSideline(place) ? 10 : IsInBox(place) ? 8 : 0;
            // A free man 12 m away gets 15, a marked one at that distance 10, and a free one at 20
            // m only 5.
            case TeamTactic.TikiTaka: return (pass < 15 ? 10 : 0) + (isFree ? 5 : 0);
            case TeamTactic.CounterAttack: return (isFree && toGoal < 30 ? 10 : 0) + (pass > 20 ? 5 : 0);
            case TeamTactic.ParkTheBus: return (isFree && pass < 10 ? 10 : 0) + (toGoal > 40 ? 3 : 0);
            case TeamTactic.Combo: return (pass < 12 ? 8 : 0) + (toGoal < 25 ? 5 : 0) + (isFree ? 3 : 0);
            default:
                // Only Cross gets here. Without a passer on the flank and a receiver in the box
                // nothing counts; a free striker there gets 20.
                if (!IsNearSideline(passer.Position) || !IsInBox(place)) return 0;
                return (IsStriker(receiver) ? 15 : 0) + (Plays(receiver, AttackingMidfielders) ? 8 : 0) + (isFree ? 5 : 0);
        }
    }

    /// <summary>No opponent within the marking radius, its edge included.</summary>
    public bool IsUnmarked(IFootballer p)
    {
        var place = p.Position;
        // Written as "not greater", so that the edge counts as marked, and so would a distance
        // that is not a number.
        foreach (var opponent in opponentTeam)
            if (!(Vector3.Distance(place, opponent.Position) > MarkingRadius)) return false;
        return true;
    }

    /// <summary>
    /// Uses a tighter radius than IsUnmarked. With the default margin, a man whose nearest opponent
    /// is 6 m away is neither marked nor unmarked, so one is not the negation of the other.
    /// </summary>
    public bool IsMarked(IFootballer p) => AnyOpponentWithin(p.Position, 4.5f);

    public int CountOpponentsNear(IFootballer target, IFootballer[] opponents, float radius) => FieldUtils.CountOpponentsNearby(target.Position, opponents, radius);

    public bool IsOpponentNear(Vector3 pos) => AnyOpponentWithin(pos, 5);

    /// <summary>
    /// The edge counts as inside. A threshold of zero or less is met even with no opponent near.
    /// </summary>
    public bool IsCrowdedArea(Vector3 pos, float radius, int threshold)
    {
        int count = 0;
        foreach (var opponent in opponentTeam)
            if (Vector3.Distance(pos, opponent.Position) <= radius) count++;
        return count >= threshold;
    }

    /// <summary>
    /// Needs at least three opponents around the point, and doesn't check that the point lies in a
    /// box.
    /// </summary>
    public bool IsInCrowdedBox(Vector3 pos) => FieldUtils.CountOpponentsNearby(pos, opponentTeam, 10) > 2;

    /// <summary>An opponent stands beside the lane, between its ends.</summary>
    public bool IsPassBlocked(Vector3 from, Vector3 to, float hinhchieu) => IsAnyBlocking(from, to, opponentTeam, hinhchieu);

    public bool IsPassBlockedPass(Vector3 from, Vector3 to, float hinhci) => IsPassBlocked(from, to, hinhci);

    /// <summary>Also counts opponents behind the passer and beyond the receiver.</summary>
    public bool IsPathCrowded(Vector3 from, Vector3 to)
    {
        // The endless line is used here on purpose of the wider question; IsPassBlocked looks only
        // between the ends.
        foreach (var opponent in opponentTeam)
            if (Vector3.Distance(opponent.Position, ProjectPointOnLine(from, to, opponent.Position)) < 3.5f) return true;
        return false;
    }

    public bool IsOpponentOnPassLine(IFootballer passer, IFootballer receiver, IFootballer[] opponents, float dangerRadius)
    {
        Vector3 from = passer.Position, to = receiver.Position;
        foreach (var opponent in opponents)
        {
            var place = opponent.Position;
            // The closest point stays between the two men, so an opponent just beyond the receiver
            // still counts if he is within the radius of him. The angle drops those behind the
            // passer.
            if (Vector3.Distance(place, ClosestPointOnLine(from, to, place)) < dangerRadius && Geometry.Angle(to - from, place - from) < 90) return true;
        }
        return false;
    }

    /// <summary>
    /// Gives the first match in array order, who needn't be the one nearest to the passer.
    /// </summary>
    public IFootballer? FindIntercepterBetweenPasserAndTarget(IFootballer passer, Vector3 target, IFootballer[] opponents) =>
        FirstBesideWay(passer.Position, target, opponents, 1.5f);

    /// <summary>
    /// The angle is the whole opening: 60 reaches 30 degrees to either side of forward, the edge
    /// included.
    /// </summary>
    public int CountOpponentsInCone(Vector3 origin, Vector3 forward, float distance, float angle)
    {
        int count = 0;
        foreach (var opponent in opponentTeam)
            if (Vector3.Distance(origin, opponent.Position) <= distance && Geometry.Angle(forward, opponent.Position - origin) <= angle / 2) count++;
        return count;
    }

    public bool IsForwardPathBlocked(Vector3 from, Vector3 forwardDir, float maxDistance, float coneAngle)
    {
        // The distance limit is included but the edge of the cone isn't, unlike in
        // CountOpponentsInCone.
        foreach (var opponent in opponentTeam)
            if (Vector3.Distance(from, opponent.Position) <= maxDistance && Geometry.Angle(forwardDir, Geometry.Direction(opponent.Position - from)) < coneAngle / 2) return true;
        return false;
    }

    public IFootballer? GetNearestOpponent(IFootballer p) => Nearest(opponentTeam, p.Position);

    /// <summary>A second man stands by to play round the receiver's marker.</summary>
    public bool HasSupportIn2v1(IFootballer receiver)
    {
        // The marker is simply the nearest opponent, however far off. With no opponents there is
        // nobody to play round, and the answer is false.
        if (GetNearestOpponent(receiver) is not { } marker) return false;
        Vector3 place = receiver.Position, markerPlace = marker.Position;
        // The helper must be within 8 m of both men; the passer himself can be the one.
        foreach (var ally in allyTeam)
            if (ally != receiver && Vector3.Distance(ally.Position, place) < 8 && Vector3.Distance(ally.Position, markerPlace) < 8) return true;
        return false;
    }

    /// <summary>
    /// A flat bonus: one team-mate within 8 m gives 4, and more of them add nothing.
    /// </summary>
    public float EvaluateGroupSupport(IFootballer receiver)
    {
        foreach (var ally in allyTeam)
            if (ally != receiver && Vector3.Distance(ally.Position, receiver.Position) < 8) return 4;
        return 0;
    }

    /// <summary>
    /// Defensive midfielders count as well, through the Defenders mask.
    /// </summary>
    public bool IsDefender(IFootballer p) => Plays(p, Defenders);

    public int CountUnmarkedMidfielders(IFootballer[] team)
    {
        int count = 0;
        foreach (var man in team)
            if (Plays(man, CentralMidfielders) && IsUnmarked(man)) count++;
        return count;
    }

    public bool IsNearSideline(Vector3 pos) => pos.Z <= FlankWidth || pos.Z >= fieldWidth - FlankWidth;

    public bool IsNearTouchline(Vector3 pos) => IsNearSideline(pos);

    /// <summary>
    /// Looks at X alone, so it's true along the full width at both ends, corners included.
    /// </summary>
    public bool IsNearGoal(Vector3 pos) => pos.X <= 10 || pos.X >= fieldLength - 10;

    /// <summary>
    /// Keeps 1.5 m clear of the lines, which leaves room for a ball that runs on a little.
    /// </summary>
    public bool IsValidFieldPosition(Vector3 pos) => pos.X >= 1.5f && pos.X <= fieldLength - 1.5f && pos.Z >= 1.5f && pos.Z <= fieldWidth - 1.5f;

    /// <summary>
    /// Edges are outside. The distance to the goal line has no sign, so a spot just behind it
    /// counts too.
    /// </summary>
    public bool IsInPenaltyBox(Vector3 pos, Vector3 goal) => MathF.Abs(pos.X - goal.X) < BoxDepth && pos.Z > BoxSide && pos.Z < fieldWidth - BoxSide;

    public bool IsNearOppositeFlank(IFootballer passer, IFootballer receiver) => MathF.Abs(passer.Position.Z - receiver.Position.Z) > fieldWidth / 2;

    /// <summary>The passer stands wide and level with the box, where crosses come from.</summary>
    public bool IsFlankPass() => passer is { Position: var place } && IsNearSideline(place) && MathF.Abs(place.X - targetGoal.X) < BoxDepth;

    public Vector3 ClosestPointOnLine(Vector3 a, Vector3 b, Vector3 point)
    {
        // Two equal points have no direction, and dividing by their zero length would spoil the
        // result; the point itself is the answer.
        float length = Vector3.DistanceSquared(a, b);
        return length == 0 ? a : a + (b - a) * FieldUtils.Clamp01(Vector3.Dot(point - a, b - a) / length);
    }

    /// <summary>On the endless line through both points.</summary>
    public Vector3 ProjectPointOnLine(Vector3 a, Vector3 b, Vector3 p)
    {
        // The result may lie outside the two points. For a line from X 0 to 10 and a man at X 14
        // this gives 14, where ClosestPointOnLine gives 10.
        var way = Geometry.Direction(b - a);
        return a + way * Vector3.Dot(p - a, way);
    }

    /// <summary>The first of equally near ones.</summary>
    public static T? FindNearestPlayerToBall<T>(T[] players, Vector3 ballPosition) where T : class, IFootballer => Nearest(players, ballPosition);

    /// <summary>
    /// Compares squared distances, which have the same order and need no root. Skips null entries
    /// and gives null for an empty array.
    /// </summary>
    static T? Nearest<T>(T[] men, Vector3 to) where T : class, IFootballer
    {
        T? nearest = null;
        float least = float.PositiveInfinity;
        foreach (var man in men)
        {
            if (man == null) continue;
            float distance = Vector3.DistanceSquared(man.Position, to);
            if (distance >= least) continue;
            least = distance;
            nearest = man;
        }
        return nearest;
    }

    /// <summary>
    /// The attacked box only, never the side's own.
    /// </summary>
    bool IsInBox(Vector3 pos) => IsInPenaltyBox(pos, targetGoal);

    bool AnyOpponentWithin(Vector3 pos, float radius)
    {
        foreach (var opponent in opponentTeam)
            if (Vector3.Distance(pos, opponent.Position) < radius) return true;
        return false;
    }

    /// <summary>
    /// Measures how far along the way each man stands and drops those before the start or past the
    /// end. From X 0 to 20, a man at X 8 and 1 m aside is within a reach of 1.5; one at X -1 isn't,
    /// though he is near the start.
    /// </summary>
    static IFootballer? FirstBesideWay(Vector3 from, Vector3 to, IFootballer[] men, float reach)
    {
        var way = Geometry.Direction(to - from);
        float length = Vector3.Distance(from, to);
        foreach (var man in men)
        {
            float along = Vector3.Dot(man.Position - from, way);
            if (along >= 0 && along <= length && Vector3.Distance(man.Position, from + way * along) < reach) return man;
        }
        return null;
    }

    /// <summary>
    /// Positions are bit flags, so each mask joins several roles and one test covers them all.
    /// </summary>
    const Positions Strikers = Positions.ST | Positions.ST_L | Positions.ST_R;
    const Positions AttackingMidfielders = Positions.AMF | Positions.AMF_L | Positions.AMF_R;
    const Positions CentralMidfielders = Positions.CM | Positions.CM_L | Positions.CM_R;
    const Positions Defenders = Positions.CB | Positions.CB_L | Positions.CB_R | Positions.LB | Positions.RB | Positions.DMF | Positions.DMF_L | Positions.DMF_R;

    /// <summary>
    /// One shared bit is enough; the man needn't have all the roles of the mask.
    /// </summary>
    static bool Plays(IFootballer man, Positions roles) => (man.Role & roles) != 0;

    static bool IsStriker(IFootballer man) => Plays(man, Strikers);
}
