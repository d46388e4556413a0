namespace Hexbanner;

/// <summary>A handle to a sound that was requested by its alias.</summary>
public sealed class QvSound
{
    public string id = "";
    public QvSoundClip? clip;
    public int refCount;

    internal double lastStart = double.NegativeInfinity;
}

/// <summary>A clip with its number of handles; shared by all aliases with the same path.</summary>
public sealed class QvSoundClip
{
    public string path = "";
    public AudioClip? audio;
    public int refCount;
}
