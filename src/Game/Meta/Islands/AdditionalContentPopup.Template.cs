/*
 * Builds the object tree of the island popup for both islands, with every position worked out from
 * the IslandLayout of the requested type. Of loads a template by path, and the Volcano and Sand
 * methods supply those templates through Build. Build creates the panel, land, skulls, nodes, hero
 * and buttons, and stores in the popup's fields what the popup later shows, hides or moves. What
 * depends on progress starts invisible, because progress is known only after the server's reply.
 * The example methods at the end spawn the popup with prepared replies in place of the server's.
 */
namespace Hexbanner;

public sealed partial class AdditionalContentPopup
{
    /// <summary>
    /// Multiplied by the layout's spotScale, so a scale of 0.5 gives a spot 46 wide.
    /// </summary>
    private const float SpotSize = 92;
    /// <summary>
    /// Distance from the land's left edge to the middle of the skulls and of their tap area.
    /// </summary>
    private const float SkullMargin = 38;
    private const float FigureSize = 0.4f, FigureHeight = 76;

    /// <summary>The hero's scale relative to the campaign map.</summary>
    private const float HeroScale = 0.52f;

    /// <summary>In front of the spot of the next battle.</summary>
    private const float SignDepth = -1.5f;

    /// <summary>In front of the hero, whose hat reaches the title.</summary>
    private const float TitleDepth = -3;

    /// <summary>
    /// Any type except Sand1 gets the volcano template. The path has to match a Template attribute
    /// below, so both sides are composed from the same name constants.
    /// </summary>
    public static AdditionalContentPopup Of(AdditionalContentType island) =>
        Templates.Load<AdditionalContentPopup>("Popups/" + (island == AdditionalContentType.Sand1 ? SandName : VolcanoName))!;

    private const string VolcanoName = "AdditionalContentPopupVolcano";
    private const string SandName = "AdditionalContentPopupSand";

    [Template("Popups/" + VolcanoName)]
    private static AdditionalContentPopup Volcano() => Build(AdditionalContentType.Volcano0);

    [Template("Popups/" + SandName)]
    private static AdditionalContentPopup Sand() => Build(AdditionalContentType.Sand1);

    /// <summary>
    /// Coordinates are relative to the middle of the land: half of layout.size leads to an edge,
    /// and Y grows upwards.
    /// </summary>
    private static AdditionalContentPopup Build(AdditionalContentType island) => Kit.Popup<AdditionalContentPopup>((it, at) =>
    {
        var layout = IslandLayout.Load(island);
        it._contentType = island;
        Kit.Panel(at, 0, 0, layout.size.X + 18, layout.size.Y + 40, WindowStyle.Paper);
        AddLand(at, layout);
        // Both columns start at the same spot and are hidden. DoConfigure shows the first in cycle
        // 1 and the second in cycle 2, so they never appear together.
        it._highDifficulty = AddSkulls(at, layout, 1);
        it._midDifficulty = AddSkulls(at, layout, 2);
        // Reaches from 14 to 114 below the land's top edge, enough for the column with two skulls.
        it.difficultyArea = Kit.TapArea(at, SkullMargin - layout.size.X / 2, layout.size.Y / 2 - 64, 50, 100);
        it._closeButton = Kit.CloseButton(at, layout.size.X / 2 + 6, layout.size.Y / 2 + 4);
        it._nodes = Kit.Group(at, "nodes");
        AddNodes(it._nodes, layout);
        // The group sits at the origin of the nodes' parent, so RefreshCooldown can copy a node's
        // local position to the clock unchanged. Its depth of -1.5 lies in front of the next
        // battle, which SetActivated moves to -1.
        it._cooldownSprite = Kit.Sprite(Kit.Group(it._nodes, "next", z: SignDepth), "clock", 0, 0, 40);
        it._cooldownSprite.startOpacity = 0;
        // A child of the clock, so it moves along when the clock goes to another node. EachFrame
        // sets only its offset above that node.
        it.nextArrow = Kit.Sprite(it._cooldownSprite.transform, "move_target", 0, 0, 40, "Map");
        it.nextArrow.startOpacity = 0;
        it._hero = AddHero(it._nodes);
        it._volcanoButton = IslandButton.Add(at, "button_volcano", -layout.size.X / 2 + 50, -layout.size.Y / 2 + 50);
        it._sandButton = IslandButton.Add(at, "button_sand", -layout.size.X / 2 + 50, -layout.size.Y / 2 + 134);
        it._topButton = Kit.PictureButton(at, "button_ladder", layout.size.X / 2 - 50, -layout.size.Y / 2 + 50, 72, "Map");
        var front = Kit.Group(at, "front", z: TitleDepth);
        Kit.Ribbon(front, Localization.GetMessage($"AdditionalContentPopup.{layout.name}"), 0, layout.size.Y / 2 + 22, size: 26);
        var finished = Kit.Group(front, "finished", 0, -layout.size.Y / 2 + 44);
        it.finishedNode = Kit.Node(finished);
        it.finishedNode.startOpacity = 0;
        Kit.Stretched(finished, "hint", 0, 0, 560, 56);
        FitText.Add(Kit.Text(finished, "AdditionalContentPopup.Finished", TextLook.Button, 25), 520);
    });

    /// <summary>
    /// The layout's name selects the texture here and the ribbon's message in Build, so a new
    /// layout needs both.
    /// </summary>
    private static void AddLand(Transform at, IslandLayout layout) => Kit.Group(at, "land").gameObject.AddComponent<QvBackgroundArea>(land =>
    {
        land.size = layout.size;
        land.opacityController = at.gameObject.GetComponent<QvOpacityController>();
        land.texture = Resources.Load<Texture>("Map/" + layout.name);
    });

    private static QvOpacityController AddSkulls(Transform at, IslandLayout layout, int count)
    {
        // One below the other: at the end of a voyage the hero stands beside them.
        var skulls = Kit.Column(at, gap: 4).At(SkullMargin - layout.size.X / 2, layout.size.Y / 2 - 20 - 22 * count);
        var node = Kit.Node(skulls);
        node.startOpacity = 0;
        for (var i = 0; i < count; i++)
            Kit.Icon(skulls, "skull", 40);
        return node;
    }

    private static FixedMapHero AddHero(Transform at)
    {
        var figure = Kit.Clip(at, 0, 0, FigureSize);
        var place = Kit.Group(at, "hero");
        place.localScale = new Vector3(HeroScale, HeroScale, 1);
        figure.transform.SetParent(place);
        return place.gameObject.AddComponent<FixedMapHero>(it =>
        {
            it.figure = figure;
            it.clipOpacity = figure.GetComponent<SwfClipOpacity>()!;
        });
    }

    /// <summary>
    /// Works in two passes, because a node may link to one that is created after it. All nodes
    /// share one script and one chat prototype.
    /// </summary>
    private static void AddNodes(Transform at, IslandLayout layout)
    {
        var script = at.gameObject.AddComponent<AdditionalContentMapScript>();
        var chat = Templates.Load<Chat>("Ui/Chat")!;
        // Keyed by node name, which must be unique within a layout: Add throws on a duplicate.
        var nodes = new Dictionary<string, CustomIslandEvent>();
        foreach (var node in layout.nodes.OrderByDescending(node => node.position.Y))
            nodes.Add(node.name, AddNode(at, node, layout.spotScale, script, chat));
        foreach (var node in layout.nodes)
        {
            // A name that no node bears leaves the link null. Without _nodeActivate there is no
            // next battle, and without _nodeNext the hero stays on the node itself.
            nodes[node.name]._nodeActivate = nodes.GetValueOrDefault(node._nodeActivate);
            nodes[node.name]._nodeNext = nodes.GetValueOrDefault(node._nodeNext);
        }
    }

    private static CustomIslandEvent AddNode(Transform at, IslandNode node, float scale, AdditionalContentMapScript script, Chat chat)
    {
        var place = Kit.Group(at, node.name, node.position.X, node.position.Y);
        if (node.icon != "")
            Kit.Sprite(place, node.icon, 0, 0, 0, "MapIcons").transform.localScale = new Vector3(scale, scale, 1);
        // Nodes without a battle have no visible spot.
        var spot = Kit.Node(Kit.Group(place, "spot"));
        // The spot is hidden, not left out, because CustomIslandEvent uses its button and sprite
        // on every node, with or without a battle.
        spot.startOpacity = node._hasBattle ? 1 : 0;
        var button = Kit.PictureButton(spot.transform, "spot_battle", 0, 0, SpotSize * scale, "Map");
        // Only ActivateNextNode enables a button again, so just the next battle can be tapped.
        button.IsEnabled = false;
        if (node.figure != "")
            Kit.PlayClip(Kit.Clip(place, 0, 6, FigureSize), CreatureSwf.FindClipAsset(node.figure, "e_unit_idle"));
        // With a figure the hint area is 76 high and centred at 38, so it rises from the spot to
        // the figure's top. With only an icon it is as large as the spot and centred on it. With
        // neither, picture stays null.
        var height = node.figure == "" ? SpotSize * scale : FigureHeight;
        var picture = node.figure + node.icon == "" ? null : Kit.HintArea(place, 0, node.figure == "" ? 0 : height / 2, SpotSize * scale, height);
        return place.gameObject.AddComponent<CustomIslandEvent>(it =>
        {
            // Both fields hold the same button: _button serves for taps and hints, spot for
            // changing the sprite.
            it._button = button;
            it.spot = button;
            it.picture = picture;
            it._script = script;
            it._chatPrototype = chat;
            it._reverse = node._reverse;
            it._hasChat = node._hasChat;
            it._hasExtraChat = node._hasExtraChat;
            it._hasBattle = node._hasBattle;
            it.figure = node.figure;
            // Zero without a figure, which lowers the arrow and the clock to just above the spot.
            it.height = node.figure == "" ? 0 : FigureHeight;
            it._coopBattle = node._coopBattle;
            it._campaignId = node._campaignId;
            it._battleId = node._battleId;
            it._arena = node._arena;
        });
    }

    [Example("island-volcano")]
    private static void ShowVolcano() => Show(AdditionalContentType.Volcano0, node: 24, cycle: 0);

    /// <summary>
    /// Shows two skulls and, with 7000 seconds left, the clock in place of the arrow.
    /// </summary>
    [Example("island-sand")]
    private static void ShowSand() => Show(AdditionalContentType.Sand1, node: 40, cycle: 2, secondsToWait: 7000);

    /// <summary>
    /// Cycle 2 equals the maxCycle given in Show, which the finished notice requires besides a last
    /// node without a successor.
    /// </summary>
    [Example("island-finished")]
    private static void ShowFinished() => Show(AdditionalContentType.Volcano0, node: 65, cycle: 2);

    private static void Show(AdditionalContentType island, int node, int cycle, int secondsToWait = 0)
    {
        ExampleGround.Show();
        SampleGame.Open(player);
        var popup = Spawn(Of(island));
        // The replies follow the order of the popup's requests: SaveProgress has to succeed before
        // MakeRequest asks for the content.
        SampleReplies.Give(popup, "save", []);
        SampleReplies.Give(popup, "getAdditionalContent", new JObject
        {
            ["data"] = new JObject
            {
                ["node"] = node,
                ["cycle"] = cycle,
                ["maxCycle"] = 2,
                ["availableContent"] = new JArray { 0, 1 },
                ["cooldownTimer"] = secondsToWait,
            },
        });
    }
}
