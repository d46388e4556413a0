using System.Collections;

namespace Hexbanner;

public sealed class ChestPremium : CoolingChest
{
    public const string Id = "premium";

    // Variants with better contents, for offers and parcels.
    public const string Id_legend = "legend";
    public const string Id_special = "special";

    public override string id => Id;
    public override float cooldown => 0;

    /// <summary>In diamonds.</summary>
    public int cost => 350;

    public bool CheckCost() => Player.current.Check(new(GameCurrency.Diamonds, cost));

    public override string GetAdjective() => Localization.GetMessage("ChestPremium.Premium");

    public override void Take() => CountOpening();

    /// <param name="question">Asked before the player pays.</param>
    public IEnumerator Consume(string? question = null)
    {
        if (isAvailable)
            yield return Order(new ChestOperation(ChestType.Premium, Diamonds(cost)), question: question);
    }

    // Chests that were sold by an offer or came with a parcel.
    public IEnumerator ConsumeExtraCost(GameCost cost, ValueRef<bool>? flag, int offerId) =>
        Order(ChestType.Premium, cost, flag, offerId);

    public IEnumerator ConsumeWithLegendExtraCost(GameCost cost, ValueRef<bool>? flag, int offerId) =>
        Order(ChestType.PremiumWithLegend, cost, flag, offerId);

    public IEnumerator ConsumeSpecialExtraCost(GameCost cost, ValueRef<bool>? flag, int offerId) =>
        Order(ChestType.PremiumSpecial, cost, flag, offerId);
}
