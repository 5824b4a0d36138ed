/*
 * Adds a random offset to the place stored by Shake until shakeDuration runs out, then copies the
 * match camera's local position whenever it differs, which also removes the last offset.
 */
using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>Keeps a camera beside the match camera and lets it shake by itself.</summary>
[FrameOrder(frame: 10)]
public sealed class CameraShake : Component
{
    public static CameraShake? Instance { get; private set; }

    Vector3 originalPosition;
    float shakeDuration, shakeMagnitude = 0.1f;

    protected override void Created() => Instance = this;

    protected override void Destroyed()
    {
        if (Instance == this) Instance = null;
    }

    public void Shake(float duration, float magnitude) => (shakeDuration, shakeMagnitude, originalPosition) = (duration, magnitude, Place.LocalPosition);

    protected override void EachFrame()
    {
        if (shakeDuration > 0)
        {
            Place.LocalPosition = originalPosition + Chance.InSphere() * shakeMagnitude;
            // Counts real time, so a shake ends even while the game clock is slowed.
            shakeDuration -= Clock.RealFrameTime;
        }
        else if (CameraSystem.Instance is { } match && Place.LocalPosition != match.Place.LocalPosition) Place.LocalPosition = match.Place.LocalPosition;
    }
}
