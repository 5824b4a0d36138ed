/*
 * Finds a pass in three steps: FindPassPositions lays out places around a team-mate, CanSeeTarget
 * drops those an opponent closes, and Score ranks the rest. CollectChoices runs these steps over
 * the team-mates and leaves the survivors in two static lists, from which Find takes one choice
 * and the Available methods take sorted copies. Later searches overwrite the lists, the threats
 * and passPoints, so results must be copied out before the next one starts. WatchThreats has to
 * run before the private CanSeeTarget, which reads the opponents' predicted places from the static
 * array.
 */
using System.Numerics;
using Turf;

namespace Touchline;

// Where he can pass to: places around every team-mate, less those that an opponent can cut off, the best one chosen.
public abstract partial class PlayerBase
{
    const int PassPoints = 15; // one more than can be used

    public enum PassType { ShortPass = 0, LongPass = 1, ThroughtPass = 2 }

    /// <summary>A pass worth playing; without an option name there is none.</summary>
    public readonly record struct PassTarget(PassType _PassType, string? _OptionName, Vector3 _Position, PlayerBase? _ActualTarget, float _PassPower)
    {
        /// <summary>
        /// A default PassTarget has a null name, which is how WithPower reports that a search found
        /// nothing.
        /// </summary>
        public bool IsValid => !string.IsNullOrEmpty(_OptionName);
    }

    /// <summary>A place that no opponent cuts off.</summary>
    public readonly record struct PassChoice(PassType Type, string? OptionName, PlayerBase Receiver, Vector3 Position, float Score);

    /// <summary>
    /// The values index _found, so they must run from 0 without gaps, and that array needs a slot
    /// for each.
    /// </summary>
    enum Search { Best, BestLong, BestOfAll }

    // Scratch of the search, which runs on the main thread only.
    static readonly List<PassChoice> shortChoices = new(160), longChoices = new(160);
    /// <summary>
    /// Grows but does not shrink: entries past the current number of opponents are left from
    /// earlier calls, so the count has to travel with it.
    /// </summary>
    static Vector3[] threats = new Vector3[16];

    /// <summary>
    /// Only as many entries as FindPassPositions last returned belong to the latest team-mate; the
    /// rest are leftovers.
    /// </summary>
    public readonly ThroughtPassPoint[] passPoints = new ThroughtPassPoint[PassPoints];

    // Several behaviours ask for the same search in one frame.
    readonly (long Frame, bool Unchecked, PassTarget Found)[] _found = new (long, bool, PassTarget)[3];

    /// <summary>The best short or long pass.</summary>
    public PassTarget FindPassTarget(PlayerBase[] teammates, Vector3 targetGoalNetPosition, bool ignoreChecks) => Find(Search.Best, teammates, ignoreChecks);

    /// <summary>A long pass, the safest rather than the boldest.</summary>
    public PassTarget FindLongPassTarget(PlayerBase[] teammates, Vector3 targetGoalNetPosition, bool ignoreChecks) => Find(Search.BestLong, teammates, ignoreChecks);

    /// <summary>As <see cref="FindPassTarget"/>, also far back.</summary>
    public PassTarget FindPassTargetSet(PlayerBase[] teammates, Vector3 targetGoalNetPosition, bool ignoreChecks) => Find(Search.BestOfAll, teammates, true);

    PassTarget Find(Search search, PlayerBase[] teammates, bool ignoreChecks)
    {
        ref var last = ref _found[(int)search];
        // Frame 0 is excluded because an unused slot also holds frame 0 and would pass for an
        // answer. The team-mates are not part of the key, so the first answer of a frame stands
        // for that search and ignoreChecks.
        if (last.Frame == Clock.Frame && last.Unchecked == ignoreChecks && Clock.Frame > 0) return last.Found;

        CollectChoices(teammates, ignoreChecks);
        // BestLong takes the lowest score among the long passes alone; the other two searches take
        // the highest across both lists.
        last = (Clock.Frame, ignoreChecks, search == Search.BestLong ? WithPower(LowestOf(longChoices)) : WithPower(HighestOf(shortChoices, longChoices)));
        return last.Found;
    }

    /// <summary>Every possible pass, best first; null when there is none.</summary>
    public PassChoice[]? AvailablePassTargets(PlayerBase[] possibleTeammates, Vector3 targetGoalNetPosition)
    {
        CollectChoices(possibleTeammates, ignoreChecks: true);
        // The sorted choices go into a new array, which stays intact when the next search clears
        // the lists. A place open to both kinds of pass appears twice, once in each kind.
        return shortChoices.Count + longChoices.Count == 0 ? null : [.. shortChoices.Concat(longChoices).OrderByDescending(choice => choice.Score)];
    }

    public PassChoice[]? AvailableLongPassTargets(PlayerBase[] possibleTeammates, Vector3 targetGoalNetPosition)
    {
        CollectChoices(possibleTeammates, ignoreChecks: true);
        return longChoices.Count == 0 ? null : [.. longChoices.OrderByDescending(choice => choice.Score)];
    }

    /// <summary>
    /// The strict comparison keeps the earlier of equal scores, so a short pass wins a tie with a
    /// long one.
    /// </summary>
    static PassChoice? HighestOf(List<PassChoice> first, List<PassChoice> second)
    {
        PassChoice? best = null;
        foreach (var choice in first)
            if (best == null || choice.Score > best.Value.Score) best = choice;
        foreach (var choice in second)
            if (best == null || choice.Score > best.Value.Score) best = choice;
        return best;
    }

    static PassChoice? LowestOf(List<PassChoice> choices)
    {
        PassChoice? best = null;
        foreach (var choice in choices)
            if (best == null || choice.Score <= best.Value.Score) best = choice;
        return best;
    }

    PassTarget WithPower(PassChoice? choice)
    {
        if (choice is not { } pass) return default;
        var settings = EngineSettings.Current;
        Vector3 from = Position, way = pass.Position - from;
        // Power is the product of two curves: one over the angle between the line to the receiver
        // and the line of the pass, one over the pass length. With the receiver 10 m straight
        // ahead and the place another 10 m to his side, they are read at 45 degrees and about 14.1
        // m.
        float power = settings.PassPowerByPassAngleCurve.At(Geometry.Angle(pass.Receiver.Position - from, way)) *
            settings.PassPowerByAngledPassDistanceCurve.At(way.Length());
        return new(pass.Type, pass.OptionName, pass.Position, pass.Receiver, power);
    }

    void CollectChoices(PlayerBase[] teammates, bool ignoreChecks)
    {
        shortChoices.Clear();
        longChoices.Clear();
        var match = MatchManager.Current;
        var settings = EngineSettings.Current;
        // A side with TeamId 0 faces GameTeam2, one with another id faces GameTeam1.
        var opponents = (GameTeam.TeamId != 0 ? match.GameTeam1 : match.GameTeam2).GamePlayers;
        float looksAhead = settings.CanSeePredictPositionVelocityMod;
        // Once for the whole search, as the opponents' places do not depend on the team-mate being
        // tried.
        WatchThreats(opponents, looksAhead);

        var from = Position;
        foreach (var mate in teammates)
        {
            if (mate == this || !mate.PlayerController.IsPhysicsEnabled || mate.m_isInOffside) continue;
            // ignoreChecks lifts only this test; the offside, physics and goalkeeper tests around
            // it still apply.
            if (!ignoreChecks && !DoesItMakeSenseToFindThisTeammate(mate)) continue;
            if (mate.IsGK && mate.GetBehaviour(nameof(GKShieldBehaviour)) is GKShieldBehaviour { IsOnJump: true }) continue;

            int count = FindPassPositions(mate);
            var mateAt = mate.Position;
            for (int i = 0; i < count; i++)
            {
                ref readonly var point = ref passPoints[i];
                float distance = Vector3.Distance(point.Position, from);
                // The place must be nearer to the receiver than to the passer: one 12 m from the
                // passer and 15 m from the receiver is dropped.
                if (distance <= settings.MinimumPassDistance || Vector3.Distance(point.Position, mateAt) >= distance) continue;

                var (isShortFree, isLongFree) = CanSeeTarget(point.PassTypes, mate, point.Position, opponents.Length);
                if (!isShortFree && !isLongFree) continue;
                float score = Score(point, distance, match, settings);
                if (isShortFree) shortChoices.Add(new(PassType.ShortPass, point.OptionName, mate, point.Position, score));
                // A goalkeeper gets short passes only. The added priority shifts long passes
                // against short ones when HighestOf compares both lists.
                if (isLongFree && !mate.IsGK) longChoices.Add(new(PassType.LongPass, point.OptionName, mate, point.Position, score + settings.PassingCrossPriority));
            }
        }
    }

    /// <summary>
    /// Sums ground gained, distance from the pitch's long middle line weighted by ball progress,
    /// pass length and the option's own priority. The ground is cut off at 0 because MathF.Pow
    /// gives NaN for a negative base with a fractional exponent, and NaN would upset the
    /// comparisons.
    /// </summary>
    float Score(in ThroughtPassPoint point, float distance, MatchManager match, EngineSettings settings) =>
        MathF.Pow(MathF.Max(0, XPower(match.fieldEndX, point.Position)), settings.XPowerPow)
        + MathF.Abs(match.fieldEndY * 0.5f - point.Position.Z) * GameTeam.BallProgress * settings.PassingMiddlePriority
        + distance * settings.PassingOptionDistanceToPriority
        + settings.PassingOptionPriorityPower * point.Priority;

    /// <summary>Writes the places to pass to for one team-mate to <see cref="passPoints"/> and returns their number.</summary>
    public int FindPassPositions(PlayerBase targetPlayer)
    {
        var settings = EngineSettings.Current;
        float looksAhead = settings.CanSeePredictPositionVelocityMod;
        Vector3 from = PredictPositionWithVelocityMod(looksAhead), to = targetPlayer.PredictPositionWithVelocityMod(looksAhead);
        var run = targetPlayer.Direction;
        // 0 when the receiver runs straight at the passer, 180 when he runs straight away; divided
        // by 180 it becomes the curve's 0 to 1 input, so a run at right angles reads it at 0.5.
        float angle = Geometry.Angle(Geometry.Direction(Position - to), run);
        // The lead points along his run and grows with his speed and the distance between the two;
        // a standing receiver has none.
        var lead = run * (targetPlayer.MoveSpeed * settings.PassingAngleCurve.At(angle / 180) *
            (settings.PassingPlayerVelocityModifier + Vector3.Distance(from, to) * settings.PassingDistancePlayerVelocityModifier));

        int enabled = 0;
        foreach (var option in settings.ThroughtPassOptions)
            if (option.IsEnabled) enabled++;
        // Checked before anything is written, so that the loop below cannot run past passPoints:
        // 14 enabled options pass, 15 give an error and no places at all.
        if (enabled >= PassPoints)
        {
            Log.Error($"Pass points has {enabled} on engine settings, but constantly has {PassPoints} length on PlayerBase script.");
            return 0;
        }

        bool runsBack = targetPlayer.toGoalXDirection * run.X < 0;
        var field = MatchManager.Current.SizeOfField;
        int count = 0;
        foreach (var option in settings.ThroughtPassOptions)
        {
            // A sideways run does not count as running back, so options for forward runs stay open
            // to it.
            if (!option.IsEnabled || option.OnlyWhenRunningForward && runsBack) continue;
            var point = new ThroughtPassPoint(option, to, lead, TargetGoalNet);
            if (BoundCheck(settings.PassingFieldBoundCheck, point.Position, field)) passPoints[count++] = point;
        }
        return count;
    }

    static void WatchThreats(PlayerBase[] opponents, float looksAhead)
    {
        if (threats.Length < opponents.Length) threats = new Vector3[opponents.Length];
        for (int i = 0; i < opponents.Length; i++) threats[i] = opponents[i].PredictPositionWithVelocityMod(looksAhead);
    }

    /// <summary>Whether no opponent cuts off a short and a long pass.</summary>
    public (bool Short, bool Long) CanSeeTarget(List<PassType> passTypes, PlayerBase actualTarget, Vector3 target, PlayerBase[] colliders)
    {
        WatchThreats(colliders, EngineSettings.Current.CanSeePredictPositionVelocityMod);
        return CanSeeTarget(passTypes, actualTarget, target, colliders.Length);
    }

    (bool Short, bool Long) CanSeeTarget(List<PassType> passTypes, PlayerBase receiver, Vector3 target, int threatCount)
    {
        var settings = EngineSettings.Current;
        // With no opponents both kinds are free, whatever passTypes holds; otherwise a kind
        // missing from passTypes starts out closed.
        if (threatCount == 0) return (true, true);

        bool isShortFree = passTypes.Contains(PassType.ShortPass), isLongFree = passTypes.Contains(PassType.LongPass);
        float looksAhead = settings.CanSeePredictPositionVelocityMod, progress = receiver.PlayerFieldProgress;
        Vector3 from = PredictPositionWithVelocityMod(looksAhead), mate = receiver.PredictPositionWithVelocityMod(looksAhead), way = target - from;
        float length = way.Length(), mateToTarget = Vector3.Distance(target, mate), mateAngle = Geometry.Angle(mate - from, way);
        float secure = settings.CanSeeSecureAngleModifierByBallProgressCurve.At(progress) * settings.CanSeeSecureAngleBetweenPasserAndThread;
        float addition = settings.CanSeeThreadDistanceAdditionByBallProgress.At(progress);
        float clearOfPasser = settings.PassingCrossBlockApproveDistanceToPasserByDistance.At(length);
        float clearOfTarget = settings.PassingCrossBlockApproveDistanceToTargetByDistance.At(length);
        float side = toGoalXDirection > 0 ? -way.Z : way.Z;
        // The same for every opponent, so when it is false the first one already closes the long
        // pass.
        bool isBehind = side < settings.CrossingBehindDistanceByFieldProgress.At(progress);

        for (int i = 0; i < threatCount && (isShortFree || isLongFree); i++)
        {
            var threat = threats[i];
            float angle = Geometry.Angle(way, threat - from);
            float fromPasser = Vector3.Distance(threat, from) + addition, fromTarget = Vector3.Distance(threat, target) + addition;
            // One of three things closes the short pass: the opponent is at a smaller angle to its
            // line than the receiver, he is nearer to the target than the receiver, or he stands
            // within the pass length and inside the secured angle. With the receiver 10 degrees
            // off the line, an opponent 6 degrees off closes it at any distance.
            if (isShortFree && (mateAngle > angle || fromTarget < mateToTarget ||
                fromPasser < length && angle < settings.CanSeeAngleModByDistanceCurve.At(fromPasser) * secure)) isShortFree = false;
            // The long pass needs the receiver strictly nearer to the target than the opponent,
            // and the opponent either wide of the line by more than twice the secured angle or far
            // enough from both ends of the pass.
            if (isLongFree && !(isBehind && mateToTarget < fromTarget &&
                (angle > 2 * secure || fromPasser > clearOfPasser && fromTarget > clearOfTarget))) isLongFree = false;
        }
        return (isShortFree, isLongFree);
    }

    /// <summary>Ahead of him, or not too far back.</summary>
    public bool DoesItMakeSenseToFindThisTeammate(PlayerBase teammate)
    {
        // Attacking towards +X from x 60, a team-mate at x 52 gives -8 and passes only if the
        // backward limit is above 8.
        float ahead = teammate.Position.X - Position.X;
        return (toGoalXDirection > 0 ? ahead >= 0 : ahead <= 0) || MathF.Abs(ahead) < EngineSettings.Current.PassingBackwardMaxDistance;
    }

    public bool IsFrontOfMe(Vector3 target, float threshold) =>
        toGoalXDirection > 0 ? target.X >= Position.X + threshold : target.X <= Position.X - threshold;

    /// <summary>Metres from his own goal line.</summary>
    public float XPower(float sizeOfFieldX, Vector3 position) => toGoalXDirection > 0 ? position.X : sizeOfFieldX - position.X;

    /// <summary>Inside the field by a margin.</summary>
    public static bool BoundCheck(float fieldBoundCheck, Vector3 position, Vector2 fieldSize) =>
        position.Z - fieldBoundCheck >= 0 && position.Z + fieldBoundCheck <= fieldSize.Y &&
        position.X - fieldBoundCheck >= 0 && position.X + fieldBoundCheck <= fieldSize.X;

    /// <summary>
    /// Straight-line prediction: at speed 6 and a modifier of 0.5 he is taken to be 3 m further on.
    /// </summary>
    public Vector3 PredictPositionWithVelocityMod(float velocityMod) => Position + Velocity * velocityMod;

    /// <summary>A fast receiver gets a harder pass.</summary>
    public float SpeedModForPassing() =>
        EngineSettings.Current.PassPowerReceiverSpeedCurve.At(0.2f * MatchPlayer.ActualAcceleration + 0.8f * MatchPlayer.ActualTopSpeed);
}
