namespace Hexbanner.Engine;

/// <summary>Many particles at one moment of a system's time.</summary>
public readonly record struct Burst(float time, int count);

public enum EmissionShape { Point, Circle, Box }

/// <summary>
/// Small pictures that are born in numbers, fly, change and vanish. Curves run from 0 at a particle's birth to 1
/// at its end and multiply what it started with.
/// </summary>
public sealed class ParticleSystem : Renderer
{
    /// <summary>Seconds during which it emits; then it ends or begins anew.</summary>
    public float duration = 1;
    public bool loop;
    public bool playOnAwake = true;

    /// <summary>Particles a second.</summary>
    public float rate;
    public List<Burst> bursts = [];
    public int maxParticles = 500;

    public float rateMultiplier = 1;
    public float speedMultiplier = 1;

    public Between startLifetime = 1;
    public Between startSize = 16;
    public Between startSpeed = 100;
    public Between startAngle;
    /// <summary>Degrees a second.</summary>
    public Between spin;
    public Color startColor = Color.white;

    public EmissionShape shape;
    /// <summary>Half the width and height of the shape.</summary>
    public Vector2 shapeSize;
    /// <summary>The middle direction, in degrees from the x axis, and how far particles stray from it on both sides.</summary>
    public float direction = 90;
    public float spread = 180;

    /// <summary>Units a second that are added each second.</summary>
    public Vector2 gravity;

    public Curve sizeOverLife = Curve.one;
    public Curve speedOverLife = Curve.one;
    public Gradient colorOverLife = Gradient.white;

    /// <summary>Particles stay where they are when the object moves on.</summary>
    public bool useWorldSpace = true;

    /// <summary>Pictures on the texture that particles pass through in their life; empty shows all of it.</summary>
    public List<Rect> frames = [];

    /// <summary>Turns each particle to the way it flies.</summary>
    public bool alignToDirection;

    /// <summary>True from Play on until emission ends and the last particle is gone.</summary>
    public bool isPlaying { get; private set; }

    public int particleCount => 0;

    public void Play() => isPlaying = true;

    /// <summary>Ends the emission; what flies lives on.</summary>
    public void Stop() => isPlaying = false;

    /// <summary>Removes all particles.</summary>
    public void Clear() { }

    /// <summary>True while there are particles or some may still come.</summary>
    public bool IsAlive() => isPlaying;

    /// <summary>Moves on by some seconds at once, from the start if asked.</summary>
    public void Simulate(float seconds, bool restart = false) { }

    public void Emit(int count) { }

    public override Bounds bounds => new(transform.position, Vector3.Zero);
}
