namespace Hexbanner.Engine;

/// <summary>A number of particles at one time of the system.</summary>
public readonly record struct Burst(float time, int count);

/// <summary>Where particles are created: at the object's position, or anywhere in a shape around it.</summary>
public enum EmissionShape { Point, Circle, Box }

/// <summary>
/// Emits and renders particles. Curves run from 0 at a particle's creation to 1 at its end and are multiplied with its initial
/// values. Size, speed and direction depend on the object's scale and rotation.
/// </summary>
public sealed partial class ParticleSystem : Renderer
{
    /// <summary>The duration of the emission in seconds; then it ends or loops.</summary>
    public float duration = 1;
    public bool loop;
    public bool playOnAwake = true;

    /// <summary>Particles per second.</summary>
    public float rate;
    public List<Burst> bursts = [];
    public int maxParticles = 500;

    public float rateMultiplier = 1;
    public float speedMultiplier = 1;

    public Between startLifetime = 1;
    /// <summary>The height; the width depends on the texture.</summary>
    public Between startSize = 16;
    /// <summary>Units per second.</summary>
    public Between startSpeed = 100;
    public Between startAngle;
    /// <summary>Degrees per second.</summary>
    public Between spin;
    public Color startColor = Color.white;

    public EmissionShape shape;
    /// <summary>Half the width and height of the shape.</summary>
    public Vector2 shapeSize;
    /// <summary>The average direction in degrees from the x axis, and the maximum deviation on both sides.</summary>
    public float direction = 90;
    public float spread = 180;

    /// <summary>The acceleration in units per second squared.</summary>
    public Vector2 gravity;

    public Curve sizeOverLife = Curve.one;
    public Curve speedOverLife = Curve.one;
    public Gradient colorOverLife = Gradient.white;

    /// <summary>Existing particles don't move with the object.</summary>
    public bool useWorldSpace = true;

    /// <summary>
    /// The texture areas that particles show one after the other during their lifetime; empty for the whole texture.
    /// </summary>
    public List<Rect> frames = [];

    /// <summary>Rotates each particle in its direction of movement.</summary>
    public bool alignToDirection;

    private bool isEmitting;
    private float emissionTime;

    /// <summary>True from <see cref="Play"/> on until the emission has ended and the last particle has disappeared.</summary>
    public bool isPlaying => isEmitting || count > 0;

    /// <summary>
    /// Starts the emission from its beginning, unless it is running. Existing particles stay. An inactive system emits nothing,
    /// so that nothing has to wait for it.
    /// </summary>
    public void Play()
    {
        if (isEmitting || !isActiveAndEnabled)
            return;
        isEmitting = true;
        emissionTime = pendingParticles = 0;
    }

    /// <summary>Ends the emission; existing particles stay.</summary>
    public void Stop() => isEmitting = false;

    /// <summary>Removes all particles.</summary>
    public void Clear() => count = 0;

    /// <summary>True while there are particles or more may be emitted.</summary>
    public bool IsAlive() => isPlaying;

    /// <summary>Advances by some seconds at once, optionally from the start.</summary>
    public void Simulate(float seconds, bool restart = false)
    {
        if (restart)
        {
            Clear();
            Stop();
            Play();
        }
        // In steps, so that curves and gravity have the same effect as in frames.
        for (; seconds > Time.Step; seconds -= Time.Step)
            Advance(Time.Step);
        Advance(seconds);
    }

    protected internal override void WhenEnabled()
    {
        if (playOnAwake)
            Play();
    }

    protected internal override void WhenDisabled()
    {
        Stop();
        Clear();
    }

    protected internal override void LateInFrame()
    {
        if (isPlaying)
            Advance(Time.delta);
    }

    private void Advance(float seconds)
    {
        Move(seconds);
        if (isEmitting)
            EmitDuring(seconds);
    }

    private void EmitDuring(float seconds)
    {
        while (isEmitting && seconds > 0)
        {
            var until = Math.Min(duration, emissionTime + seconds);
            foreach (var burst in bursts)
                if (burst.time >= emissionTime && (burst.time < until || burst.time == duration && until == duration))
                    Emit(burst.count);
            pendingParticles += rate * rateMultiplier * (until - emissionTime);
            Emit((int)pendingParticles);
            pendingParticles -= (int)pendingParticles;
            seconds -= until - emissionTime;
            emissionTime = until;
            if (until < duration)
                return;
            emissionTime = 0;
            // Without a duration there is nothing to loop.
            isEmitting = loop && duration > 0;
        }
    }
}
