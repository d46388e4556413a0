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

    public IEnumerator Consume()
    {
        if (isAvailable && CheckCost())
            yield return Run(GenerateRemoteChestResult(ChestType.Premium, Diamonds(cost), null, whenPaid: CountOpening));
    }

    // Chests that were sold by an offer or came with a parcel.
    public IEnumerator ConsumeExtraCost(GameCost cost, bool isParcel, ValueRef<bool>? flag, int offerId) =>
        GenerateRemoteChestResult(ChestType.Premium, cost, flag, offerId, isParcel);

    public IEnumerator ConsumeWithLegendExtraCost(GameCost cost, bool isParcel, ValueRef<bool>? flag, int offerId) =>
        GenerateRemoteChestResult(ChestType.PremiumWithLegend, cost, flag, offerId, isParcel);

    public IEnumerator ConsumeSpecialExtraCost(GameCost cost, bool isParcel, ValueRef<bool>? flag, int offerId) =>
        GenerateRemoteChestResult(ChestType.PremiumSpecial, cost, flag, offerId, isParcel);
}
