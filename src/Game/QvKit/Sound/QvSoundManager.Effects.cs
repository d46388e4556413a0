namespace Hexbanner;

public sealed partial class QvSoundManager
{
    /// <summary>
    /// The minimum time in seconds between two plays of the same sound: simultaneous ones would only be louder and clip.
    /// </summary>
    private const double ShortestPause = 0.04;
    private const int MaxVoices = 3;

    /// <summary>
    /// The random variation of the pitch by kind of sound (the clip's folder), so that repeated hits and steps don't sound
    /// identical. Melodic sounds aren't varied.
    /// </summary>
    private static readonly Dictionary<string, float> pitchRanges = new()
    {
        ["hits"] = 0.04f,
        ["shots"] = 0.04f,
        ["struck"] = 0.04f,
        ["steps"] = 0.04f,
        ["deaths"] = 0.02f,
    };

    /// <summary>
    /// Advanced by the golden ratio, so that successive pitches differ without consuming random numbers of the game rules.
    /// </summary>
    private float pitchPhase;

    public bool IsPlayingClip(AudioClip? clip) => clip != null && CountVoices(clip) > 0;

    public void PlaySound(AudioClip? clip) => PlayClip(clip, effectiveSoundVolume);

    public void PlaySound(QvAudioClipAlias? alias)
    {
        if (alias != null)
            PlayClip(alias.GetSound(), alias.Volume * effectiveSoundVolume);
    }

    /// <summary>
    /// Animations that are instantiated for each target request their sound in the frame in which they play it, so a clip that
    /// still waits for its turn is loaded at once.
    /// </summary>
    /// <param name="pitch">Large creatures sound lower than 1, small ones higher.</param>
    /// <param name="pan">From -1, left, to 1, right.</param>
    public void PlaySound(QvSound? sound, float pitch = 1, float pan = 0)
    {
        if (sound?.clip is not { } clip)
            return;
        if (_loading.Contains(clip))
            Load(clip);
        if (clip.audio == null)
            return;
        if (Time.unscaled - sound.lastStart < ShortestPause || CountVoices(clip.audio) >= MaxVoices)
            return;
        sound.lastStart = Time.unscaled;
        var range = pitchRanges.GetValueOrDefault(KindOf(clip.path));
        pitchPhase = (pitchPhase + 0.618034f) % 1;
        Play(clip.audio, effectiveSoundVolume, pitch * (1 + range * (2 * pitchPhase - 1)), pan);
    }

    /// <summary>Plays a clip once.</summary>
    public void PlayClip(AudioClip? clip, float volume)
    {
        if (clip != null)
            Play(clip, volume, 1, 0);
    }

    private void Play(AudioClip clip, float volume, float pitch, float pan)
    {
        var source = FreeSource();
        source.clip = clip;
        source.loop = false;
        source.volume = volume;
        source.pitch = pitch;
        source.pan = pan;
        source.Play();
    }

    private AudioSource FreeSource()
    {
        foreach (var source in _audioSources)
            if (!source.isPlaying && source != _music)
                return source;
        var another = _helper.gameObject.AddComponent<AudioSource>();
        _audioSources.Add(another);
        return another;
    }

    private int CountVoices(AudioClip clip)
    {
        var count = 0;
        foreach (var source in _audioSources)
            if (source.isPlaying && source.clip == clip)
                count++;
        return count;
    }

    private static string KindOf(string path) => path[..Math.Max(0, path.IndexOf('/'))];
}
