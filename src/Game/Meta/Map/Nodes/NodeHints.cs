/*
 * Fills and places a tooltip card once the mouse has been on a node for a short time. EachFrame
 * finds the node, restarts the countdown when it changes, and at zero asks Explain or ExplainDone
 * for the text and Place for the position. The component sits on the card's own object, so moving
 * its transform moves the card. The text is made once per visit to a node and does not follow
 * later changes of its event.
 */
namespace Hexbanner;

/// <summary>Shows a tooltip for the node under the mouse.</summary>
public sealed class NodeHints : Component
{
    private const float RestSeconds = 0.35f;
    private const float Width = 340;

    /// <summary>The distance from the node to the tooltip, in world units.</summary>
    private const float Height = 130;

    /// <summary>
    /// The names that Explain can choose. TextKeys builds two keys from each, 18 in all, so a new
    /// case in the switch needs its name here too.
    /// </summary>
    private static readonly string[] places = ["Shop", "Prison", "Fish", "Dungeon", "Treasure", "Hero", "Harbour", "Story", "Sign"];

    public WorldMap map;
    public HintCard card;

    private Node? pointed;
    private MouseMoves mouse;
    private float wait;

    internal static void Add(Transform screen, WorldMap map)
    {
        var card = HintCard.Add(screen, Width, z: -3);
        card.gameObject.AddComponent<NodeHints>(it => (it.map, it.card) = (map, card));
    }

    protected override void EachFrame()
    {
        var node = map.nodes.Find(NodeHover.IsPointedAt);
        // Compares with the old node, so it has to come before pointed is replaced.
        var hasMoved = mouse.Follow(node != pointed);
        if (node != pointed)
        {
            pointed = node;
            wait = RestSeconds;
            card.hint = null;
        }
        // The order matters: time is subtracted only while a node is pointed at, hasMoved is true
        // and the card is still due. With steps of 0.1 seconds, 0.35 falls to 0.25, 0.15, 0.05 and
        // -0.05, so the fourth such frame shows the card; after that, wait <= 0 stops it from
        // being built again.
        if (pointed == null || !hasMoved || wait <= 0 || (wait -= Time.Step) > 0)
            return;
        card.hint = pointed.currentEvent is { } shown ? Explain(shown) : ExplainDone(pointed);
        Place(pointed);
    }

    internal static Hint? Explain(NodeEvent shown)
    {
        // An event with a known creature is described as an enemy; an unknown figure falls through
        // to the places below.
        if (shown.figure != "" && CreatureMetadata.Find(shown.figure) is { } creature)
            return Describe(shown, shown.leader == "" ? creature.title : Localization.GetMessage("WorldMap.Leader." + shown.leader));
        // The first matching case wins, so the Harbour case has to stand before the general
        // CustomEvent. Any other event gives null and thus no tooltip.
        var place = shown switch
        {
            ShopEventBase => "Shop",
            PrisonEvent => "Prison",
            FishEvent => "Fish",
            ChallengeTreasureEvent => "Treasure",
            ChallengeHeroEvent => "Hero",
            DungeonEvent => "Dungeon",
            CustomEvent { name: "Harbour" } => "Harbour",
            CustomEvent => "Story",
            MessageEvent or ForkEvent => "Sign",
            _ => null,
        };
        if (place is null)
            return null;
        // A dungeon's own rule comes first, then the text for a sold-out shop, then the general
        // text of the place.
        var rule = (shown as DungeonEvent)?.DescribeRule()
            ?? Localization.GetMessage(shown is ShopEventBase { isSoldOut: true } ? "CreaturesShopPopup.UnitsSold" : $"WorldMap.Place.{place}.Text");
        // A daily task names this dungeon.
        var title = shown is DungeonSurvivalEvent ? "DungeonSurvivalBattleStartPopup.Title" : $"WorldMap.Place.{place}.Title";
        return new Hint(Localization.GetMessage(title), rule)
            .With((shown as DungeonEvent)?.DescribeWanted()).With((shown as CooldownEvent)?.DescribeClosure());
    }

    /// <summary>The flag on a place without a building says enough: the battle there is won.</summary>
    private static Hint? ExplainDone(Node node) => node is StoryNode { isDone: true, building: not null }
        ? new Hint(Localization.GetMessage("WorldMap.Place.Done.Title"), Localization.GetMessage("WorldMap.Place.Done.Text"))
        : null;

    /// <summary>
    /// A locked cooldown event counts as resting whether or not it is passable. Otherwise "Side"
    /// needs a passable event that BarsRoad does not hold to be blocking the way on.
    /// </summary>
    private static Hint Describe(NodeEvent enemy, string name) => enemy is CooldownEvent { isUnlocked: false } resting
        ? new Hint(name, Localization.GetMessage("NodeEventCooldownPopup.Resting"))
            .With(resting.DescribeClosure())
        : new Hint(name, Localization.GetMessage(
            enemy.isPassable && !BarsRoad(enemy) ? "WorldMap.Place.Side" : "WorldMap.Place.Battle"));

    /// <summary>Whether the next battle of the road is only open after this one, as on both ways behind a fork.</summary>
    private static bool BarsRoad(NodeEvent enemy) => enemy is BattleEvent battle
        && battle.enableNodes.Any(next => next is { isEnabled: false } && next.events.Values.Any(one => one.isBlocking));

    /// <summary>Places the tooltip above the node, or below it if there isn't enough space.</summary>
    private void Place(Node node)
    {
        if (QvGraphicsCore.FindCameraFor(gameObject) is not { } screen)
            return;
        // The node and the card are seen by different cameras, so the position goes through screen
        // coordinates.
        var at = screen.ScreenToWorld(map.view.worldCamera.WorldToScreen(node.transform.position));
        var (view, room) = (screen.view, card.size / 2);
        // With the node at 100 and a card 80 high, top is 310. If that reaches into the top bars,
        // the card goes to about 57 instead, below the node.
        var top = at.Y + Height + card.size.Y;
        // Keeps half a card's width free on both sides. Math.Clamp throws if the minimum exceeds
        // the maximum, so the view must be at least as wide as the card.
        var x = Math.Clamp(at.X, view.xMin + room.X, view.xMax - room.X);
        transform.position = new Vector3(x, top < view.yMax - TopBars.Height ? top : at.Y - Height / 3, transform.position.Z);
    }

    [TextKeys]
    private static IEnumerable<string> TextKeys() =>
        places.SelectMany(place => new[] { $"WorldMap.Place.{place}.Title", $"WorldMap.Place.{place}.Text" });
}
