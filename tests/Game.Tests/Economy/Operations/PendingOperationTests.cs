/*
 * Runs the kinds of operation listed in one table through their life: paid, written to a local
 * save, read back after a restart, and then confirmed or refused by the server. Order does the
 * shared first half and hands back the table row and the JSON of the operation as it was before
 * the restart; the tests then supply the server's reply. Results are compared as a whole snapshot,
 * a Goods record whose defaults equal the state that Provide sets up, so a change in an unexpected
 * place fails too. Provide must run before an operation is made, and Count must agree with the
 * record's order.
 */
using System.Reflection;

namespace Hexbanner.Tests;

/// <summary>Each kind of operation: paid, through a restart while it is pending, and then confirmed or refused.</summary>
public sealed class PendingOperationTests : SessionTest
{
    /// <summary>
    /// Timestamp given to the operations that take one. Provide hands Moment - 1 to the enchant
    /// cooldown, so the cooldown's value, 76, differs from that of the operations.
    /// </summary>
    private const long Moment = 77;

    /// <summary>What an operation may change.</summary>
    /// <param name="collected">The clan's chest has been taken.</param>
    /// <param name="bow">The level of an item that was enchanted.</param>
    /// <param name="waits">The player has to wait for his next enchantment.</param>
    /// <param name="crafted">How many items were made.</param>
    /// <param name="recruit">The first creature in the tavern.</param>
    private sealed record Goods(
        int gold = 10_000, int diamonds = 500, int peasants = 25, int planks = 5, bool collected = false, int bow = 0, int ring = 0,
        bool waits = true, int crafted = 0, string? recruit = "Archer");

    /// <param name="paid">What is there while the operation waits for the server.</param>
    /// <param name="answer">The server's confirmation.</param>
    /// <param name="confirmed">What is there after it; null when it changes nothing more.</param>
    private sealed record Case(Func<ExchangeOperation> make, Goods paid, string answer = "{}", Goods? confirmed = null);

    /// <summary>
    /// A single price shared by many rows: 500 - 50 leaves 450 diamonds. Case 22 passes it twice
    /// and therefore leaves 400.
    /// </summary>
    private static readonly GameCost fifty = new(GameCurrency.Diamonds, 50);

    /// <summary>
    /// Two units of wood per crafted item, out of the five that Provide gives. Case 5 makes two
    /// items and keeps 5 - 2 * 2 = 1, case 8 makes one and keeps 3. Each access builds a new cost
    /// object.
    /// </summary>
    private static CraftingResourceCost planks => new(CraftingResourceItemResource.Get("wood")!, 2);

    /// <summary>
    /// The creature whose stack Count reads. The expected numbers start from the 25 that a player
    /// has here without any help from Provide.
    /// </summary>
    private static CreatureMetadata peasant => CreatureMetadata.Find("Peasant")!;

    /// <summary>
    /// The key is the operation's type number, which Order compares with the type of the restored
    /// operation. Each row names only what differs from the starting Goods, and the delegate delays
    /// the creation until Provide has run. Most costs are taken at once and the goods come with the
    /// answer, but case 2 has its wood (5 + 2 = 7) while still pending, and case 13 changes nothing
    /// until it is confirmed. In case 6 the amount follows the offer, not the count of 1 in the
    /// answer: 25 + 4 = 29.
    /// </summary>
    private static readonly Dictionary<int, Case> cases = new()
    {
        [1] = new(() => new ResourceSendOperation(Moment, 3, "wood", 2, 100), new(gold: 10_100, planks: 3)),
        [2] = new(() => new ResourceReceiveOperation(3, "wood", 2), new(planks: 7)),
        [3] = new(() => new EnchantItemOperation(Moment, "WeaponBow", 0, "gold", new(GameCurrency.Gold, 300)), new(gold: 9700),
            """{"success": true}""", new(gold: 9700, bow: 1)),
        [4] = new(
            () => new EnchantItemCooldownOperation(Moment, "WeaponBow", 0, "gold", 60, 20), new(diamonds: 480, waits: false)),
        [5] = new(
            () => new CraftItemOperation(Moment, CraftingRecipeItemBase.FindRecipe(Item.Find("WeaponSpear"))!, [planks], 2),
            new(gold: 9600, planks: 1),
            """{"item": "WeaponSpear", "resultItem": {"WeaponSpear": 2}}""", new(gold: 9600, planks: 1, crafted: 2)),
        [6] = new(
            () => new CreatureChestOperation(
                Moment, new CreatureChestOffer { id = 9, creature = peasant, minAmount = 4, maxAmount = 4 }, fifty, 20),
            new(diamonds: 450),
            """{"success": true, "chestResult": [{"type": "unit", "unit": {"id": "Peasant", "count": 1}}]}""",
            new(diamonds: 450, peasants: 29)),
        [7] = new(
            () => new ChestOperation(Moment, ChestType.Premium, fifty, serverId: 0, offerId: 0, chestResult: null), new(diamonds: 450),
            """{"chestResult": [{"type": "unit", "unit": {"id": "Peasant", "count": 3}}]}""", new(diamonds: 450, peasants: 28)),
        [8] = new(
            () => new CraftItemAmuletOperation(Moment, CraftItemAmuletOperation.FindRecipeByName("AmuletIron")!, [planks]),
            new(gold: 8200, planks: 3),
            """{"item": "AmuletIron", "level": 0, "amuletType": "AmuletArcher"}""", new(gold: 8200, planks: 3, crafted: 1)),
        [9] = new(
            () => new UnitRefillOperation(Moment, fifty, paidRefresh: true), new(diamonds: 450),
            """{"refill": ["Pirate", "Footman"]}""", new(diamonds: 450, recruit: "Pirate")),
        [16] = new(() => new CreatureLotteryOperation(Moment, fifty, "Unicorn"), new(diamonds: 450),
            """{"attempts": 2, "chestResult": [{"unit": {"id": "Peasant", "count": 3}}]}""", new(diamonds: 450, peasants: 28)),
        [17] = new(() => new HeavenForgeCraftOperation(Moment, fifty, CraftingRecipeType.Belt, -1), new(diamonds: 450),
            """{"resultItem": "BeltSeaGL3", "attempts": 1}""", new(diamonds: 450, crafted: 1)),
        [22] = new(() => new EnchantItemRingOperation(Moment, "RingMaster", 0, [fifty, fifty]), new(diamonds: 400),
            """{"success": true}""", new(diamonds: 400, ring: 1)),
        [10] = new(() => new ClanChestOperation(Moment, ChestType.Clan, new(GameCurrency.Gold, 0), 3, null), new(collected: true),
            """{"chestResult": [{"type": "gold", "gold": 70}]}""", new(gold: 10_070, collected: true)),
        [11] = new(() => new RaidbossCooldownOperation(Moment, 60, 20, true), new(diamonds: 480)),
        [12] = new(() => new ClanCreatureSendOperation(Moment, 3, peasant, 4, 10), new(gold: 10_050, peasants: 21)),
        [13] = new(() => new ClanCreatureReceiveOperation(3, peasant, 4), new(), confirmed: new(peasants: 29)),
        [14] = new(() => new RerollRewardOperation(Moment, fifty), new(diamonds: 450)),
        [15] = new(() => new EventmainChestOperation(Moment, EventmainChestType.EventMainCommon, 0, 3, 1, 5, null), new(),
            """{"chestResult": [{"type": "unit", "unit": {"id": "Peasant", "count": 3, "special": true}}]}""", new(peasants: 28)),
        [18] = new(() => new PvpSeasonRewardOperation(Moment), new(),
            """{"chestResult": [{"gold": 500}, {}]}""", new(gold: 10_620)),
        [19] = new(() => new SendRecourceCooldownOperation(Moment, 60, 20), new(diamonds: 480)),
        [20] = new(() => new HuntHeroChangeOperation(Moment, new(GameCurrency.Gold, 300)), new(gold: 9700)),
        [21] = new(() => new HuntRewardOperation(Moment), new(),
            """{"chestResult": [{"type": "diamonds", "diamonds": 5}]}""", new(diamonds: 505)),
        [23] = new(() => new BattlepassRewardOperation(Moment, 40, 1), new(),
            """{"chestResult": [{"type": "gold", "gold": 70}]}""", new(gold: 10_070)),
        [24] = new(() => new BattlepassExtraPointsOperation(Moment, fifty, 30), new(diamonds: 450)),
        [25] = new(() => new AssembleTeamOperation(Moment, fifty, 2, initial: false, 9), new(diamonds: 450)),
        [26] = new(() => new BattlepassBuyPremiumOperation(Moment, fifty), new(diamonds: 450)),
        [27] = new(() => new ClanAdBuyOperation(Moment, fifty), new(diamonds: 450)),
        [28] = new(() => new SetAdditionalContentTimerOperation(Moment, AdditionalContentType.Volcano0), new()),
        [29] = new(() => new ResetAdditionalContentTimerOperation(Moment, 60, 20, AdditionalContentType.Sand1), new(diamonds: 480)),
    };

    /// <summary>
    /// Feeds the table's keys to the theories, so a new row is tested for confirmation and refusal
    /// without further changes.
    /// </summary>
    public static TheoryData<int> Types => [.. cases.Keys];

    /// <summary>
    /// Reflection collects the type numbers from the attributes in the game's assembly; OfType
    /// drops the nulls of classes without one. Both sides are sorted and compared as lists, so a
    /// missing row, a surplus row and a number used by two classes all fail, the last because
    /// dictionary keys are unique.
    /// </summary>
    [Fact]
    public void EveryOperationHasATestCase() => Assert.Equal(
        typeof(ExchangeOperation).Assembly.GetTypes().Select(kind => kind.GetCustomAttribute<OperationTypeAttribute>()?.type).OfType<int>().Order(),
        cases.Keys.Order());

    [Theory]
    [MemberData(nameof(Types))]
    public void EveryOperationSurvivesARestartAndIsConfirmed(int type)
    {
        // From here on the player holds the operation that was read from the save, not the one
        // that was applied.
        var (row, identity) = Order(type);
        // The reply is the operation's own JSON with the fields of the answer laid over it, which
        // lets the client match it to the pending operation.
        Accept("""{"exchangeOperations": [""" + Merge(identity, row.answer) + "]}");
        Save();
        Assert.Empty(player._exchangeOperations);
        // A row without confirmed goods expects the paid state to stay as it is, so a confirmation
        // that charged again would be noticed.
        Assert.Equal(row.confirmed ?? row.paid, Count());
    }

    /// <summary>The server repeats its answer with the next save.</summary>
    [Theory]
    [InlineData(6)]
    [InlineData(16)]
    public void AnUnreadableConfirmationLeavesTheOperationPending(int type)
    {
        var (row, identity) = Order(type);
        // Parsed separately from the wrong version, so that spoiling one object leaves the other
        // intact. Merge runs twice on the same identity, which only writes the same fields again.
        var sound = JValue.FromJson(Merge(identity, row.answer));
        var wrong = (JObject)JValue.FromJson(Merge(identity, row.answer))!;
        // Text stands where a boolean belongs. In case 6 this replaces a true, in case 16 it adds
        // a field that the answer didn't have.
        wrong["success"] = "yes";
        player.ConsumeExchangeOperations([wrong]);
        Assert.Equal(row.paid, Count());
        // The sound answer can only take effect if the operation is still in the list, so this
        // step also proves that the unreadable one didn't remove it.
        player.ConsumeExchangeOperations([sound]);
        Assert.Equal(row.confirmed, Count());
    }

    [Theory]
    [MemberData(nameof(Types))]
    public void EveryRefusedOperationIsRolledBack(int type)
    {
        var (_, identity) = Order(type);
        // Replaced only after Order has finished, so the refusal meets the restored operation. It
        // names the operation by the JSON written before the restart.
        answer = (_, _, request) => request.Answer((JObject)JValue.FromJson(
            """{"error": {"code": "exchange_failed", "extra": {"failedOperations": [""" + identity.ToJson() + "]}}}")!);
        Save();
        Assert.Empty(player._exchangeOperations);
        // Compared with the untouched starting state: the price has to come back, and goods that
        // were handed over early have to go. Case 2 must fall from 7 wood to 5 again, case 1 must
        // return 100 gold and regain two wood.
        Assert.Equal(new Goods(), Count());
    }

    [Fact]
    public void TheFirstTeamOfAnEventIsFree()
    {
        Provide();
        // The price is passed although it must not be charged; the initial flag decides. Case 25
        // is the same operation without the flag and costs the 50.
        var first = new AssembleTeamOperation(Moment, fifty, 2, initial: true, 9);
        Assert.True(player.AddExchangeOperation(first));
        Assert.Equal(new Goods(), Count());
        // Nothing was paid, so nothing may be refunded. A rollback that ignored the flag would end
        // at 550 diamonds.
        first.Rollback();
        Assert.Equal(new Goods(), Count());
    }

    /// <summary>
    /// Brings one operation to the state "pending after a restart" and checks the paid goods on
    /// both sides of it. The returned JSON is what the callers use to address the operation in the
    /// server's reply.
    /// </summary>
    private static (Case row, JObject json) Order(int type)
    {
        Provide();
        var row = cases[type];
        Assert.True(player.AddExchangeOperation(row.make()));
        Assert.Equal(row.paid, Count());
        // Taken before the restart, because afterwards the list holds a newly read object and this
        // is the only record of the first one.
        var written = player._exchangeOperations[0].ToJson();
        // A local save keeps the operation pending and gives Restart something to read it from.
        Save(isLocalSave: true);
        Restart();
        // Case 18 depends on this number: 10 000 + 500 + 120 = 10 620, where one of its two chest
        // results is an empty object.
        player.cache.goldChestFree = 120;
        var read = Assert.Single(player._exchangeOperations);
        // The first ToJson gives an object and the second its text, so the comparison covers
        // fields and their order. The type is compared with the table's key as well.
        Assert.Equal((type, written.ToJson()), (read.type, read.ToJson().ToJson()));
        // Loading must not apply the operation a second time; case 4 would then stand at 460
        // diamonds instead of 480.
        Assert.Equal(row.paid, Count());
        return (row, written);
    }

    /// <summary>
    /// Sets the state that the defaults of Goods describe; change the two together. The bow and the
    /// ring have to exist because Count reads their levels without a null check.
    /// </summary>
    private static void Provide()
    {
        player.level = 30;
        player.gold = 10_000;
        player.diamonds = 500;
        player.AddItemResource("wood", 5);
        player.AddItem(Item.Find("WeaponBow"), ItemSource.Craft);
        player.AddItem(Item.Find("RingMaster"), ItemSource.Craft);
        // A running cooldown is the normal state here, hence the default of true for waits. Case 4
        // buys it off and is the row that expects false.
        player.SetItemsEnchantCooldown(600, Moment - 1);
        player.unitRefill.InitializeBy(["Archer", "Footman"]);
    }

    /// <summary>
    /// The arguments are positional and must follow the order of the record. A missing creature or
    /// crafted item counts as 0. The three names in the sum are the items that cases 5, 8 and 17
    /// bring, so one number serves them all; for the amulet it is the type named in the server's
    /// answer, not the recipe.
    /// </summary>
    private static Goods Count() => new(
        player.gold, player.diamonds, player.GetAvaliableUnit("Peasant")?.amount ?? 0, player.GetItemResource("wood"),
        player.chestClan.isCollected, player.GetItem(Item.Find("WeaponBow"))!.level, player.GetItem(Item.Find("RingMaster"))!.level,
        player.GetItemsEnchantCooldown(out _, out _),
        ((string[])["WeaponSpear", "AmuletArcher", "BeltSeaGL3"]).Sum(name => player.GetItem(Item.Find(name))?.amount ?? 0),
        player.unitRefill.GetCurrentSlots().FirstOrDefault());

    /// <summary>
    /// Writes into the given object and returns its text, so the caller's identity is changed too.
    /// Where both have a key, the answer wins.
    /// </summary>
    private static string Merge(JObject identity, string answer)
    {
        foreach (var (key, value) in (JObject)JValue.FromJson(answer)!)
            identity[key] = value;
        return identity.ToJson();
    }
}
