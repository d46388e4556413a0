namespace Hexbanner;

/// <summary>A sound that buttons and animations play.</summary>
public sealed class QvAudioClipAlias : EngineObject
{
    public string SoundAlias = "";
    public bool IsEnabled = true;
    public float Volume = 1;
}

/// <summary>What a holder of a sound keeps, so that it stays loaded.</summary>
public sealed class QvSound(string id)
{
    public string id { get; } = id;
}

/// <summary>Silent until the sounds are built.</summary>
public sealed class QvSoundManager : GlobalSingleton<QvSoundManager>
{
    public QvSound? RequestSound(string alias) => alias == "" ? null : new QvSound(alias);

    public void ReleaseSound(QvSound? sound) { }

    public void PlaySound(QvSound? sound) { }

    public void PlaySound(QvAudioClipAlias? alias) { }
}
