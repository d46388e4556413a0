namespace Hexbanner;

/// <summary>Plays sounds by their aliases.</summary>
public partial class QvSoundManager : GlobalSingleton<QvSoundManager>
{
    public bool isLoading => false;
    public int loadedClips => 0;

    /// <summary>Takes a reference on a sound and has it loaded; null for an unknown alias.</summary>
    public QvSound? RequestSound(string? alias) => null;

    /// <summary>The same without a reference.</summary>
    public void PreloadSound(string alias) { }

    public void ReleaseSound(QvSound? sound) { }
    public void PlaySound(QvSound? sound) { }
    public void PlayMusic(string name, bool loop) { }
}

/// <summary>A sound that somebody has requested.</summary>
public partial class QvSound;
