/*
 * Builds the market popup and the prototype of its creature slots, and sets up example scenes for
 * it. Template stacks the rows from chests down to slots and stores in the popup's fields the
 * parts that OnConfigure later wires and fills. Labels with changing text are created empty. The
 * scenes prepare the player before they spawn the popup, because it reads level, offers and store
 * settings while it is configured.
 */
namespace Hexbanner;

public sealed partial class Shop2Popup
{
    [Template("Popups/Shop2Popup")]
    private static Shop2Popup Template() => Kit.Popup<Shop2Popup>((it, at) =>
    {
        var window = Kit.Window(at, "Shop2Popup.Title", WindowStyle.Shop, 980);
        it.closeButton = window.close;
        AddChests(Kit.Row(window.content, gap: 10));
        it.refillRefreshLabel = AddMoney(Kit.Cell(window.content, 940, 44));
        it.refillSlots = Kit.Row(window.content, gap: 8);
        // Kept as a prototype because OnConfigure instantiates it once for each offer, into
        // refillSlots.
        it.refillSlotPrototype = Templates.Of(RefillSlot);
        AddActions(it, window.actions);
    });

    /// <summary>The player's gold and diamonds, and the label with the time of the next refresh.</summary>
    private static QvTextMesh AddMoney(Transform row)
    {
        Kit.GoldBar(row, 232, 0);
        Kit.DiamondsBar(row, 400, 0);
        // The row is 940 wide around 0, so the text starts 4 units from the left edge at -470.
        // Fitted to 590, it ends at 124, left of the gold bar at 232.
        var label = Kit.Label(row, "", -466, 0, TextLook.Paper, 22, TextAnchor.MiddleLeft);
        FitText.Add(label, 590);
        return label;
    }

    private static void AddChests(Transform row)
    {
        var free = Add<Shop2ChestFree>("chest1", "card_free");
        // The free chest writes to this label in its first frame, so it has to be set here.
        free.countLabel = Kit.Badge(free.transform, 104, 124);
        Add<Shop2ChestNormal>("chest2", "card_normal");
        Add<Shop2ChestPremiumSmall>("chest3", "card_elite");
        Add<Shop2ChestPremium>("chest4", "card_royal");

        // The class name is part of the text keys, here and in Describe, so renaming a chest class
        // means renaming its texts too.
        T Add<T>(string picture, string ground) where T : Shop2Chest, new()
        {
            var card = ShopCard.Add(row, ground, picture, Shop2Chest.Width, Shop2Chest.Height);
            card.title.text = Localization.GetMessage($"{typeof(T).Name}.Title");
            card.note.text = Localization.GetMessage($"{typeof(T).Name}.Inside");
            return card.gameObject.AddComponent<T>(it => it.card = card);
        }
    }

    private static Shop2UnitRefillSlot RefillSlot()
    {
        const float Width = 148;
        const float Height = 188;
        var at = new GameObject("Shop2UnitRefillSlot").transform;
        at.gameObject.AddComponent<QvOpacityController>();
        // Below the level for recruits, Configure replaces this area with one 120 high that keeps
        // the top edge at 94 and leaves out the button.
        LayoutCell.Add(at.gameObject, Width, Height);
        var tile = Kit.Tile(at, 78).At(0, Height / 2 - 39);
        var mark = Kit.Sprite(tile.transform, "icon_battle", -34, 34, 32);
        var stock = Kit.Label(at, "", 0, Height / 2 - 80, TextLook.PaperNote, 18, TextAnchor.UpperCenter);
        var owned = Kit.Label(at, "", 0, Height / 2 - 99, TextLook.PaperNote, 18, TextAnchor.UpperCenter);
        // Overlaps the owned count, at -8 against -5. That works because Refresh empties one of
        // the two labels whenever it fills the other.
        var locked = Kit.Label(at, "", 0, Height / 2 - 102, TextLook.PaperNote, 18, TextAnchor.UpperCenter, Width);
        var buy = Kit.Group(at, "buy", 0, 28 - Height / 2);
        // Refresh hides the button of a closed slot through this node's opacity.
        var node = Kit.Node(buy);
        var button = Kit.PriceButton(buy, "");
        button.fixedWidth = Width - 8;
        return at.gameObject.AddComponent<Shop2UnitRefillSlot>(it =>
        {
            it.image = tile;
            it.hasUnitIcon = mark;
            it.stockLabel = stock;
            it.currentCountLabel = owned;
            it.lockedLabel = locked;
            it.button = button;
            it.buttonNode = node;
        });
    }

    private static void AddActions(Shop2Popup it, Transform row)
    {
        it.armySelectButton = Kit.Button(row, "Shop2Popup.Army", ButtonLook.Info);
        (it.storeNode, it.storeButton) = Add(parent => Kit.Button(parent, "Shop2Popup.Store", ButtonLook.Info));
        (it.freeRefillNode, it.freeRefillButton) = Add(parent => Kit.Button(parent, "Shop2Popup.FreeRefill", ButtonLook.Go));
        (it.updateRefillNode, it.updateRefillSlots) = Add(parent => Kit.PriceButton(parent, "Shop2Popup.Refill", ButtonLook.Plain));

        (QvOpacityController, T) Add<T>(Func<Transform, T> make) where T : TextButton
        {
            // Each optional button gets a node of its own, because the popup shows or hides it by
            // setting the node's opacity to 1 or 0. The army button stays visible and needs none.
            var node = Kit.Node(Kit.Group(row, "action"));
            return (node, make(node.transform));
        }
    }

    /// <summary>
    /// Lists the keys that are put together from class names at run time, such as
    /// "Shop2ChestFree.Title": four chests with three parts give 12 keys. A new chest has to be
    /// added here as well.
    /// </summary>
    [TextKeys]
    private static IEnumerable<string> TextKeys() =>
        from chest in (string[])[nameof(Shop2ChestFree), nameof(Shop2ChestNormal), nameof(Shop2ChestPremiumSmall), nameof(Shop2ChestPremium)]
        from part in (string[])["Title", "Inside", "Contents"]
        select $"{chest}.{part}";

    [Example("market")]
    private static void Show()
    {
        ExampleGround.Show();
        SampleGame.Open(player, level: 9, gold: 12_400);
        foreach (var unit in player.unitsAvailable)
            unit.amount -= unit.amount / 3;
        // Has to come before Spawn, since the popup creates its slots from the offers present when
        // it is configured.
        refill.OfflineRefresh();
        Spawn(Prototype<Shop2Popup>());
    }

    /// <summary>A beginner at level 3, who can only open the free chest.</summary>
    [Example("market-beginner")]
    private static void ShowBeginner()
    {
        ExampleGround.Show();
        SampleGame.Begin(player, CreatureFaction.Knights);
        // Level 3 is under the normal chest's minimum of 8.
        player.level = 3;
        Spawn(Prototype<Shop2Popup>());
    }

    /// <summary>A player at the maximum level who owns every kind of creature.</summary>
    [Example("market-full")]
    private static void ShowAll()
    {
        ExampleGround.Show();
        SampleGame.Open(player, level: 60, gold: 1_284_500, diamonds: 12_400);
        // The store button needs level 10 and a store that is either absent or enabled; this scene
        // meets both.
        player.cache.creatureDiamondsStore = new JObject { ["enabled"] = true };
        // Whole-number division: a leadership of 30 gives 26 creatures.
        foreach (var creature in CreatureMetadata.FindFilterSortAvailable())
            player.AddUnits(creature, 800 / creature.leadership);
        refill.OfflineRefresh();
        refill._freeAttempts = 1;
        Spawn(Prototype<Shop2Popup>());
    }
}
