using System.Text;

namespace Hexbanner;

/// <summary>Negative when the item sorts before the value, 0 when it matches, positive when it sorts after.</summary>
public delegate int BinarySearchComparer<in ItemType, in ValueType>(ItemType item, ValueType value);

/// <summary>Small operations that the whole game shares.</summary>
public static partial class Utilities
{
    /// <summary>The value wherever a map only needs its keys.</summary>
    public static readonly object DummyValue = new();

    /// <summary>Emptied by whoever searches with it.</summary>
    public static readonly Queue<IntVector2> BreadthQueue = new();

    /// <summary>Writes no mark at the start of a text.</summary>
    public static readonly UTF8Encoding UTF8Encoding = new(encoderShouldEmitUTF8Identifier: false);

    /// <summary>The neighbours of a tile: right, upper right, upper left, left, lower left, lower right.</summary>
    public static readonly IntVector2[] Directions =
        [new(1, 0), new(1, 1), new(0, 1), new(-1, 0), new(-1, -1), new(0, -1)];

    /// <summary>The tiles within two steps that count as lying in each direction. The first list that has one decides.</summary>
    public static readonly IntVector2[][] DirectionsExtended =
    [
        [new(1, 0), new(2, 1), new(2, 0), new(1, -1)],
        [new(1, 1), new(1, 2), new(2, 2)],
        [new(0, 1), new(0, 2)],
        [new(-1, 0), new(-2, -1), new(-2, 0), new(-1, 1)],
        [new(-1, -1), new(-2, -2)],
        [new(0, -1), new(0, -2), new(-1, -2)],
    ];

    /// <summary>The same number for a text on every machine and in every run.</summary>
    public static int GetStableHashCode(string text)
    {
        var (even, odd) = (5381, 5381);
        for (var i = 0; i < text.Length && text[i] != 0; i += 2)
        {
            even = (even * 33) ^ text[i];
            if (i + 1 == text.Length || text[i + 1] == 0)
                break;
            odd = (odd * 33) ^ text[i + 1];
        }
        return even + odd * 1566083941;
    }

    /// <summary>Pictures or sounds are on their way, whoever asked for them. What is about to be shown waits.</summary>
    public static bool areAssetsLoading => QvTextureManager.current.isLoading || QvSoundManager.current.isLoading;

    /// <summary>A packaged asset that some builds leave out: null where it is missing.</summary>
    public static T? LoadExcludableObject<T>(string path) where T : class => Resources.Load<T>(path);

    /// <summary>Hangs an object below another; it keeps its orientation in the world.</summary>
    public static void AttachTo(Transform child, Transform parent, Vector3 localPosition = default)
    {
        child.SetParent(parent);
        child.localPosition = localPosition;
        child.localScale = Vector3.One;
    }

    /// <summary>True while a program that just started should wait another frame for a steady pace; five at most.</summary>
    public static bool WaitFps(ref int counter)
    {
        if (counter > 4 || Time.unscaledDelta <= 0.04f)
            return false;
        counter++;
        return true;
    }
}
