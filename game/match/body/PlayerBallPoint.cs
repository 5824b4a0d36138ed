using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>Points of a body where a held ball sits.</summary>
public sealed class PlayerBallPoint : Component
{
    public enum Situation { GK = 0, ThrowIn = 1, Normal = 2, GK_LeftHand = 3 }

    public SceneObject[] ballPoints = []; // by situation
    public SceneObject[] Back180Points = [], RightToLeft45Points = [], LeftToRight45Points = [], RunRightToLeft45Points = [], RunLeftToRight45Points = [];

    public Vector3 GetPosition(Situation situation) => ballPoints[(int)situation].Place.Position;
    public Quaternion GetRotation(Situation situation) => ballPoints[(int)situation].Place.Rotation;

    /// <summary>"Back180_2" names the third point of a turn; other keys name none.</summary>
    public SceneObject? GetPositionUpdate(string key) => key.Contains("Back180_") ? Back180Points[int.Parse(key.Split('_')[1])] : null;
}
