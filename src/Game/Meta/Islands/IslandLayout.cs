namespace Hexbanner;

/// <summary>The layout of an island, from the file that the studio also uses to paint it.</summary>
internal sealed class IslandLayout
{
    private const string File = "map/islands.json";

    public string name = "";
    public AdditionalContentType type;

    /// <summary>The size of the painted land in world units. Positions are relative to its center.</summary>
    public Vector2 size;

    public float spotScale = 1;
    public IslandNode[] nodes = [];

    public static IslandLayout Load(AdditionalContentType type) => Array.Find(
        ContentReader.ReadOne<IslandList>(File, Resources.Load<byte[]>(File)).islands, island => island.type == type)
        ?? throw new InvalidOperationException($"There is no island {type} in {File}.");
}

internal sealed class IslandList
{
    public IslandLayout[] islands = [];
}

/// <summary>The data of a <see cref="CustomIslandEvent"/>, and its position and sprites.</summary>
internal sealed class IslandNode
{
    public string name = "";
    public Vector2 position;

    /// <summary>A sprite of the bundle "MapIcons" behind the spot.</summary>
    public string icon = "";

    /// <summary>The class name of the creature on the node.</summary>
    public string figure = "";

    public bool _reverse;
    public bool _hasChat;
    public bool _hasExtraChat;
    public bool _hasBattle;
    public bool _coopBattle;
    public string _nodeActivate = "";
    public string _nodeNext = "";
    public string _campaignId = "";
    public string _battleId = "";
    public string _arena = "";
}
