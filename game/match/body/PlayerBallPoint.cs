using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>Points of a body where a held ball sits.</summary>
public sealed class PlayerBallPoint : Component
{
    public enum Situation { GK = 0, ThrowIn = 1, Normal = 2, GK_LeftHand = 3 }

    public SceneObject[] ballPoints = []; // by situation
    public SceneObject[] Back180Points = [], RightToLeft45Points = [], LeftToRight45Points = [], RunRightToLeft45Points = [], RunLeftToRight45Points = [];

    public Animator? animator;

    /// <summary>A keeper's hands are before his chest, unless his clip holds the ball elsewhere.</summary>
    public Vector3 GetPosition(Situation situation)
    {
        var point = ballPoints[(int)situation].Place.Position;
        return situation == Situation.GK && animator is { ClipHold: > 0 and var held } ? Vector3.Lerp(point, animator.ClipBall!.Place.Position, held) : point;
    }

    public Quaternion GetRotation(Situation situation) => ballPoints[(int)situation].Place.Rotation;

    /// <summary>"Back180_2" names the third point of a turn; other keys name none.</summary>
    public SceneObject? GetPositionUpdate(string key) => key.Contains("Back180_") ? Back180Points[int.Parse(key.Split('_')[1])] : null;
}
