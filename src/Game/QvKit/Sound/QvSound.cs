namespace Hexbanner;

/// <summary>What callers hold of a sound that they have requested by its alias.</summary>
public sealed class QvSound
{
    public string id = "";
    public QvSoundClip? clip;
    public int refCount;

    internal double lastStart = double.NegativeInfinity;
}

/// <summary>A clip and how many handles use it; all aliases with the same path share it.</summary>
public sealed class QvSoundClip
{
    public string path = "";
    public AudioClip? audio;
    public int refCount;
}
