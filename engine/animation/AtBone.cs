namespace Turf;

/// <summary>Puts its object below a bone of the figure above it, where its own place counts from the joint: points for a held ball, colliders of limbs, things in a hand.</summary>
public sealed class AtBone : Component
{
    public BodyPart Part;

    /// <summary>Follow the ball as the clips show it, instead of a bone.</summary>
    public bool Ball;

    protected override void Created()
    {
        var figure = Object.Above<Animator>(alsoHidden: true);
        if ((Ball ? figure?.ClipBall : figure?.Bone(Part)) is { } bone) Object.PutUnder(bone);
        else Log.Error($"{this}: there is no figure above");
    }
}
