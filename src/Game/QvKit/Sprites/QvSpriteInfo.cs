namespace Hexbanner;

/// <summary>One sprite of an atlas.</summary>
public sealed class QvSpriteInfo
{
    /// <summary>The rendered area, relative to the sprite's origin.</summary>
    public Rect spriteArea;

    /// <summary>The texture coordinates, from 0 to 1 with y upwards.</summary>
    public Rect uvArea;

    /// <summary>The edges of a nine-slice sprite are rounded to multiples of this.</summary>
    public float scale = 1;

    /// <summary>A split sprite is rendered as these entries of the atlas's areas.</summary>
    public int splitStart;

    public int splitCount;

    /// <summary>0: none; n: index n - 1 in the atlas.</summary>
    public int nineSlice;
}

/// <summary>A part of a sprite that was split to leave out transparent areas.</summary>
public struct QvSpriteAreaInfo
{
    public Rect meshArea;
    public Rect uvArea;
}

public struct QvSpriteNineSliceInfo
{
    /// <summary>The borders that aren't scaled.</summary>
    public Padding padding;

    /// <summary>The trimmed margins between the sprite's area and the full frame.</summary>
    public Padding trim;
}

/// <summary>A named animation of an atlas: a range of consecutive sprites.</summary>
public sealed class QvSpriteAnimationInfo
{
    public string name = "";
    public int startIndex;
    public int frameCount = 1;

    /// <summary>0 for the default of the graphics settings.</summary>
    public float fps;

    public bool loop;

    /// <summary>The frame at which a loop continues after the last one.</summary>
    public int loopReturn;

    public QvSpriteAnimationEventInfo[] events = [];
    public QvSpriteAnimationSlotInfo[] slots = [];
}

public struct QvSpriteAnimationEventInfo
{
    public string name;
    public int frame;
}

/// <summary>A point that moves with the frames, to which other objects can be attached.</summary>
public struct QvSpriteAnimationSlotInfo
{
    public string name;
    public int dataStart;
    public int floatStart;
}

/// <summary>The slot data of a frame; each flag except the first one stands for a value in the atlas's float array.</summary>
[Flags]
public enum QvSpriteSlotData : byte { None = 0, Visible = 1, X = 2, Y = 4, ScaleX = 8, ScaleY = 16, Rotation = 32 }
