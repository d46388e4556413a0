namespace Hexbanner;

/// <summary>A named animation as sprites play it.</summary>
public class QvSpriteAnimation
{
    public QvSpriteAtlas atlas;
    public int startIndex;
    public int frameCount;
    public float fps;
    public bool loop;
    public int loopReturn;
    public QvSpriteAnimationEventInfo[]? events;
}

/// <summary>The animations of several atlases under their names, in the variant that fits the device.</summary>
public class QvSpriteBundle : EngineObject
{
    public const string DefaultResourcePath = "SpriteBundles/";

    public QvSpriteAtlas?[] atlases = [];
    public string[] atlasNames = [];

    public static QvSpriteBundle? Load(string name) => throw new NotImplementedException();

    public bool FindAnimation(string? name, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out QvSpriteAnimation? animation) =>
        throw new NotImplementedException();

    public bool PreloadAnimation(string name) => throw new NotImplementedException();
    public bool Preload() => throw new NotImplementedException();
    public bool IsPreloadRequested() => throw new NotImplementedException();
    public void RequireUnload() => throw new NotImplementedException();
    public List<string> GetAnimationNames() => throw new NotImplementedException();
    public int GetAnimationCount() => throw new NotImplementedException();
    public void Reset() => throw new NotImplementedException();
}
