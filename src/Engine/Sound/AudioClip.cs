using Raylib_cs;

namespace Hexbanner.Engine;

/// <summary>
/// A sound. Effects (QOA files) are decoded once and then start immediately; music and jingles (Ogg Vorbis files) are decoded
/// while they are playing.
/// </summary>
public sealed class AudioClip : EngineObject
{
    static AudioClip() => Resources.AddReader<AudioClip>([".qoa", ".ogg"], static (_, content) => new AudioClip(content));

    private static readonly List<AudioClip> decodedClips = [];

    internal readonly byte[] content;
    private Sound decoded;

    private AudioClip(byte[] content)
    {
        this.content = content;
        (length, isMusic) = SoundFile.Measure(content);
    }

    /// <summary>In seconds.</summary>
    public float length { get; }

    internal bool isMusic { get; }

    /// <summary>The samples of the left or only channel from -1 to 1, for tools that display them.</summary>
    public unsafe float[] GetSamples()
    {
        var wave = Decode();
        var samples = Raylib.LoadWaveSamples(wave);
        var channel = new float[wave.SampleCount];
        for (var i = 0; i < channel.Length; i++)
            channel[i] = samples[i * wave.Channels];
        Raylib.UnloadWaveSamples(samples);
        Raylib.UnloadWave(wave);
        return channel;
    }

    /// <summary>A new voice that shares the samples of the clip.</summary>
    internal Sound NewVoice()
    {
        if (decoded.FrameCount == 0)
        {
            var wave = Decode();
            decoded = Raylib.LoadSoundFromWave(wave);
            Raylib.UnloadWave(wave);
            decodedClips.Add(this);
        }
        return Raylib.LoadSoundAlias(decoded);
    }

    /// <summary>Called before the device is closed; the clips can be played on the next one.</summary>
    internal static void ReleaseAllSamples()
    {
        while (decodedClips.Count > 0)
            decodedClips[^1].ReleaseSamples();
    }

    private void ReleaseSamples()
    {
        if (!decodedClips.Remove(this))
            return;
        Raylib.UnloadSound(decoded);
        decoded = default;
    }

    private Wave Decode() => Raylib.LoadWaveFromMemory(isMusic ? ".ogg" : ".qoa", content);

    internal override void DestroyNow()
    {
        base.DestroyNow();
        AudioDevice.StopAll(this);
        ReleaseSamples();
    }
}
