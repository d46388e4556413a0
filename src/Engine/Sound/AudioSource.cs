namespace Hexbanner.Engine;

/// <summary>
/// Plays one clip at a time. Its duration is measured on the game's clock, so it is the same with and without an audio device or
/// a window.
/// </summary>
public sealed class AudioSource : Component
{
    private double end = double.NegativeInfinity;
    private Voice? voice;

    public AudioClip? clip;

    /// <summary>Loops without a gap; for music only.</summary>
    public bool loop;

    /// <summary>From 0 to 1; can change during playback.</summary>
    public float volume
    {
        get;
        set
        {
            field = value;
            voice?.SetVolume(value);
        }
    } = 1;

    /// <summary>2 is an octave higher and twice as fast. Applied at the next start.</summary>
    public float pitch = 1;

    /// <summary>From -1 (left) to 1 (right). Applied at the next start.</summary>
    public float pan;

    public bool isPlaying => Time.unscaled < end;

    /// <summary>Plays the clip from its beginning.</summary>
    public void Play()
    {
        Stop();
        if (clip == null)
            return;
        end = loop ? double.PositiveInfinity : Time.unscaled + clip.length / pitch;
        voice = AudioDevice.Play(this);
    }

    public void Stop()
    {
        end = double.NegativeInfinity;
        voice?.Stop();
        voice = null;
    }

    protected internal override void WhenDisabled() => Stop();
}
