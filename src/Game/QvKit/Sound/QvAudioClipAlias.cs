namespace Hexbanner;

/// <summary>A sound that buttons and animations play.</summary>
public sealed class QvAudioClipAlias : EngineObject
{
    public AudioClip? Sound;
    public string SoundAlias = "";
    public bool IsEnabled = true;
    public float Volume = 1;

    public AudioClip? GetSound() => IsEnabled && Sound != null ? Sound : null;

    /// <summary>Uses the default volume, independent of <see cref="Volume"/>.</summary>
    public void Play() => QvSoundManager.current.PlaySound(GetSound());

    public QvSound? RequestSound() => QvSoundManager.current.RequestSound(SoundAlias);
}
