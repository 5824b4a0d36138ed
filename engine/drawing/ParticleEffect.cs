using System.Numerics;

namespace Turf;

/// <summary>How the grains of an effect are born, fly and fade.</summary>
public sealed class ParticleKind
{
    public int Count = 20;
    public float Over; // s; grains are born evenly over this time, all at once at 0
    public bool Repeats;
    public float Life = 0.6f; // s
    public Vector3 Speed = new(0, 2, 0); // m/s, in the object's own directions
    public float Spread = 1; // m/s to all sides
    public float Radius; // m around the object where grains begin
    public float Gravity = 9.81f;
    public float StartSize = 0.06f, EndSize = 0.02f; // m
    public Gradient Colors = new((0, Color.White), (1, Color.White.WithAlpha(0)));
    public Material Material = new("particle");
}

/// <summary>Grains of an authored kind; they start again whenever the object is switched on.</summary>
public sealed class ParticleEffect : Component
{
    public ParticleKind Kind = new();

    public float StartedAt { get; private set; }

    protected override void Enabled()
    {
        Shown<ParticleEffect>.Add(this);
        Play();
    }

    protected override void Disabled() => Shown<ParticleEffect>.Drop(this);

    public void Play() => StartedAt = Clock.GameTime;
}
