namespace Hexbanner;

/// <summary>Opens a chest or scroll whose contents the server draws.</summary>
[OperationType(7)]
public sealed class ChestOperation : NumberedOperation
{
    private static readonly CraftingRecipeType[] _itemTypes =
        [CraftingRecipeType.Weapon, CraftingRecipeType.Armor, CraftingRecipeType.Boots, CraftingRecipeType.Belt];

    private const int MostOfAGood = 100_000_000;

    private long _offerId;
    private GameCost _cost;
    private ChestType _chestType;
    private JObject? _resourceBalance;
    private List<ChestResult>? _chestResult;

    public ChestOperation(JObject json) => FromJson(json);

    /// <param name="chestResult">The contents that the client has drawn, if any.</param>
    public ChestOperation(
        long timestamp, ChestType chestType, GameCost cost, int serverId, int offerId, List<ChestResult>? chestResult)
    {
        _timeStamp = timestamp;
        _chestType = chestType;
        _cost = cost;
        _serverId = serverId;
        _offerId = offerId;
        _chestResult = chestResult;
    }

    public override bool Apply()
    {
        var player = Player.current;
        if (!player.Spend(_cost, "Chest", "Chest" + _chestType))
            return false;
        player.offers.CountPurchase(_offerId, 1);
        _resourceBalance = MakeBalance(player);
        var log = MakeLog(subtract: true);
        log["balance"] = _resourceBalance;
        if (_chestResult is not null)
            Chest.FillLog(log, _chestResult);
        player.LogAction($"operations.{_chestType}ChestApply", log);
        return true;
    }

    private JObject MakeBalance(Player player)
    {
        var balance = new JObject();
        switch (_cost.currency)
        {
            case GameCurrency.Gold:
                player.TotalGoldSpendings(out var gold, out var goldEarned);
                (balance["goldSpent"], balance["goldEarned"]) = (gold, goldEarned);
                break;
            case GameCurrency.Diamonds:
                player.TotalDiamondsSpendings(out var diamonds, out var diamondsEarned);
                (balance["diamondsSpent"], balance["diamondsEarned"]) = (diamonds, diamondsEarned);
                break;
            case GameCurrency.Spheres:
                player.TotalSpheresSpendings(out var spheres, out var spheresEarned);
                (balance["spheresSpent"], balance["spheresEarned"]) = (spheres, spheresEarned);
                break;
        }
        return balance;
    }

    public override void Rollback()
    {
        Player.current.ReturnCost(_cost);
        Player.current.offers.CountPurchase(_offerId, -1);
        Player.current.LogAction($"operations.{_chestType}ChestRollBack", MakeLog(subtract: false));
    }

    private JObject MakeLog(bool subtract)
    {
        var log = new JObject();
        _cost.AddToLog(log, subtract);
        (log["timestamp"], log["serverId"], log["offerId"]) = (_timeStamp, _serverId, _offerId);
        (log["cost"], log["chestType"]) = (_cost.ToJson(), (int)_chestType);
        return log;
    }

    public override JObject ToJson()
    {
        var json = new JObject
        {
            ["timestamp"] = _timeStamp,
            ["type"] = type,
            ["serverId"] = _serverId,
            ["offerId"] = _offerId,
            ["cost"] = _cost.ToJson(),
            ["chestType"] = (int)_chestType,
            ["balance"] = _resourceBalance,
        };
        if (_chestResult is not null)
            Chest.FillLog(json, _chestResult);
        return json;
    }

    public override void FromJson(JObject json)
    {
        GameCost.TryReadFromJson(json.Object("cost"), out _cost);
        _timeStamp = json.Long("timestamp");
        _serverId = json.Long("serverId", -1);
        _offerId = json.Long("offerId", -1);
        _chestType = (ChestType)json.Int("chestType");
        _resourceBalance = json.Object("balance");
        if (json.Array("results") is { } results)
            _chestResult = Read(results, false, _chestType);
    }

    public override bool Consume(JObject json)
    {
        if (json.Array("chestResult") is { } contents)
        {
            _chestResult = ExtractResult(contents, json.Bool("isLimited"), _chestType);
            Chest.ApplyChestResult(_chestResult);
        }
        ReportResult();
        if (_chestType == ChestType.Duel)
        {
            Player.current.tasks.AddStars(Player.current.cache.vars.medalsToUnlock);
            Player.current.Save(false);
        }
        if (_chestResult is not null)
            Show(_chestResult);
        return true;
    }

    public void ReportResult()
    {
        var log = new JObject { ["timestamp"] = _timeStamp, ["serverId"] = _serverId, ["chestType"] = (int)_chestType };
        Chest.FillLog(log, _chestResult ?? []);
        Player.current.LogAction($"operations.{_chestType}ChestConsume", log);
    }

    private void Show(List<ChestResult> results)
    {
        if (_chestType is ChestType.ScrollFree or ChestType.ScrollNormal or ChestType.ScrollPremium)
            CommonUI.current.MakeChestResultPopup(results, ChestResultType.Spells);
        else if (CommonUI.current.ShowChestResults(results, ChestResultType.Creatures) is Shop2ChestResultPopup popup)
            popup.chest = _chestType;
    }

    /// <summary>Reads the contents that the server has drawn. No piece of equipment occurs twice.</summary>
    public static List<ChestResult> ExtractResult(JArray arr, bool isLimited, ChestType chestType)
    {
        var results = Read(arr, isLimited, chestType);
        AddXP(results, chestType);
        return results;
    }

    /// <summary>
    /// Whether the client can read all contents. Unknown ones would be left out, so this is checked before a chest is opened that
    /// can't be opened again.
    /// </summary>
    public static bool CanExtract(JArray? results) => results is not null && results.All(CanRead);

    private static bool CanRead(JValue? record)
    {
        try
        {
            return HasSaneAmounts(record)
                && (record.String("type") == "equipCommon" || Read(record, false, ChestType.Normal, []) is not null);
        }
        catch (InvalidCastException)
        {
            return false;
        }
    }

    /// <summary>The amounts are values of the record itself, or of the object in it that names the good.</summary>
    private static bool HasSaneAmounts(JValue? record) => record is JObject members && members.All(member => member.Value switch
    {
        JNumber amount => amount.ToDouble() is >= 0 and <= MostOfAGood,
        JObject good => HasSaneAmounts(good),
        _ => true,
    });

    /// <summary>Reads contents without the experience that <see cref="ExtractResult"/> adds.</summary>
    internal static List<ChestResult> Read(JArray arr, bool isLimited, ChestType chestType)
    {
        var (results, banned) = (new List<ChestResult>(arr.Count + 1), new List<string>());
        foreach (var record in arr)
        {
            if (Read(record, isLimited, chestType, banned) is not { } result)
                continue;
            results.Add(result);
            if (result is ChestResultSuitableItem)
                banned.Add(result.GetItemClassName());
        }
        return results;
    }

    /// <param name="banned">Class names of items that are excluded.</param>
    internal static ChestResult? Read(JValue? record, bool isLimited, ChestType chestType, List<string> banned)
    {
        switch (record.String("type"))
        {
            case "gold": return new ChestResultGold(record.Int("gold", Player.current.cache.goldChestFree));
            case "diamonds": return new ChestResultDiamonds(record.Int("diamonds", 1), "Chest" + chestType);
            case "xp": return new ChestResultXP(record.Int("xp"));
            case "itemResource" when record.Object("resource") is { } resource:
                return new ChestResultResources(resource.String("id"), resource.Int("count", 1));
            case "unit" when CreatureMetadata.Find(record.Object("unit").String("id")) is { } creature:
                return MakeUnit(creature, record.Object("unit")!, isLimited ? ChestType.Free : chestType);
            case "scroll" when Spell.Find(record.Object("spell").String("id")) is { } spell:
                return new ChestResultScroll(spell, record.Object("spell").Int("count", 1));
            case "Amulet" when record.Object("item") is { } amulet:
                return new ChestResultAmulet(amulet.String("id"), amulet.Int("amountWood", 1));
            case "faction": return new ChestResultHero(record.String("id"));
            case "skin": return new ChestResultSkin(record.Object("item").String("id"));
            case "equipCommon": return MakeEquipment(banned);
            default: return null;
        }
    }

    private static ChestResultUnit MakeUnit(CreatureMetadata creature, JObject unit, ChestType chestType)
    {
        var count = unit.Int("count", 1);
        return chestType switch
        {
            ChestType.PremiumSmall => new ChestResultUnitPremiumSmall(creature, count),
            ChestType.Premium or ChestType.PremiumWithLegend => new ChestResultUnitPremium(creature, count),
            ChestType.Clan => new ChestResultUnitClan(creature, count, false, false),
            ChestType.PremiumSpecial or ChestType.OnlineHunt =>
                new ChestResultUnitClan(creature, count, unit.Bool("special"), false),
            _ => new ChestResultUnit(creature, count),
        };
    }

    private static ChestResultSuitableItem? MakeEquipment(List<string> banned)
    {
        var kind = _itemTypes[GlobalRandom.Range(0, _itemTypes.Length)];
        var levelsBelow = Player.current.level switch { <= 25 => 0, <= 37 => 3, _ => 4 };
        var made = new ChestResultSuitableItem(kind, levelsBelow, banned);
        return made.isEmpty || !made.isAvailable ? null : made;
    }

    private static void AddXP(List<ChestResult> results, ChestType chestType)
    {
        var (vars, level) = (Player.current.cache.vars, Player.current.level);
        switch (chestType)
        {
            case ChestType.PremiumSmall when level > 0: Chest.AddPremiumXPResult(results, vars.xpEliteChest); break;
            case ChestType.Premium when level > 0: Chest.AddPremiumXPResult(results, vars.xpPremiumChest); break;
            case ChestType.Duel when level > 4: Chest.AddPremiumXPResult(results, vars.xpDuelChest); break;
            case ChestType.OnlineHunt when level > 4: Chest.AddPremiumXPResult(results, vars.xpHuntChest); break;
            case ChestType.Normal when level > 4: Chest.AddXPResult(results, 0.5f); break;
        }
    }
}
