namespace Hexbanner;

/// <summary>The islands as their data file describes them. The studio paints their land from the same file.</summary>
internal sealed class IslandLayout
{
    private const string File = "map/islands.json";

    public string name = "";
    public AdditionalContentType type;

    /// <summary>Of the painted land, whose middle is the origin of the places.</summary>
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

/// <summary>The fields of a <see cref="CustomIslandEvent"/>, and where and how its node is shown.</summary>
internal sealed class IslandNode
{
    public string name = "";
    public Vector2 position;

    /// <summary>A thing of the bundle "MapIcons" behind the spot.</summary>
    public string icon = "";

    /// <summary>The creature that waits there.</summary>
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
