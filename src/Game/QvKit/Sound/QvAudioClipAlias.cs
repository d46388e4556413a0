namespace Hexbanner;

/// <summary>A sound that buttons and animations play.</summary>
public sealed class QvAudioClipAlias : EngineObject
{
    public string SoundAlias = "";
    public bool IsEnabled = true;
    public float Volume = 1;
}

public partial class QvSoundManager
{
    public void PlaySound(QvAudioClipAlias? alias) { }
}
