using System.Runtime.InteropServices;
using Raylib_cs;

namespace Hexbanner.Engine;

/// <summary>A clip that is currently playing. It can be stopped only once.</summary>
internal abstract class Voice(AudioClip clip)
{
    private bool isStopped;

    public AudioClip clip { get; } = clip;

    /// <summary>Ignored after the voice has stopped: when a clip is unloaded, its voices stop before their sources.</summary>
    public void SetVolume(float volume)
    {
        if (!isStopped)
            Apply(AudioDevice.Volume(volume));
    }

    protected abstract void Apply(float volume);

    public void Stop()
    {
        if (isStopped)
            return;
        isStopped = true;
        AudioDevice.RemoveVoice(this);
        Release();
    }

    protected abstract void Release();
}

/// <summary>A decoded effect in memory.</summary>
internal sealed class EffectVoice : Voice
{
    private readonly Sound sound;

    public EffectVoice(AudioSource source) : base(source.clip!)
    {
        sound = clip.NewVoice();
        SetVolume(source.volume);
        Raylib.SetSoundPitch(sound, source.pitch);
        Raylib.SetSoundPan(sound, AudioDevice.Pan(source));
        Raylib.PlaySound(sound);
    }

    protected override void Apply(float volume) => Raylib.SetSoundVolume(sound, volume);

    protected override void Release()
    {
        Raylib.StopSound(sound);
        Raylib.UnloadSoundAlias(sound);
    }
}

/// <summary>Music that is decoded while it is playing.</summary>
internal sealed class MusicVoice : Voice
{
    private readonly Music music;
    private GCHandle content;

    public unsafe MusicVoice(AudioSource source) : base(source.clip!)
    {
        // The decoder reads from this memory until the end.
        content = GCHandle.Alloc(clip.content, GCHandleType.Pinned);
        fixed (byte* format = ".ogg\0"u8)
            music = Raylib.LoadMusicStreamFromMemory((sbyte*)format, (byte*)content.AddrOfPinnedObject(), clip.content.Length);
        music.Looping = source.loop;
        SetVolume(source.volume);
        Raylib.SetMusicPitch(music, source.pitch);
        Raylib.SetMusicPan(music, AudioDevice.Pan(source));
        Raylib.PlayMusicStream(music);
        MusicFeeder.Add(music);
    }

    protected override void Apply(float volume) => Raylib.SetMusicVolume(music, volume);

    protected override void Release()
    {
        MusicFeeder.Remove(music);
        Raylib.UnloadMusicStream(music);
        content.Free();
    }
}
