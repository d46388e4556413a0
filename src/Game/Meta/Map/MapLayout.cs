namespace Hexbanner;

/// <summary>A map as its data file describes it. <see cref="WorldMapSceneBuilder"/> makes the scene of it.</summary>
internal sealed class MapLayout
{
    /// <summary>Width and height. Places count from the upper left corner, upwards.</summary>
    public Vector2 size;

    /// <summary>How much of the map can be seen beyond the last node that is open.</summary>
    public float nodeVisibleRadius;

    /// <summary>Units a second.</summary>
    public float heroSpeed;

    /// <summary>Seconds between two rare animations of a creature that stands on the map.</summary>
    public float minRareTime;
    public float maxRareTime;

    public MapRegion[] regions = [];
    public MapLandmark[] landmarks = [];
    public MapNode[] nodes = [];
    public MapRoad[] roads = [];
    public ScriptTrigger[] triggers = [];

    /// <summary>Reads the layout of a map; a fault in it is an exception.</summary>
    public static MapLayout Load(string name)
    {
        var file = $"map/{name}.json";
        return ContentReader.ReadOne<MapLayout>(file, Resources.Load<byte[]>(file));
    }
}

/// <summary>A stretch of land from its left edge to that of the next one.</summary>
internal sealed class MapRegion
{
    public string name = "";
    public float left;
    public float width;
}

/// <summary>A building that is painted with the land.</summary>
internal sealed class MapLandmark
{
    public string picture = "";
    public Vector2 position;
}

internal sealed class MapNode
{
    public string name = "";
    public string region = "";
    public Vector2 position;
    public bool isStartNode;
    public bool startEnabled;
    public string activatorNode = "";

    /// <summary>A building or thing of the bundle "MapIcons" behind the spot.</summary>
    public string icon = "";

    public string[] connections = [];

    /// <summary>The first one that is enabled represents the node.</summary>
    public ContentPart<NodeEvent>[] events = [];

    public ContentPart<NodeScript>[] scripts = [];
}

internal sealed class MapRoad
{
    public string from = "";
    public string to = "";
    public bool isBezier;
    public Vector2 a;
    public Vector2 b;
    public RoadBezierMidpoint[] midpoints = [];
}

public enum ScriptTriggerType { Start, Configure, Activate }

/// <summary>Starts a routine of the map's story whenever the map is entered while a variable of the player is true.</summary>
public struct ScriptTrigger
{
    public string trigger;
    public ScriptTriggerType type;
    public string script;
}
