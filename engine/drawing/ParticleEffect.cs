using System.Numerics;

namespace Turf;

/// <summary>Particles of a named effect; it starts again whenever its object is switched on.</summary>
public sealed class ParticleEffect : Component
{
    public string Effect = "";
    public float StartedAt { get; private set; }

    protected override void Enabled()
    {
        Shown<ParticleEffect>.Add(this);
        Play();
    }

    protected override void Disabled() => Shown<ParticleEffect>.Drop(this);

    public void Play() => StartedAt = Clock.GameTime;
}
