using Raylib_cs;

namespace Hexbanner.Engine;

/// <summary>
/// The loudspeakers. They are open while a game follows the wall clock in its window; where there are none, the
/// game is quiet and everything else goes on.
/// </summary>
internal static class AudioDevice
{
    private const float LevelInTheMiddle = 0.6875f;

    private static readonly List<Voice> voices = [];

    public static bool isOpen { get; private set; }

    public static void Open()
    {
        if (OperatingSystem.IsLinux())
            AlsaErrors.Hide();
        Raylib.SetTraceLogLevel(TraceLogLevel.None);
        Raylib.InitAudioDevice();
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        isOpen = Raylib.IsAudioDeviceReady();
        if (isOpen)
            MusicFeeder.Start();
        else
            Log.Info("No sound device was found: the game is quiet.");
    }

    public static void Close()
    {
        if (!isOpen)
            return;
        foreach (var clip in voices.Select(voice => voice.clip).ToHashSet())
            StopAll(clip);
        AudioClip.ForgetAllSamples();
        MusicFeeder.Stop();
        Raylib.CloseAudioDevice();
        isOpen = false;
    }

    /// <summary>Nobody wants to hear a game that stands still behind other windows.</summary>
    public static void Mute(bool isMuted)
    {
        if (isOpen)
            Raylib.SetMasterVolume(isMuted ? 0 : 1);
    }

    /// <summary>The voice for what a source plays from now on; null when nobody would hear it.</summary>
    public static Voice? Play(AudioSource source)
    {
        if (!isOpen)
            return null;
        Voice voice = source.clip!.isMusic ? new MusicVoice(source) : new EffectVoice(source);
        voices.Add(voice);
        return voice;
    }

    public static void StopAll(AudioClip clip)
    {
        for (var i = voices.Count - 1; i >= 0; i--)
            if (ReferenceEquals(voices[i].clip, clip))
                voices[i].Stop();
    }

    public static void Forget(Voice voice) => voices.Remove(voice);

    /// <summary>The library makes sounds softer the nearer they are to the middle, where most of them are.</summary>
    public static float Volume(float volume) => volume / LevelInTheMiddle;

    /// <summary>The library counts from 0 to 1, and from the right.</summary>
    public static float Pan(AudioSource source) => (1 - source.pan) / 2;
}
