using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>Something that a gamepad's focus can stand on.</summary>
public interface ISnappable
{
    Vector3 position { get; }
    bool blockHorizontalNavigation { get; }
    bool isSnappable { get; }

    /// <summary>None once it is gone.</summary>
    SceneObject? gObject { get; }

    /// <summary>Takes the focus and names the scroll view that it lies in.</summary>
    ScrollView? OnSnap();
    void OnSnapLeft();
    void OnClick();
}
