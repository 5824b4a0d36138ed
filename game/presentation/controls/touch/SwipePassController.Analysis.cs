using System.Numerics;
using Turf;

namespace Touchline;

// What a swipe means: its length is the force, its bend lifts the ball, its curl spins it.
public sealed partial class SwipePassController
{
    const float Apart = 10; // px between the points that count
    const float CurvedFrom = 0.015f; // deviation from a straight line, as a share of the screen's diagonal
    const float MostError = 8; // degrees, for a man without the skill
    const float MostForce = 1.5f, FullSpin = 20;

    public float minForce = 3, maxForce = 12; // m/s
    public float maxPassDistance = 25; // m on the ground
    public KeyedCurve forceCurve = KeyedCurve.EaseInOut(0, 0.35f, 1, 1.7f); // by the share of that distance
    public float minLoftCurvatureThreshold = 0.25f, loftRange = 1.5f; // degrees of bend
    public float maxLoftYFactor = 0.35f, maxLoftForceReduction = 0.25f;
    public float minSwipeDistance = 30; // m; shorter ones are no kicks
    public float MinDiscLowPassToScale = 20; // m; longer straight ones are shots

    readonly List<Vector2> _points = []; // resampled

    public void AnalyzeSwipe()
    {
        if (swipePoints.Count < 2 || View is not { } view) return;
        Resample();
        if (view.PointToRay(_points[0]).OnGround() is not { } from || view.PointToRay(_points[^1]).OnGround() is not { } to) return;
        startpoint = from;
        float length = Vector3.Distance(from, to);
        if (length < minSwipeDistance) return;

        var way = Geometry.Direction(to - from);
        float force = minForce + (maxForce - minForce) * Math.Clamp(forceCurve.At(Math.Clamp(length / maxPassDistance, 0, 1)), 0, MostForce);
        Force = IsCurved() ? Lofted(way, force) : Driven(way, force, length);
        spinY = FullSpin * Spin();
        PassSwipe = true;
        if (Clock.Scale == 0) Neighbours.InputMobile?.ActionPass();
    }

    void Resample()
    {
        _points.Clear();
        foreach (var point in swipePoints)
            if (_points.Count == 0 || Vector2.Distance(point, _points[^1]) >= Apart) _points.Add(point);
    }

    /// <summary>Of the holder, against the best there are.</summary>
    static float Skill(Func<PlayerEntry, int> attribute, float best) =>
        Ball.Current.HolderPlayer is { } holder ? Math.Clamp(attribute(holder.MatchPlayer.Player) / best, 0, 1) : 0;

    Vector3 Lofted(Vector3 way, float force)
    {
        float loft = Math.Clamp(MathF.Pow(Math.Clamp((Bend() - minLoftCurvatureThreshold) / loftRange, 0, 1), 1.4f), 0, 1);
        float along = force * (1 - (loft * (maxLoftForceReduction - 0.1f) + 0.1f));
        return Erring(way * along, Skill(static man => man.longBall, MatchManager.Current.AISmart.maxLongPass)) with { Y = force * maxLoftYFactor * loft };
    }

    Vector3 Driven(Vector3 way, float force, float length)
    {
        var smart = MatchManager.Current.AISmart;
        var kick = Erring(way * force, Skill(static man => man.passing, smart.maxShortPass));
        if (length > MinDiscLowPassToScale)
        {
            float share = maxPassDistance == 10 ? 0 : Math.Clamp((length - 10) / (maxPassDistance - 10), 0, 1);
            kick += Geometry.Direction(kick) * ((1 + 1.5f * Skill(static man => man.shootPower, smart.maxShootPower)) * share);
        }
        kick.Y += 0.2f * kick.Length();
        return kick;
    }

    static Vector3 Erring(Vector3 kick, float skill)
    {
        float most = MostError - MostError * skill;
        return Vector3.Transform(kick.Flat(), Geometry.FromEuler(0, Chance.Float(-most, most), 0));
    }

    /// <summary>How much the swipe turns from point to point, in degrees, whatever the screen's shape.</summary>
    float Bend()
    {
        if (_points.Count < 3) return 0;
        float sum = 0;
        for (int i = 1; i + 1 < _points.Count; i++)
        {
            Vector2 before = Geometry.Direction((_points[i] - _points[i - 1]) / Screen.Size), after = Geometry.Direction((_points[i + 1] - _points[i]) / Screen.Size);
            sum += Geometry.Angle(new Vector3(before, 0), new Vector3(after, 0));
        }
        return sum / (_points.Count - 2);
    }

    bool IsCurved()
    {
        Vector2 first = swipePoints[0], chord = Geometry.Direction(swipePoints[^1] - first);
        float most = 0;
        for (int i = 1; i + 1 < swipePoints.Count; i++)
        {
            var way = swipePoints[i] - first;
            most = MathF.Max(most, MathF.Abs(chord.X * way.Y - chord.Y * way.X));
        }
        return most / Screen.Size.Length() > CurvedFrom;
    }

    /// <summary>-1 to 1, by the side to which it bends. A straight swipe counts as 1.</summary>
    float Spin()
    {
        if (_points.Count < 3) return 0;
        float sum = 0;
        for (int i = 1; i + 1 < _points.Count; i++)
        {
            Vector2 back = _points[i - 1] - _points[i], on = _points[i + 1] - _points[i];
            float angle = Geometry.Angle(new Vector3(back, 0), new Vector3(on, 0));
            sum += back.X * on.Y - back.Y * on.X >= 0 ? angle : -angle;
        }
        return Math.Clamp(sum / (_points.Count - 2) / 60, -1, 1);
    }
}
