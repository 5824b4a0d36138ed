/*
 * Chooses passes for special situations: a one-two past a nearby opponent, a ball to the best man
 * in the box, an indirect free kick, and a switch to a team-mate with the better shot. The one-two
 * starts in TryTriggerWallPass, which finds a run point, then a wall player for it, then the spot
 * where he meets the ball. These steps read the stored teams and target goal, so Setup must have
 * run for the passer's side. GetBestPassToScore and GetBestPassFreeKick run Setup themselves,
 * while the shooting methods work from their arguments alone.
 */
using System.Numerics;
using Turf;

namespace Touchline;

// One-twos, passes into the box, indirect free kicks and the better placed shooter.
partial class SmartPassSystem
{
    /// <summary>
    /// TryTriggerWallPass compares this with the passer's LastWallPassTime but doesn't set that
    /// time, so deciding on a one-two doesn't by itself start the pause.
    /// </summary>
    const float WallPassPause = 4; // s of real time between two one-twos of the same man

    /// <summary>
    /// One opponent isn't a crowd: it takes two within 3.5 m, the edge included.
    /// </summary>
    bool IsCrowded(Vector3 pos) => IsCrowdedArea(pos, 3.5f, 2);

    /// <summary>A pass into the run of a team-mate who can play it back past the defence.</summary>
    public bool TryTriggerWallPass(IFootballer passer, out PassResult? passRS)
    {
        // Stays null on each false return; only the last step fills it.
        passRS = null;
        var place = passer.Position;
        var attack = Geometry.Direction(targetGoal - place);
        // The cheap tests come first. Closer than 10 m to goal there is no room left for a run of
        // 8 m.
        if (Clock.RealTime - passer.LastWallPassTime < WallPassPause || Vector3.Distance(place, targetGoal) < 10) return false;
        if (!IsManToBeat(place, attack)) return false;
        // The run point must be known first, because WallPlayer prefers the man nearest to it.
        // Either one missing ends the attempt.
        if (FreeRunPoint(place, attack) is not { } runPoint || WallPlayer(passer, attack, runPoint) is not { } receiver) return false;

        var type = DeterminePassType(passer, receiver);
        // The point is partly random, so it's fetched once and used for both target and force. A
        // second call could give another spot, and the force would no longer fit the target.
        var point = FindBestWallPassReturnPoint(passer, receiver);
        passRS = new(receiver, point, CalculateSmartPassForce(place, point, passer, receiver), type) { RunPoint = runPoint };
        return true;
    }

    /// <summary>A one-two gets round somebody who stands in the way.</summary>
    bool IsManToBeat(Vector3 place, Vector3 attack)
    {
        // Only men in front count: one 3 m straight ahead is to be beaten, one 3 m behind has an
        // angle of 180 and is ignored.
        foreach (var opponent in opponentTeam)
        {
            var way = opponent.Position - place;
            if (way.Length() < 7 && Geometry.Angle(way, attack) < 60) return true;
        }
        return false;
    }

    /// <summary>8 m ahead, or a little to either side when defenders crowd there.</summary>
    Vector3? FreeRunPoint(Vector3 place, Vector3 attack)
    {
        var ahead = place + attack * 8;
        if (!IsCrowded(ahead)) return ahead;
        // Level and square to the attack. From (50, 0, 38) towards a goal at (117, 0, 38), the
        // points tried are X 58 with Z 38, then 35, then 41. When all three are crowded the result
        // is null and there is no one-two.
        var side = Geometry.Direction(Vector3.Cross(Vector3.UnitY, attack)) * 3;
        return !IsCrowded(ahead + side) ? ahead + side : !IsCrowded(ahead - side) ? ahead - side : null;
    }

    /// <summary>
    /// Picks the free team-mate nearest to the run point, so that his return pass is short. Gives
    /// null when nobody passes all the tests.
    /// </summary>
    IFootballer? WallPlayer(IFootballer passer, Vector3 attack, Vector3 runPoint)
    {
        var place = passer.Position;
        IFootballer? best = null;
        float nearest = float.PositiveInfinity;
        foreach (var mate in allyTeam)
        {
            if (mate == null || mate == passer) continue;
            var at = mate.Position;
            float distance = Vector3.Distance(place, at), toRunPoint = Vector3.Distance(at, runPoint);
            // The man must be more than 4 m away and within 75 degrees of the attack.
            // CanDoWallPass also wants him unmarked and at most 12 m away, so that is the limit
            // that decides inside the 14 m.
            if (distance <= 4 || distance >= 14 || toRunPoint >= nearest || !CanDoWallPass(passer, mate) || Geometry.Angle(at - place, attack) >= 75) continue;
            if (IsOpponentNear(at) || IsPassBlocked(place, at, LaneWidth)) continue;
            // Set only after the last test, so a man whose lane is blocked can't shut out a free
            // one farther from the run point.
            nearest = toRunPoint;
            best = mate;
        }
        return best;
    }

    /// <summary>Where the wall player meets the ball; it varies a little from call to call.</summary>
    public Vector3 FindBestWallPassReturnPoint(IFootballer passer, IFootballer receiver)
    {
        Vector3 place = receiver.Position, run = receiver.Velocity;
        var toGoal = Geometry.Direction(targetGoal - place);
        // Leads him mostly towards goal, partly along his own run. The lead is 5 m for a standing
        // man, 6.5 m at 3 m/s and 8 m from 6 m/s upwards.
        var lead = Geometry.Direction(0.7f * toGoal + 0.3f * Geometry.Direction(run)) * (5 + 3 * MathF.Min(run.Length() / 6, 1));
        float passerToGoal = Vector3.Distance(passer.Position, targetGoal);

        // Remains the answer when all five samples fall outside the valid field.
        var best = place + lead;
        float bestScore = float.MinValue;
        for (int i = 0; i < 5; i++)
        {
            // The random shift moves the point only in X and Z; its height is set to 0.
            var around = Chance.InSphere() * 2;
            var point = new Vector3(place.X + lead.X + around.X, 0, place.Z + lead.Z + around.Z);
            if (!IsValidFieldPosition(point)) continue;

            // At most 9: 3 for being nearer to goal than the passer, 2 for space, 2 for an open
            // lane and up to 2 for direction. A free, open point straight towards goal but no
            // nearer than the passer gets 6.
            float score = (Vector3.Distance(point, targetGoal) < passerToGoal ? 3 : 0)
                + (IsCrowded(point) ? 0 : 2)
                + (IsPassBlocked(place, point, LaneWidth) ? 0 : 2)
                + 2 * Vector3.Dot(toGoal, Geometry.Direction(point - place));
            if (score <= bestScore) continue;
            bestScore = score;
            best = point;
        }
        return best;
    }

    /// <summary>Where the man who began the one-two gets the ball back.</summary>
    public Vector3 GetBestWallReturnPoint(IFootballer passer, IFootballer WallpassReciever)
    {
        Vector3 place = passer.Position, wall = WallpassReciever.Position;
        var toGoal = Geometry.Direction(targetGoal - place);
        var run = Geometry.Direction(passer.Velocity);
        var side = Geometry.Direction(Vector3.Cross(toGoal, Vector3.UnitY)) * 1.5f;
        ReadOnlySpan<Vector3> candidates = [place + toGoal * 5, place + run * 4.5f, place + toGoal * 4 + side, place + toGoal * 4 - side];

        // Straight ahead is the fallback when each spot has an opponent within 5 m or a crowd
        // around it.
        var best = candidates[0];
        float bestScore = float.MinValue;
        foreach (var point in candidates)
        {
            if (IsOpponentNear(point) || IsCrowded(point)) continue;
            // A blocked lane costs 5, as much as the best direction can earn, but doesn't rule the
            // spot out. The distance term peaks at 6 m: the spot 5 m ahead gets 2.5 of 3, the one
            // 4.5 m along the run 2.25.
            float score = (IsNearSideline(point) ? -3 : 0)
                + (IsPassBlocked(wall, point, LaneWidth) ? -5 : 0)
                + 5 * Vector3.Dot(toGoal, Geometry.Direction(point - wall))
                + 3 * FieldUtils.Clamp01(1 - MathF.Abs(Vector3.Distance(place, point) - 6) / 6)
                + 3 * Vector3.Dot(run, Geometry.Direction(point - place));
            if (score <= bestScore) continue;
            bestScore = score;
            best = point;
        }
        return best;
    }

    /// <summary>
    /// Unmarked means nobody within MarkingRadius, 7 m by default, so a change to that margin also
    /// changes who can act as the wall.
    /// </summary>
    public bool CanDoWallPass(IFootballer passer, IFootballer receiver) =>
        IsUnmarked(receiver) && Vector3.Distance(passer.Position, receiver.Position) <= 12;

    /// <summary>
    /// Works like FreeRunPoint with 4 m to the side, but always gives a point: when all three are
    /// crowded it returns the one straight ahead.
    /// </summary>
    public Vector3 FindWallPassTargetPoint(IFootballer passer, IFootballer receiver)
    {
        var attack = Geometry.Direction(targetGoal - passer.Position);
        var ahead = passer.Position + attack * 8;
        if (!IsCrowded(ahead)) return ahead;
        var side = Geometry.Direction(Vector3.Cross(attack, Vector3.UnitY)) * 4;
        return !IsCrowded(ahead + side) ? ahead + side : !IsCrowded(ahead - side) ? ahead - side : ahead;
    }

    /// <summary>From the box or the flank beside it to the man in the box with the best chance; none when there is nobody better.</summary>
    public PassResult? GetBestPassToScore(IFootballer _passer, IFootballer[] team, IFootballer[] opponents, Vector3 _targetGoal, Vector3 _myGoal)
    {
        // Setup and the stored passer must come before the next test: IsFlankPass reads both the
        // passer and the goal, IsInBox the goal.
        Setup(team, opponents, _targetGoal, _myGoal);
        passer = _passer;
        if (!IsFlankPass() && !IsInBox(_passer.Position)) return null;
        return FindBestBoxReceiverFromFlank(_passer, out var receiver, out var leadPoint) ? PassTo(receiver!, leadPoint) : null;
    }

    /// <summary>
    /// Rates each team-mate in the attacked box by the spot 2.5 m nearer to goal where he'd meet
    /// the ball. On false the receiver is null and leadPoint is zero, so check the result before
    /// using them.
    /// </summary>
    public bool FindBestBoxReceiverFromFlank(IFootballer passer, out IFootballer? bestReceiver, out Vector3 leadPoint)
    {
        bestReceiver = null;
        leadPoint = Vector3.Zero;
        var place = passer.Position;
        float passerToGoal = Vector3.Distance(place, targetGoal), bestScore = float.MinValue;
        foreach (var mate in allyTeam)
        {
            if (mate == null || mate == passer) continue;
            var at = mate.Position;
            float distance = Vector3.Distance(at, targetGoal);
            // The receiver must be strictly nearer to goal than the passer, and over 4 m from him.
            if (Vector3.Distance(at, place) <= 4 || !IsInBox(at) || distance >= passerToGoal) continue;

            var toGoal = Geometry.Direction(targetGoal - at);
            var lead = at + toGoal * 2.5f;
            // The lead can leave the valid field although the man is in it. With the goal at X
            // 117, a man 3 m straight out gets X 116.5, beyond the limit of 115.5, and is skipped.
            if (!IsValidFieldPosition(lead)) continue;

            // The 8 is the same for all and doesn't affect the order. A man 6 m from goal gets 1.8
            // for distance, and a blocked lane costs 4, more than being a striker earns. Opponents
            // within 4 m cost 1.5 each, but no more than 3 together.
            float score = 8 + (IsCrowded(lead) ? -2 : 0) + (IsPassBlocked(place, lead, LaneWidth) ? -4 : 0)
                + 3 * FieldUtils.Clamp01(1 - distance / 15)
                + 5 * Vector3.Dot(Geometry.Direction(at - place), toGoal)
                + (IsStriker(mate) ? 3 : 0) + (HasSupportIn2v1(mate) ? 2 : 0)
                - 1.5f * Math.Min(CountOpponentsNear(mate, opponentTeam, 4), 2);
            if (score <= bestScore) continue;
            bestScore = score;
            bestReceiver = mate;
            leadPoint = lead;
        }
        return bestReceiver != null;
    }

    /// <summary>To one of the men nearest to goal; a good passer finds the very nearest.</summary>
    public PassResult? GetBestPassFreeKick(IFootballer? passer, IFootballer[] teammates, IFootballer[] opponents, Vector3 targetGoal, int topN)
    {
        // The parameter hides the targetGoal field, while myGoal is the stored one and stays as it
        // was.
        Setup(teammates, opponents, targetGoal, myGoal);
        this.passer = passer;
        if (passer == null) return null;

        // Nearest first, which nearest[0] below relies on. A topN of zero or less leaves the list
        // empty and gives no pass.
        var nearest = teammates.Where(mate => mate != null && mate != passer).OrderBy(mate => Vector3.Distance(mate.Position, targetGoal)).Take(topN).ToList();
        if (nearest.Count == 0) return null;

        // Skills of 70 and 90 give 0.8. A drawn share above that picks any man on the list, who
        // may still be the nearest.
        float accuracy = FieldUtils.Clamp01((passer.PassingSkill + passer.LongBallSkill) / 2 / 100f);
        var receiver = Chance.Share() > accuracy ? Chance.Pick(nearest) : nearest[0];

        var from = passer.Position;
        var target = PredictTargetPoint(passer, receiver, ePassType.Long);
        // A prediction at the origin counts as none, and the ball goes to where the receiver
        // stands.
        if (Geometry.Same(target, Vector3.Zero)) target = receiver.Position;
        float height = CalculateSmartHeight(from, target, passer, receiver);
        float speed = 1.4f * CalculateSmartVelocity(from, target, height, passer, receiver, ePassType.Long);
        // Height and speed are raised after the speed was worked out, so the speed isn't fitted
        // anew to the extra 2.5 m. Together with the 1.4 above, a blocked kick gets 1.54 times the
        // usual speed.
        if (IsPassBlocked(from, target, LaneWidth))
        {
            speed *= 1.1f;
            height += 2.5f;
        }
        return new(receiver, target, CalculateAppliedForce(from, target, speed, height, ePassType.Long), ePassType.Long);
    }

    /// <summary>A team-mate close by who sees more of the goal or is nearer to it, with nobody in his way.</summary>
    public T? FindBetterShootingTeammateAdvanced<T>(T self, T[] teammates, IFootballer[] opponents, Vector3 goalLeftPost, Vector3 goalRightPost,
        float maxSearchRadius, float minAngleAdvantage, float minDistanceAdvantage, float opponentBlockThreshold) where T : class, IFootballer
    {
        var place = self.Position;
        var goal = (goalLeftPost + goalRightPost) / 2;
        float ownAngle = CalculateShootingAngle(place, goalLeftPost, goalRightPost), ownDistance = Vector3.Distance(place, goal);
        T? best = null;
        // Starting from zero means a team-mate has to be better than the shooter himself;
        // otherwise the result is null.
        float bestGain = 0;
        foreach (var mate in teammates)
        {
            var at = mate.Position;
            if (mate == self || Vector3.Distance(at, place) > maxSearchRadius) continue;

            // Degrees and metres weigh the same: 6 degrees wider but 2 m farther from goal is a
            // gain of 2.
            float wider = CalculateShootingAngle(at, goalLeftPost, goalRightPost) - ownAngle, nearer = ownDistance - Vector3.Distance(at, goal);
            float gain = 0.5f * wider + 0.5f * nearer;
            // A positive gain isn't enough: the angle or the distance must also beat its own
            // minimum. The loop over opponents comes last, for men who would win.
            if (gain <= bestGain || (wider <= minAngleAdvantage && nearer <= minDistanceAdvantage)) continue;
            if (IsLineBlockedByOpponent(at, goal, opponents, opponentBlockThreshold)) continue;
            bestGain = gain;
            best = mate;
        }
        return best;
    }

    public float CalculateShootingAngle(Vector3 playerPos, Vector3 leftPost, Vector3 rightPost) => Geometry.Angle(leftPost - playerPos, rightPost - playerPos);

    public float DistanceToGoalCenter(Vector3 playerPos, Vector3 leftPost, Vector3 rightPost) => Vector3.Distance(playerPos, (leftPost + rightPost) / 2);

    public bool IsLineBlockedByOpponent(Vector3 from, Vector3 to, IFootballer[] opponents, float threshold) => FirstBesideWay(from, to, opponents, threshold) != null;

    /// <summary>
    /// The limits belong to the lower class: exactly 60 is Medium and exactly 30 is Narrow.
    /// </summary>
    public string GetShootingAngleType(float angle) => angle > 60 ? "Wide" : angle > 30 ? "Medium" : "Narrow";
}
