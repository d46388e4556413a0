namespace Hexbanner;

/// <summary>A sound that buttons and animations play.</summary>
public sealed class QvAudioClipAlias : EngineObject
{
    public AudioClip? Sound;
    public string SoundAlias = "";
    public bool IsEnabled = true;
    public float Volume = 1;

    public AudioClip? GetSound() => IsEnabled && Sound != null ? Sound : null;

    /// <summary>At the usual volume, whatever <see cref="Volume"/> says.</summary>
    public void Play() => QvSoundManager.current.PlaySound(GetSound());

    public QvSound? RequestSound() => QvSoundManager.current.RequestSound(SoundAlias);
}
