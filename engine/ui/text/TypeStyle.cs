namespace Turf;

/// <summary>How strong letters are. Heavy is Bold with an outline, since the font package ends at Bold.</summary>
public enum Weight { Regular, Medium, SemiBold, Bold, Heavy }

/// <summary>One way of setting type. Tracking is in ems; scoreboard type has digits of one width.</summary>
public readonly record struct TypeStyle(Weight Weight, float Size, float Tracking = 0, bool Scoreboard = false)
{
    const float CapHeight = 0.727f; // of the size, for Inter

    /// <summary>Height of capitals.</summary>
    public float Capitals => Size * CapHeight;

    public TypeStyle Bolder => this with { Weight = Weight switch { Weight.Regular or Weight.Medium => Weight.SemiBold, Weight.SemiBold => Weight.Bold, var strong => strong } };
}
