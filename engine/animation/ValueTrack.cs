/*
 * Lets a curve drive one number of a scene object. Bind looks up the object and the value that a
 * track names and keeps them in a pair of functions, so Show only has to evaluate the curve and
 * write. Begin has to come before a Show with a weight below 1, which blends from the number that
 * Begin read.
 */
namespace Turf;

/// <summary>One value of an object over time: a place ("x", "y", "z", "turn", "scale"), "alpha", "width", "height", "on", or any number of a component ("Picture.Fill").</summary>
sealed record ValueTrack(string Object, string Value, KeyedCurve Keys);

/// <summary>A track bound to the object that it changes.</summary>
sealed class BoundValue(KeyedCurve keys, Func<float> read, Action<float> write)
{
    float _before;

    /// <summary>A fade begins at what the object shows now.</summary>
    public void Begin() => _before = read();

    public void Show(float time, float weight) => write(weight < 1 ? float.Lerp(_before, keys.At(time), weight) : keys.At(time));

    /// <summary>Null when the object has no such value.</summary>
    public static BoundValue? Bind(SceneObject animated, ValueTrack track)
    {
        if ((track.Object == "" ? animated : animated.Child(track.Object)) is not { } o) return null;
        var place = o.Place;
        var rect = o.Get<UiRect>();
        // Order counts: the cases for a rect stand before the plain ones of the same name, which
        // would otherwise take them. An "alpha" without a group matches no case and ends as null
        // below, as it has no dot.
        switch (track.Value)
        {
            case "x" when rect != null: return Made(() => rect.AnchoredPosition.X, v => rect.AnchoredPosition = rect.AnchoredPosition with { X = v });
            case "y" when rect != null: return Made(() => rect.AnchoredPosition.Y, v => rect.AnchoredPosition = rect.AnchoredPosition with { Y = v });
            case "width" when rect != null: return Made(() => rect.Size.X, v => rect.Size = rect.Size with { X = v });
            case "height" when rect != null: return Made(() => rect.Size.Y, v => rect.Size = rect.Size with { Y = v });
            case "x": return Made(() => place.LocalPosition.X, v => place.LocalPosition = place.LocalPosition with { X = v });
            case "y": return Made(() => place.LocalPosition.Y, v => place.LocalPosition = place.LocalPosition with { Y = v });
            case "z": return Made(() => place.LocalPosition.Z, v => place.LocalPosition = place.LocalPosition with { Z = v });
            case "tilt": return Made(() => Signed(place.LocalAngles.X), v => place.LocalAngles = place.LocalAngles with { X = v });
            case "turn" when rect != null: return Made(() => Signed(place.LocalAngles.Z), v => place.LocalAngles = place.LocalAngles with { Z = v });
            case "turn": return Made(() => Signed(place.LocalAngles.Y), v => place.LocalAngles = place.LocalAngles with { Y = v });
            case "scale": return Made(() => place.LocalScale.X, v => place.LocalScale = new(v));
            case "alpha" when o.Get<UiGroup>() is { } group: return Made(() => group.Alpha, v => group.Alpha = v);
            // A fade from off to on switches at half weight.
            case "on": return Made(() => o.IsOn ? 1 : 0, v => o.IsOn = v >= 0.5f);
        }
        if (track.Value.Split('.') is not [var component, var member] || Classes.Find(component, typeof(Component)) is not { } type) return null;
        // The getter unboxes straight to float, which would throw for an int or a double, so
        // members of other types are refused.
        if (o.Get(type) is not { } owner || Members.Of(type).Find(member) is not { } found || found.Type != typeof(float)) return null;
        return Made(() => (float)found.Get(owner)!, v => found.Set(owner, v));

        BoundValue Made(Func<float> read, Action<float> write) => new(track.Keys, read, write);
    }

    /// <summary>
    /// An angle of 350 reads as -10, so a fade to 10 turns by 20 degrees through 0 and not by 340
    /// the other way.
    /// </summary>
    static float Signed(float degrees) => degrees > 180 ? degrees - 360 : degrees;
}
