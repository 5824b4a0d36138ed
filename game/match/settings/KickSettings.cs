using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>How much of a cross the air takes.</summary>
public sealed class EngineOptions_CrossBallSettings : SerializedSingletonScriptable<EngineOptions_CrossBallSettings>
{
    public KeyedCurve distanceSubtractor = null!; // metres by distance
    public float dragMinusPerDistance;

    /// <summary>The point to aim at, some metres short of the wanted one.</summary>
    public Vector3 CrossPoint(Vector3 start, Vector3 end) =>
        end - distanceSubtractor.At((end - start).Length()) * Geometry.Direction(end - start);

    /// <summary>Where the ball is expected to come down.</summary>
    public Vector3 TargetPointForDrag(Vector3 start, Vector3 end) =>
        end - (end - start).Length() * dragMinusPerDistance * Geometry.Direction(end - start);
}

public sealed class EngineOptions_ShootingSettings : SerializedSingletonScriptable<EngineOptions_ShootingSettings>
{
    public KeyedCurve shootPowerModByAngleFree = null!; // factor by the free angle of the aimed point, degrees
}
