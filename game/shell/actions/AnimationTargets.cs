/*
 * Lets actions read and write floats, colours, positions, rotations and scales without knowing
 * what holds them. The adapters at the end pass each call on to a UI group or rectangle and keep
 * no copy of the value, so a getter shows what is there now.
 */
using System.Numerics;
using Turf;

namespace Touchline;

// What actions can change.

public interface IDynamicFloat
{
    float GetFloat();
    void SetFloat(float dynamicFloat);
}

public interface IColorable
{
    void SetColor(string colorName, Color color);
}

public interface IMovable
{
    Vector3 GetPosition();
    void SetPosition(Vector3 targetPosition);
}

public interface IRotatable
{
    Quaternion GetRotation();
    void SetRotation(Quaternion rotation);
}

public interface IScalable
{
    Vector3 GetScale();
    void SetScale(Vector3 scale);
}

/// <summary>How visible a group is. It can come from a distance while it fades in.</summary>
public sealed class UIAlphaAnimation(UiGroup canvasGroup, Vector2 from = default) : IDynamicFloat
{
    public float GetFloat() => canvasGroup.Alpha;

    public void SetFloat(float dynamicFloat)
    {
        canvasGroup.Alpha = dynamicFloat;
        // With from (0, 100), a value of 0.25 shifts by (0, 75) and 1 by nothing. A zero from
        // leaves Shift untouched, and a group without a UiRect only fades.
        if (from != default && canvasGroup.Get<UiRect>() is { } rect) rect.Shift = from * (1 - dynamicFloat);
    }
}

/// <summary>
/// Both interfaces are needed because MovementAction casts its IMovable to IRotatable when it looks
/// forward.
/// </summary>
public sealed class UIRectMovementAnimation(UiRect rectTransform) : IMovable, IRotatable
{
    public Vector3 GetPosition() => new(rectTransform.AnchoredPosition, 0);
    /// <summary>
    /// Z is dropped here, and GetPosition gives it as 0.
    /// </summary>
    public void SetPosition(Vector3 targetPosition) => rectTransform.AnchoredPosition = new(targetPosition.X, targetPosition.Y);
    public Quaternion GetRotation() => rectTransform.Place.LocalRotation;
    public void SetRotation(Quaternion rotation) => rectTransform.Place.LocalRotation = rotation;
}

public sealed class UIRectRotateAnimation(UiRect rectTransform) : IRotatable
{
    public Quaternion GetRotation() => rectTransform.Place.LocalRotation;
    public void SetRotation(Quaternion rotation) => rectTransform.Place.LocalRotation = rotation;
}

public sealed class UIRectScaleAnimation(UiRect rectTransform) : IScalable
{
    public Vector3 GetScale() => rectTransform.Place.LocalScale;
    public void SetScale(Vector3 scale) => rectTransform.Place.LocalScale = scale;
}
