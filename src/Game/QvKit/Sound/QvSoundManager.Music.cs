/*
 * Cross-fades pieces of music and lowers them under jingles. PlayMusic leaves the old source to a
 * FadeOut coroutine and starts the new piece silently on another source, whose fade-in sets the
 * volume through ApplyMusicVolume. StepMusic, run once per frame, moves musicShare toward its
 * target. The volume is a product of fade-in, settings and share, so one can change while another
 * is still moving.
 */
using System.Collections;

namespace Hexbanner;

public sealed partial class QvSoundManager
{
    private const float FadeSeconds = 2;

    /// <summary>The factor for the volume of the music while a jingle plays (-6 dB); it recovers within half a second.</summary>
    private const float ShareUnderJingles = 0.5f;
    private const string Jingles = "jingles/";

    private AudioSource? _music;
    private ValueAnimation? _currentFadeIn;
    private float musicShare = 1;

    public void PlayMusic(string path, bool loop)
    {
        var clip = Resources.Load<AudioClip>(path);
        if (clip == null)
            Log.ErrorOnce($"There is no music \"{path}\".");
        PlayMusic(clip, loop);
    }

    /// <summary>Cross-fades to another piece of music, unless it is already playing.</summary>
    public void PlayMusic(AudioClip? clip, bool loop)
    {
        if (_music != null && _music.isPlaying && _music.clip == clip)
            return;
        StopMusic();
        if (clip == null)
            return;
        _music = FreeSource();
        _music.clip = clip;
        _music.loop = loop;
        _music.volume = 0;
        _music.pitch = 1;
        _music.pan = 0;
        _music.Play();
        _currentFadeIn = _helper.Animate(0, 1, FadeSeconds, _ => ApplyMusicVolume(), _ => _currentFadeIn = null, FadeClock);
    }

    public void StopMusic()
    {
        EngineObject.DestroyImmediate(_currentFadeIn);
        _currentFadeIn = null;
        // Once _music is null, ApplyMusicVolume no longer touches the fading source, and
        // FreeSource passes over it while it plays.
        if (_music != null)
            _helper.StartCoroutine(FadeOut(_music));
        _music = null;
    }

    private static TimeController FadeClock => TimeManager.current.GetController(1);

    private static IEnumerator FadeOut(AudioSource source)
    {
        while (source.isPlaying && source.volume > 0)
        {
            yield return null;
            // The step doesn't depend on the starting volume: from 1 the fade takes 2 seconds,
            // from 0.5 it takes 1.
            source.volume -= Time.unscaledDelta / FadeSeconds;
        }
        source.Stop();
        source.clip = null;
    }

    private void StepMusic()
    {
        // Time controllers end with their scene, but the music continues in the next one.
        if (_currentFadeIn != null)
            _currentFadeIn.Time = FadeClock;
        var share = _audioSources.Exists(static source => source.isPlaying && IsJingle(source.clip)) ? ShareUnderJingles : 1;
        if (musicShare == share)
            return;
        // Falls from 1 to 0.5 in 0.1 seconds and rises five times slower. Max and Min stop it
        // exactly at share, which ends the updates.
        musicShare = share < musicShare
            ? Math.Max(share, musicShare - 5 * Time.unscaledDelta)
            : Math.Min(share, musicShare + Time.unscaledDelta);
        ApplyMusicVolume();
    }

    /// <summary>
    /// The name can be tested because Load sets it to the clip's path.
    /// </summary>
    private static bool IsJingle(AudioClip? clip) => clip != null && clip.name.StartsWith(Jingles, StringComparison.Ordinal);

    private void ApplyMusicVolume()
    {
        if (_music != null)
            _music.volume = (_currentFadeIn != null ? _currentFadeIn.CurrentValue : 1) * effectiveMusicVolume * musicShare;
    }
}
