namespace Hexbanner;

/// <summary>An offer of one kind of creature, which the player buys one by one.</summary>
public abstract class UnitRefillSlot
{
    public int amount;

    /// <summary>The initial amount of the offer.</summary>
    public int startAmount;

    public CreatureMetadata? creature;

    public virtual string GetId() => "";

    /// <summary>The text of a locked slot, which tells how to unlock it.</summary>
    public virtual string? GetLockedText() => null;

    public virtual Color? GetColor() => null;

    /// <summary>The price of the next creature in gold.</summary>
    public int GetCurrentCost() => creature == null ? 0 : creature.GetCurrentCost(startAmount, amount);

    public bool Consume()
    {
        var price = GetCurrentCost();
        if (creature == null || amount <= 0 || !Player.current.SpendGold(price))
            return false;
        Deliver(creature, "refill", new JObject { ["id"] = GetId() }, "gold", price);
        return true;
    }

    public bool ConsumeDiamonds(int cost)
    {
        if (creature == null || amount <= 0)
            return false;
        if (!Player.current.SpendDiamonds(cost, "Unit", creature.className))
        {
            DiamondShopPopup.ShowNotEnough();
            return false;
        }
        Deliver(creature, "buy.unit", [], "diamonds", cost);
        return true;
    }

    private void Deliver(CreatureMetadata bought, string action, JObject log, string currency, int price)
    {
        amount--;
        Player.current.AddUnits(bought, 1, Player.CreatureSource.Refill);
        log["unit"] = new JObject { ["id"] = bought.className, ["count"] = 1 };
        log[currency] = -price;
        Player.current.LogAction(action, log);
    }

    /// <summary>
    /// The initial amount of a new offer. It is larger if the player has few of the creatures that he could lead.
    /// </summary>
    public int StartAmount()
    {
        if (creature == null)
            return 0;
        var player = Player.current;
        var leadership = player.GetLeadership(creature.profession, player.mainEquipPreset);
        var regime = leadership > player.UnitShopCountMoreCreaturesOnLead2() ? 0
            : leadership > player.UnitShopCountMoreCreaturesOnLead1() ? 1 : 2;
        return RefillStock.Get(creature.rareness, creature.leadership, regime, GetBand(player, GetFill(creature, leadership)));
    }

    private static float GetFill(CreatureMetadata creature, int leadership)
    {
        if (creature.leadership < 1 || leadership < creature.leadership)
            return 1;
        return (Player.current.GetAvaliableUnit(creature.className)?.amount ?? 0) / (float)(leadership / creature.leadership);
    }

    private static int GetBand(Player player, float fill) =>
        fill < player.UnitShopCountCropByUnitPercent1() ? 0
        : fill < player.UnitShopCountCropByUnitPercent2() ? 1
        : fill < player.UnitShopCountCropByUnitPercent3() ? 2
        : fill < 1 ? 3 : 4;
}
