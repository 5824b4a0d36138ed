/*
 * Turns an object by speed times frame time, which keeps the rate the same at any frame rate, and
 * switches whole arrays of scene objects on or off.
 */
using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>Turns its object without end.</summary>
public sealed class Rotate : Component
{
    public float speed; // degrees a second
    public Vector3 axis;

    protected override void EachFrame() => Place.Turn(axis, speed * Clock.FrameTime);
}

public static class Extensions
{
    public static void SetActive(this SceneObject[] gameobjects, bool value)
    {
        foreach (var o in gameobjects) o.IsOn = value;
    }
}
