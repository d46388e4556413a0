namespace Hexbanner;

/// <summary>Particles that others start and stop.</summary>
public partial class ParticleReference : Component
{
    public virtual void Play() { }
    public virtual void Stop() { }

    /// <summary>Removes the particles that still live.</summary>
    public virtual void Clear() { }

    public virtual bool IsAlive() => false;
}
