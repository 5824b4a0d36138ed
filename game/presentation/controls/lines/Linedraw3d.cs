using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>A line on the pitch from a passer to his receiver. It follows both until its effect ends.</summary>
public sealed class Linedraw3d : Component
{
    const float AboveGrass = 0.15f;
    const string Effect = "Line3d";

    public float width = 0.3f; // m
    public LineRenderer lineRenderer = null!;
    public SceneObject? point1, point2; // marks at the ends

    SceneObject? obj1, obj2;
    public bool IsDrawTarget { get; private set; }

    /// <summary>On this screen, and on those of the clients when this process plays the match for them.</summary>
    public static void Show(PlayerBase passer, PlayerBase receiver)
    {
        Neighbours.Effects?.ShowPassLine(passer, receiver);
        if (Neighbours.GameplayServer != null) Neighbours.BallShow?.ShowPassEffect(passer.GameTeam.Team.Team.userID ?? "", passer.GuidID, receiver.GuidID);
    }

    public static void Show(SceneObject passer, SceneObject receiver) =>
        EffectManager.Instance?.PlayEffectSkill(Effect, new(0, 0.05f, 0))?.Get<Linedraw3d>()?.SetDes(passer, receiver);

    protected override void Created()
    {
        lineRenderer.StartWidth = lineRenderer.EndWidth = width;
        lineRenderer.Points.Clear();
        lineRenderer.Points.AddRange([Vector3.Zero, Vector3.Zero]);
    }

    public void SetDes(SceneObject from, SceneObject to)
    {
        (IsDrawTarget, obj1, obj2) = (true, from, to);
        Follow();
    }

    public void SetDes(Vector3 a, Vector3 b)
    {
        (lineRenderer.Points[0], lineRenderer.Points[1]) = (a, b);
        if (point1 == null || point2 == null) return;
        point1.Place.Position = b;
        point2.Place.Position = a;
    }

    protected override void Disabled() => IsDrawTarget = false;

    protected override void EachFrame()
    {
        if (IsDrawTarget && obj1.IsPresent() && obj2.IsPresent()) Follow();
    }

    void Follow() => SetDes(obj2!.Place.Position with { Y = AboveGrass }, obj1!.Place.Position with { Y = AboveGrass });
}
