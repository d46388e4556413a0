namespace Hexbanner;

public enum QvSpriteAtlasStorageFormat { Resource, StreamingAsset, ResourceCompressedAlphaSplit }

/// <summary>One packed texture with its sprites and the frame animations made of them.</summary>
public class QvSpriteAtlas : EngineObject, IQvMaterialFactory
{
    public Shader? shader;
    public Material? material;
    public QvSpriteInfo[] sprites = [];
    public QvSpriteAnimationInfo[] animations = [];
    public QvSpriteAreaInfo[] spriteAreas = [];
    public QvSpriteNineSliceInfo[] spriteNineSlice = [];
    public string[] platformTags = [];
    public QvSpriteAtlasStorageFormat format;
    public QvTextureLoadingMode loadingMode;
    public string folder = "";

    public static QvSpriteAtlas? Load(string? name) => throw new NotImplementedException();
    public QvMaterial AcquireMaterial(Material? baseMaterial = null) => throw new NotImplementedException();
    public bool PreloadMaterial() => throw new NotImplementedException();
    public bool IsPreloadRequested() => throw new NotImplementedException();
    public void RequireUnload() => throw new NotImplementedException();
    public virtual void FreeMaterial(QvMaterial material) => throw new NotImplementedException();
}

/// <summary>One picture of an atlas.</summary>
public class QvSpriteInfo
{
    /// <summary>Where it is drawn, around the sprite's origin.</summary>
    public Rect spriteArea;

    /// <summary>Its place in the texture, from 0 to 1 with y upwards.</summary>
    public Rect uvArea;

    /// <summary>Edges of a nine-slice snap to multiples of this.</summary>
    public float scale = 1;

    public int splitStart;
    public int splitCount;

    /// <summary>0: none; n: entry n - 1 of the atlas.</summary>
    public int nineSlice;
}

/// <summary>A piece of a picture that was cut up to leave out transparent parts.</summary>
public struct QvSpriteAreaInfo
{
    public Rect meshArea;
    public Rect uvArea;
}

public struct QvSpriteNineSliceInfo
{
    /// <summary>The borders that keep their size when the sprite stretches.</summary>
    public Padding padding;

    /// <summary>The margins by which the drawn area lies inside the full frame.</summary>
    public Padding trim;
}

/// <summary>Frame f of an animation is the sprite startIndex + f.</summary>
public struct QvSpriteAnimationInfo
{
    public string name;
    public int startIndex;
    public int frameCount;
    public float fps;
    public bool loop;
    public int loopReturn;
    public QvSpriteAnimationEventInfo[]? events;
}

public struct QvSpriteAnimationEventInfo
{
    public string name;
    public int frame;
}
