using Raylib_cs;

namespace Hexbanner.Engine;

/// <summary>
/// The audio device. It is open while a game runs in its window in real time; without a device the game is silent and otherwise
/// unaffected.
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
        AudioClip.ReleaseAllSamples();
        MusicFeeder.Stop();
        Raylib.CloseAudioDevice();
        isOpen = false;
    }

    /// <summary>Used when the window is minimized.</summary>
    public static void Mute(bool isMuted)
    {
        if (isOpen)
            Raylib.SetMasterVolume(isMuted ? 0 : 1);
    }

    /// <summary>The voice for a source that starts to play; null without a device.</summary>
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

    public static void RemoveVoice(Voice voice) => voices.Remove(voice);

    /// <summary>Compensates for the library's panning, which attenuates centred sounds.</summary>
    public static float Volume(float volume) => volume / LevelInTheMiddle;

    /// <summary>The library uses values from 0 (right) to 1 (left).</summary>
    public static float Pan(AudioSource source) => (1 - source.pan) / 2;
}
