namespace Hexbanner.Engine;

/// <summary>Many particles at one moment of a system's time.</summary>
public readonly record struct Burst(float time, int count);

/// <summary>Where particles are born: at the object, or anywhere in a shape around it.</summary>
public enum EmissionShape { Point, Circle, Box }

/// <summary>
/// Small pictures that are born in numbers, fly, change and vanish. Curves run from 0 at a particle's birth to 1
/// at its end and multiply what it started with. Size, speed and direction follow the object's scale and angle.
/// </summary>
public sealed partial class ParticleSystem : Renderer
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
    /// <summary>The height; the width follows from the picture.</summary>
    public Between startSize = 16;
    /// <summary>Units a second.</summary>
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

    private bool isEmitting;
    private float emissionTime;

    /// <summary>True from <see cref="Play"/> on until the emission has ended and the last particle is gone.</summary>
    public bool isPlaying => isEmitting || count > 0;

    /// <summary>
    /// Starts the emission from its beginning, unless it is running. What flies already lives on. Switched off, it
    /// emits nothing, and nobody has to wait for it.
    /// </summary>
    public void Play()
    {
        if (isEmitting || !isActiveAndEnabled)
            return;
        isEmitting = true;
        emissionTime = owed = 0;
    }

    /// <summary>Ends the emission; what flies lives on.</summary>
    public void Stop() => isEmitting = false;

    /// <summary>Removes all particles.</summary>
    public void Clear() => count = 0;

    /// <summary>True while there are particles or more may come.</summary>
    public bool IsAlive() => isPlaying;

    /// <summary>Moves on by some seconds at once, from the start if asked.</summary>
    public void Simulate(float seconds, bool restart = false)
    {
        if (restart)
        {
            Clear();
            Stop();
            Play();
        }
        // In steps, so that curves and gravity act as they do in frames.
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
            owed += rate * rateMultiplier * (until - emissionTime);
            Emit((int)owed);
            owed -= (int)owed;
            seconds -= until - emissionTime;
            emissionTime = until;
            if (until < duration)
                return;
            emissionTime = 0;
            // Without a duration there is nothing to repeat.
            isEmitting = loop && duration > 0;
        }
    }
}
