namespace Hexbanner;

/// <summary>One picture of an atlas.</summary>
public sealed class QvSpriteInfo
{
    /// <summary>Where it is drawn, around the sprite's origin.</summary>
    public Rect spriteArea;

    /// <summary>Its place in the texture, from 0 to 1 with y upwards.</summary>
    public Rect uvArea;

    /// <summary>Edges of a nine-slice snap to multiples of this.</summary>
    public float scale = 1;

    /// <summary>A picture in pieces is drawn as these entries of the atlas's areas.</summary>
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

/// <summary>A named animation of an atlas: sprites that follow each other.</summary>
public sealed class QvSpriteAnimationInfo
{
    public string name = "";
    public int startIndex;
    public int frameCount = 1;

    /// <summary>0 for the standard of the graphics settings.</summary>
    public float fps;

    public bool loop;

    /// <summary>Where a loop goes on after the last frame.</summary>
    public int loopReturn;

    public QvSpriteAnimationEventInfo[] events = [];
    public QvSpriteAnimationSlotInfo[] slots = [];
}

public struct QvSpriteAnimationEventInfo
{
    public string name;
    public int frame;
}

/// <summary>A point that moves with the frames, for things attached to the sprite.</summary>
public struct QvSpriteAnimationSlotInfo
{
    public string name;
    public int dataStart;
    public int floatStart;
}

/// <summary>What a frame says about a slot; each flag but the first announces one of the atlas's floats.</summary>
[Flags]
public enum QvSpriteSlotData : byte { None = 0, Visible = 1, X = 2, Y = 4, ScaleX = 8, ScaleY = 16, Rotation = 32 }
