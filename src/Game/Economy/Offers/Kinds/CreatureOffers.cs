namespace Hexbanner;

/// <summary>An offer that sells creatures of one kind.</summary>
public abstract class CreatureOfferBase : TimeOffer
{
    public CreatureMetadata creature;

    public override bool ReadRequest(OfferInfoCache info, JObject? request)
    {
        if (!base.ReadRequest(info, request))
            return false;
        PlatformExtrasManager.LogOffer($"{typeId}-{creature.className}", "activate");
        return true;
    }

    protected override bool ReadData(JObject? data)
    {
        creature = CreatureMetadata.Find(data.String("creature"))!;
        return base.ReadData(data) && creature != null && creature.CheckAvailableForPlayer();
    }

    public override void WriteJson(JObject obj)
    {
        base.WriteJson(obj);
        obj["creature"] = creature.className;
    }

    public override string headline => creature.title;

    public override OfferBarSlot CreateSlot() => OfferBarSlot.Create(creature);
}

/// <summary>A stack of creatures, for money if there is a product and for diamonds otherwise.</summary>
[OfferType("creature")]
public sealed class CreatureOffer : CreatureOfferBase
{
    /// <summary>The size of the stack, as a share of the largest one that the player can lead.</summary>
    public float percent;

    /// <summary>In diamonds: the base price, and the price of each creature.</summary>
    public int costBase, costPerUnit;

    /// <summary>The name of an icon, chosen by the server.</summary>
    public string? icon;

    private bool isForMoney => !string.IsNullOrEmpty(product);

    protected override bool ReadData(JObject? data)
    {
        percent = data.Float("percent");
        costBase = data.Int("costBase");
        costPerUnit = data.Int("costPerUnit");
        icon = data.String("icon");
        var hasCost = data is not null && (data.ContainsKey("costBase") || data.ContainsKey("costPerUnit"));
        return base.ReadData(data) && percent > 0 && costBase >= 0 && costPerUnit >= 0 && !(isForMoney && hasCost);
    }

    public override void WriteJson(JObject obj)
    {
        base.WriteJson(obj);
        obj["percent"] = percent;
        if (!isForMoney)
        {
            obj["costBase"] = costBase;
            obj["costPerUnit"] = costPerUnit;
        }
        if (!string.IsNullOrWhiteSpace(icon))
            obj["icon"] = icon;
    }

    public override void Present()
    {
        base.Present();
        Popup.Spawn(Popup.Prototype<CreatureOfferPopup>()).Configure(this);
    }

    /// <summary>Makes this a preview of the creature, which isn't an offer of the server.</summary>
    public void ResolveExtraData(CreatureMetadata creature) => this.creature = creature;
}

/// <summary>Chests that can contain the creature. The price changes with each purchase.</summary>
[OfferType("creatureChest")]
public sealed class CreatureChestOffer : CreatureOfferBase
{
    /// <summary>Whether the creature can't be had elsewhere, or is only new to the player.</summary>
    public enum UnitType { Exclusive, New }

    public float percent;
    public int diamondCostBase, diamondCostIncrement, diamondCostMinimalLimit;
    public float primaryProbability, secondaryProbability;
    public int minAmount, maxAmount;

    /// <summary>The most chests that can be bought for gold.</summary>
    public int goldMaxCount;

    public int goldCostBase, goldCostIncrement, goldCostIncrementLevel;

    /// <summary>The lowest price in gold, in percent of the player's gold.</summary>
    public int goldPlayerPercent;

    public UnitType unitType;
    public float virtualChance, attemptsLeadFactor, attemptsLeadMax;
    public int accumulation;

    /// <summary>The number of chests bought for gold.</summary>
    public int buyGoldAmount;

    /// <summary>The number of chests bought since one last contained the creature.</summary>
    public int attempts;

    public override bool endOnPurchaseUnavailable => false;

    public int diamondCost => Math.Max(diamondCostMinimalLimit, diamondCostBase + amountBuy * diamondCostIncrement);

    public int goldCost
    {
        get
        {
            var player = Player.current;
            var part = goldPlayerPercent >= 1 ? goldPlayerPercent : (int)(player.cache.vars.creatureChestMinGold * 100);
            return Math.Max(
                part * (player.gold / 100), goldCostBase + amountBuy * goldCostIncrement + player.level * goldCostIncrementLevel);
        }
    }

    public bool availableBuyForGold => buyGoldAmount < goldMaxCount;

    public override void CountPurchase(int change, GameCurrency currency)
    {
        base.CountPurchase(change, currency);
        attempts = Math.Max(0, attempts + change);
        if (currency == GameCurrency.Gold)
            buyGoldAmount = Math.Max(0, buyGoldAmount + change);
    }

    protected override bool ReadData(JObject? data)
    {
        percent = data.Float("percent");
        diamondCostBase = data.Int("diamondCostBase");
        diamondCostIncrement = data.Int("diamondCostIncrement");
        diamondCostMinimalLimit = data.Int("diamondCostMinimalLimit");
        primaryProbability = data.Float("primaryProbability");
        secondaryProbability = data.Float("secondaryProbability");
        minAmount = data.Int("minAmount");
        maxAmount = data.Int("maxAmount");
        goldCostBase = data.Int("goldCostBase");
        goldCostIncrement = data.Int("goldCostIncrement");
        goldCostIncrementLevel = data.Int("goldCostIncrementLevel");
        goldMaxCount = data.Int("goldMaxCount");
        goldPlayerPercent = data.Int("goldPlayerPercent");
        unitType = (UnitType)data.Int("unitType");
        virtualChance = data.Float("virtualChance");
        attemptsLeadFactor = data.Float("attemptsLeadFactor");
        attemptsLeadMax = data.Float("attemptsLeadMax");
        accumulation = data.Int("accumulation");
        buyGoldAmount = data.Int("buyGoldAmount");
        attempts = data.Int("attempts");
        return base.ReadData(data) && percent > 0 && diamondCostBase > 0 && diamondCostMinimalLimit >= 0
            && primaryProbability is > 0 and <= 1 && secondaryProbability is > 0 and <= 1
            && minAmount > 0 && maxAmount >= minAmount
            && Math.Min(goldCostBase, Math.Min(goldCostIncrement, goldCostIncrementLevel)) >= 0
            && goldMaxCount >= 0 && goldPlayerPercent >= 0;
    }

    public override void WriteJson(JObject obj)
    {
        base.WriteJson(obj);
        obj["percent"] = percent;
        obj["minAmount"] = minAmount;
        obj["maxAmount"] = maxAmount;
        obj["diamondCostBase"] = diamondCostBase;
        obj["diamondCostIncrement"] = diamondCostIncrement;
        obj["diamondCostMinimalLimit"] = diamondCostMinimalLimit;
        obj["goldCostBase"] = goldCostBase;
        obj["goldCostIncrement"] = goldCostIncrement;
        obj["goldCostIncrementLevel"] = goldCostIncrementLevel;
        obj["goldMaxCount"] = goldMaxCount;
        obj["goldPlayerPercent"] = goldPlayerPercent;
        obj["primaryProbability"] = primaryProbability;
        obj["secondaryProbability"] = secondaryProbability;
        obj["virtualChance"] = virtualChance;
        obj["attemptsLeadFactor"] = attemptsLeadFactor;
        obj["attemptsLeadMax"] = attemptsLeadMax;
        obj["accumulation"] = accumulation;
        obj["buyGoldAmount"] = buyGoldAmount;
        obj["attempts"] = attempts;
        obj["unitType"] = (int)unitType;
    }

    public override void Present()
    {
        base.Present();
        Popup.Spawn(Popup.Prototype<CreatureChestOfferPopup>()).Configure(this);
    }
}
