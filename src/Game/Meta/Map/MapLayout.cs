namespace Hexbanner;

/// <summary>The layout of a map, read from JSON. <see cref="WorldMapSceneBuilder"/> creates the scene from it.</summary>
internal sealed class MapLayout
{
    /// <summary>
    /// Width and height in world units. Positions are relative to the upper left corner, with y pointing upwards.
    /// </summary>
    public Vector2 size;

    /// <summary>How far the player can scroll beyond the last enabled node.</summary>
    public float nodeVisibleRadius;

    /// <summary>World units per second.</summary>
    public float heroSpeed;

    /// <summary>The range of seconds between two special animations of a creature.</summary>
    public float minRareTime;
    public float maxRareTime;

    public MapRegion[] regions = [];
    public MapLandmark[] landmarks = [];
    public MapNode[] nodes = [];
    public MapRoad[] roads = [];
    public ScriptTrigger[] triggers = [];

    /// <summary>Loads a layout. Throws an exception if it contains errors.</summary>
    public static MapLayout Load(string name)
    {
        var file = $"map/{name}.json";
        return ContentReader.ReadOne<MapLayout>(file, Resources.Load<byte[]>(file));
    }
}

/// <summary>A region, from its left edge to that of the next one.</summary>
internal sealed class MapRegion
{
    public string name = "";
    public float left;
    public float width;
}

/// <summary>A building that is part of the painted background.</summary>
internal sealed class MapLandmark
{
    public string picture = "";
    public Vector2 position;

    /// <summary>The island that the picture shows. A click on it sends the hero to the harbour.</summary>
    public AdditionalContentType island;

    /// <summary>The node from which ships sail to the island; empty for buildings that can't be clicked.</summary>
    public string harbour = "";
}

internal sealed class MapNode
{
    public string name = "";
    public string region = "";
    public Vector2 position;
    public bool isStartNode;
    public bool startEnabled;
    public string activatorNode = "";

    /// <summary>The sprite of a building or object in the bundle "MapIcons", behind the spot.</summary>
    public string icon = "";

    /// <summary>Replaces the icon when all events of the node are over; empty to keep it.</summary>
    public string doneIcon = "";

    public string[] connections = [];

    /// <summary>The first enabled event is the current one.</summary>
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

/// <summary>Runs a map script routine each time the map is loaded, if a player variable is true.</summary>
public struct ScriptTrigger
{
    public string trigger;
    public ScriptTriggerType type;
    public string script;
}
