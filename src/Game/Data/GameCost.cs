namespace Hexbanner;

public enum GameCurrency { Gold, Diamonds, Spheres, WarriorStone, DefenderStone, MageStone, ArcherStone }

/// <summary>A price or an amount in one currency.</summary>
public record struct GameCost(GameCurrency currency, int value)
{
    /// <summary>The currencies' names in documents and logs; for grindstones also the id of the item resource.</summary>
    private static readonly string[] names =
        ["gold", "diamonds", "spheres", "warrior_stone", "defender_stone", "mage_stone", "archer_stone"];

    public GameCurrency currency = currency;
    public int value = value;

    private readonly string? name => (uint)currency < (uint)names.Length ? names[(int)currency] : null;

    /// <summary>The item resource, for currencies that are one.</summary>
    public readonly string? resource => currency switch
    {
        GameCurrency.Gold or GameCurrency.Diamonds => null,
        GameCurrency.Spheres => "arena_sphere",
        _ => name,
    };

    /// <summary>Only exact names and integers are valid; otherwise the result is 0 gold.</summary>
    public static bool TryReadFromJson(JObject? obj, out GameCost value)
    {
        value = default;
        if (obj.Value("currency") is not JString currency
            || obj.Value("value") is not JNumber { ValueType: JValueType.Int } amount)
            return false;
        var known = Array.IndexOf(names, currency.ToString());
        if (known < 0)
            return false;
        value = new GameCost((GameCurrency)known, amount.ToInt());
        return true;
    }

    public readonly JObject? ToJson() => name is null ? null : new JObject { ["currency"] = name, ["value"] = value };

    /// <summary>Adds the income, or with <paramref name="subtract"/> the expense, to an action log entry.</summary>
    public readonly void AddToLog(JObject log, bool subtract)
    {
        var change = subtract ? -value : value;
        if (name is null)
            log["unknown"] = change;
        else
            log[name] = log.Int(name) + change;
    }

    public override readonly string ToString() => currency switch
    {
        GameCurrency.Gold => Localization.GetMessageFormat("Common.GoldCount", value),
        GameCurrency.Diamonds => Localization.GetMessageFormat("Common.DiamondCount", value),
        _ => QvText.Agree($"{Tables.FormatAmount(value)} {Word()}"),
    };

    private readonly string Word() => currency switch
    {
        GameCurrency.Spheres => "of spheres",
        GameCurrency.WarriorStone => Localization.GetMessage("Tables.WarriorStone"),
        GameCurrency.DefenderStone => Localization.GetMessage("Tables.DefenderStone"),
        GameCurrency.MageStone => Localization.GetMessage("Tables.MageStone"),
        GameCurrency.ArcherStone => Localization.GetMessage("Tables.ArcherStone"),
        _ => "of unknown",
    };

    /// <summary>The player's balance in this currency.</summary>
    public readonly int GetCurrentValue()
    {
        var player = Player.current;
        if (currency == GameCurrency.Diamonds)
            return player.diamonds;
        return resource is { } id ? player.GetItemResource(id) : player.gold;
    }

    /// <summary>Opens the shop where the player can buy the missing amount for <paramref name="itemId"/>.</summary>
    public readonly void ShowNotEnough(string itemId, Action? onSuccess)
    {
        var missing = Math.Max(0, value - GetCurrentValue());
        if (currency == GameCurrency.Diamonds)
            DiamondShopPopup.ShowNotEnough();
        else if (currency == GameCurrency.Spheres)
            ItemResourcesBuyPopup.Spawn(Tables.FindItemResourceIndex(resource!));
        else if (resource is not null)
            CurrencyShopPopup.ShowNotEnoughGrindStones(missing, itemId, this, onSuccess);
        else
            CurrencyShopPopup.ShowNotEnoughGold(missing, itemId, onSuccess);
    }
}
