/*
 * Lets animations treat systems and references as one effect by passing each call on to the
 * entries of both arrays, where a null array counts as empty.
 */
namespace Hexbanner;

/// <summary>Several particle systems and references that are controlled together. Entries may be null.</summary>
internal static class ParticleGroup
{
    public static void Play(ParticleSystem[]? systems, ParticleReference[]? references)
    {
        foreach (var system in systems ?? [])
            if (system != null)
                system.Play();
        foreach (var reference in references ?? [])
            if (reference != null)
                reference.Play();
    }

    public static void Stop(ParticleSystem[]? systems, ParticleReference[]? references)
    {
        foreach (var system in systems ?? [])
            if (system != null)
                system.Stop();
        foreach (var reference in references ?? [])
            if (reference != null)
                reference.Stop();
    }

    /// <summary>
    /// Returns at the first entry that is alive. With no usable entries the result is false, so
    /// animations that wait on it finish at once instead of blocking their sequence.
    /// </summary>
    public static bool IsAlive(ParticleSystem[]? systems, ParticleReference[]? references)
    {
        foreach (var system in systems ?? [])
            if (system != null && system.IsAlive())
                return true;
        foreach (var reference in references ?? [])
            if (reference != null && reference.IsAlive())
                return true;
        return false;
    }
}
