using Turf;

namespace Touchline;

/// <summary>A coach beside the pitch: plays his joy and his grief.</summary>
public sealed class CoachControler : Component
{
    public Animator animator = null!;
    public SceneObject CamLookPoint = null!; // the coach camera looks here

    public void SetTrigger(string Anim) => animator.Fire(Anim);
    public void SetBool(string Anim) => animator.Set(Animator.Hash(Anim), true);
}
