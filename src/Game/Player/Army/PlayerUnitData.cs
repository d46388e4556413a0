namespace Hexbanner;

/// <summary>What the player owns of one kind of creature, and where it came from.</summary>
public sealed class PlayerUnitData(
    string name, int amount, int giftedAmount, int amountChest, int amountRefill, int amountShop, int amountOffer, int amountGift)
{
    public string name = name;
    public int amount = amount;

    /// <summary>How many more of them the player has given to clan mates. They don't come back.</summary>
    public int giftedAmount = giftedAmount;

    public int amountChest = amountChest;
    public int amountRefill = amountRefill;
    public int amountShop = amountShop;
    public int amountOffer = amountOffer;
    public int amountGift = amountGift;

    public PlayerUnitData(string name, int amount) : this(name, amount, 0, 0, 0, 0, 0, 0) { }

    /// <summary>How many of them the hero can lead into battle.</summary>
    public int GetAmount(int morale, int preset) => CreatureMetadata.Find(name) is { } creature
        ? CreatureMetadata.ApplyMoralePenalty(Math.Min(amount, creature.GetMaxCreatures(preset)), morale)
        : 0;

    public string GetAmountLabel() => CreatureMetadata.Find(name)?.GetAmountLabel(amount, "#43e75e", "#ff9955", false) ?? "";
}

/// <summary>A creature of the lottery, with the number of attempts that haven't won it: each raises the price and the chance.</summary>
public sealed class PlayerSpecialUnit(string name, int attempts)
{
    public readonly string name = name;
    public int attempts = attempts;
}

/// <summary>An amount that changed; <paramref name="amountDelta"/> is negative when creatures left.</summary>
public readonly record struct PlayerUnitsCountChangedEventData(PlayerUnitData unit, int amountDelta);
