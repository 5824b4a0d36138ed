/*
 * Chooses the next pass of the man with the ball. GetBestPass stores teams, goals, passer and
 * tactic, tries a wall pass, and otherwise hands the best receiver to PassTo. FindBestReceiver
 * reads what is common to the pass once into PasserSituation, then scores mates against it; a null
 * score rules a mate out. If nobody is left, AnyReachable picks by clear lanes and then by room.
 * The stored state outlives the call, so a later PassTo works with the last passer.
 */
using System.Numerics;
using Turf;

namespace Touchline;

// Who gets the ball in open play.
partial class SmartPassSystem
{
    const int SkilledPasser = 172; // passing and long balls together; such a man doesn't pass to anybody offside

    /// <summary>The next pass of a man with the ball; none when he has no team-mates.</summary>
    public PassResult? GetBestPass(IFootballer _passer, IFootballer[] team, IFootballer[] opponents, Vector3 _targetGoal, Vector3 _myGoal)
    {
        // Setup comes first because the situation, the scores and the prediction read the stored
        // teams and goal. The passer and the tactic must also be in place before a receiver is
        // scored and PassTo is called.
        Setup(team, opponents, _targetGoal, _myGoal);
        passer = _passer;
        if (autoTacticEnabled) selectedTactic = SelectBestTactic(team, opponents);

        if (TryTriggerWallPass(_passer, out var wallPass)) return wallPass;
        // The zero target asks PassTo to predict where the receiver will run.
        return FindBestReceiver(_passer) is { } receiver ? PassTo(receiver, Vector3.Zero) : null;
    }

    /// <summary>The receiver that was imposed, else the team-mate with the best score, else anybody reachable.</summary>
    public IFootballer? FindBestReceiver(IFootballer passer)
    {
        // An imposed receiver skips the scoring, with its distance and offside rules, but must be
        // in the stored team and not be the passer.
        if (manualTargetReceiver is { } imposed && imposed != passer && Array.IndexOf(allyTeam, imposed) >= 0) return imposed;

        var situation = new PasserSituation(this, passer);
        IFootballer? best = null;
        float bestScore = float.MinValue;
        foreach (var mate in allyTeam)
        {
            // Empty places in the team are allowed. On equal scores the earlier man stays, so the
            // team's order decides.
            if (mate == null || mate == passer || Score(mate, situation) is not { } score || score <= bestScore) continue;
            bestScore = score;
            best = mate;
        }
        return best ?? AnyReachable(passer);
    }

    /// <summary>What is the same for every receiver of one pass.</summary>
    readonly struct PasserSituation(SmartPassSystem system, IFootballer passer)
    {
        /// <summary>
        /// Read once when the situation is made; it must be built after Setup, as zones, attack
        /// direction and pressure come from the stored state.
        /// </summary>
        public readonly IFootballer Passer = passer;
        public readonly Vector3 Place = passer.Position, Run = passer.Velocity;
        public readonly Vector3 Attack = Geometry.Direction(system.targetGoal - passer.Position);
        public readonly FieldZone Zone = system.GetZone(passer.Position), BallZone = system.GetBallZone();
        public readonly TeamTactic Secondary = system.DetermineSecondaryTactic(passer);
        public readonly bool IsPressed = system.CanAnyoneReachSoon(passer);
        public readonly bool SeesOffside = passer.PassingSkill + passer.LongBallSkill >= SkilledPasser;
    }

    /// <summary>None when the pass is out of the question.</summary>
    float? Score(IFootballer mate, in PasserSituation from)
    {
        if (from.SeesOffside && mate.IsOffside) return null;
        var place = mate.Position;
        float distance = Vector3.Distance(from.Place, place);
        // Both fields add up to the least distance, so raising either one rules out more near
        // receivers.
        if (distance < minPassDistance + hesokhoangcach) return null;

        var way = Geometry.Direction(place - from.Place);
        // The cosine of the angle between pass and goal: 1 straight at goal, 0 square, below 0
        // backwards.
        float forward = Vector3.Dot(way, from.Attack);
        if (forward < 0 && distance > maxBackPassDistance) return null;

        int near = CountOpponentsNear(mate, opponentTeam, MarkingRadius);
        bool isUnmarked = IsUnmarked(mate), isCrowded = IsInCrowdedBox(place), isBlocked = IsPassBlocked(from.Place, place, LaneWidth);
        var zone = GetZone(place);

        float score = 0;
        // The largest single rewards, and they add to the next one: a free striker 10 m from the
        // passer, near goal and well forward, gets 17 + 10 before tactics.
        if (from.BallZone == FieldZone.FinalThird && near == 0 && Vector3.Distance(place, targetGoal) < 20) score += IsStriker(mate) ? 17 : 12;
        if (distance < 15 && near == 0) score += forward > 0.5f ? 10 : 6;

        score += EvaluateTacticScore(from.Passer, mate, selectedTactic);
        // The passer's second tactic counts half, so it shades the choice made by the main one.
        score += 0.5f * EvaluateTacticScore(from.Passer, mate, from.Secondary);
        score += EvaluateGroupSupport(mate);
        if (HasSupportIn2v1(mate)) score += 3;

        if (!isUnmarked) score -= 1.5f * near;
        if (isCrowded) score -= distance < 10 ? 8 : 5;
        // A blocked lane costs nothing here if the receiver is running along it.
        if (isBlocked && !RunsAlong(mate.Velocity, way)) score -= 4;

        // Under pressure a near, unmarked man gains 5, while a pass more than 75° off the passer's
        // own run loses 3, as he would have to turn for it.
        if (from.IsPressed)
        {
            if (distance < 15 && isUnmarked) score += 5;
            if (Geometry.Angle(way, Geometry.Direction(from.Run)) > 75) score -= 3;
            if (forward < 0 && distance < maxBackPassDistance && isBlocked) score -= 6;
        }

        if (from.Zone == FieldZone.DefensiveThird && zone == FieldZone.DefensiveThird) score -= 4;
        if (forward > 0.7f) score += 2;
        // From the final third a pass out of it loses 4 and a defender 3 more, so a defender
        // further back starts 7 down.
        if (from.Zone == FieldZone.FinalThird)
        {
            if (zone != FieldZone.FinalThird) score -= 4;
            if (IsDefender(mate)) score -= 3;
        }
        return score;
    }

    /// <summary>
    /// The least speed of 1.5 keeps a nearly standing man, whose direction means little, from
    /// counting as a runner.
    /// </summary>
    static bool RunsAlong(Vector3 run, Vector3 lane) => run.Length() > 1.5f && Geometry.Angle(lane, run) < 30;

    /// <summary>An opponent is less than half a second away at his present speed.</summary>
    bool CanAnyoneReachSoon(IFootballer man)
    {
        // Direction of the run isn't looked at: a man 3 m away at 7 m/s counts, since 3 < 3.5, and
        // a standing one doesn't.
        foreach (var opponent in opponentTeam)
            if (Vector3.Distance(opponent.Position, man.Position) < 0.5f * opponent.Velocity.Length()) return true;
        return false;
    }

    /// <summary>Used when every team-mate was out of the question: the nearest with a clear lane, else whoever has most room.</summary>
    IFootballer? AnyReachable(IFootballer passer)
    {
        var place = passer.Position;
        // Sorted by distance, so both the first entry and the first match found below are the
        // nearest.
        var clear = allyTeam
            .Where(mate => mate != null && mate != passer && Vector3.Distance(mate.Position, place) > minPassDistance
                && !IsInCrowdedBox(mate.Position) && !IsPassBlocked(place, mate.Position, LaneWidth))
            .OrderBy(mate => Vector3.Distance(mate.Position, place)).ToList();

        var chosen = clear.FirstOrDefault();
        if (GetBallZone() == FieldZone.FinalThird && chosen != null && Vector3.Distance(chosen.Position, place) > 15)
        {
            var attack = Geometry.Direction(targetGoal - place);
            // Takes the nearest man within about 12° of square to the attack, as a cosine below
            // 0.2 means. If there is none, chosen becomes null and the choice by room below
            // applies.
            chosen = clear.Find(mate => MathF.Abs(Vector3.Dot(Geometry.Direction(mate.Position - place), attack)) < 0.2f);
        }
        // Lanes and least distance no longer matter here. An unmarked man 20 m away with nobody
        // near and no support gets 5 + 1 = 6. Without any team-mate the result is null, and
        // GetBestPass then gives no pass.
        return chosen ?? allyTeam.Where(mate => mate != null && mate != passer).MaxBy(mate =>
            (IsUnmarked(mate) ? 5 : 0) + (HasSupportIn2v1(mate) ? 3 : 0) - CountOpponentsNear(mate, opponentTeam, MarkingRadius)
            + 2 * FieldUtils.Clamp01(1 - Vector3.Distance(mate.Position, place) / 40));
    }

    /// <summary>0 for a safe receiver, down to -8.</summary>
    public float PenalizeRiskyReceiver(IFootballer receiver, IFootballer passer) =>
        (IsUnmarked(receiver) ? 0 : -2) + (IsInCrowdedBox(receiver.Position) ? -3 : 0) + (IsPathCrowded(passer.Position, receiver.Position) ? -3 : 0);
}
