/*
 * Gives the two premium chests their ids, prices and a check that the player has the diamonds,
 * which Consume makes before it places an order.
 */
namespace Hexbanner;

public sealed partial class ChestPremium : CoolingChest
{
    public const string Id = "premium";

    // The same chest with better contents, for offers and parcels.
    public const string Id_legend = "legend";
    /// <summary>
    /// The id property doesn't return this or Id_legend; the better contents are ordered by chest
    /// type.
    /// </summary>
    public const string Id_special = "special";

    public override string id => Id;
    public override float cooldown => 0;

    /// <summary>In diamonds.</summary>
    public int cost => 350;

    /// <summary>
    /// Takes no diamonds; the order carries the price.
    /// </summary>
    public bool CheckCost() => Player.current.Check(new(GameCurrency.Diamonds, cost));

    public override string GetAdjective() => Localization.GetMessage("ChestPremium.Premium");
}

public sealed partial class ChestPremiumSmall : CoolingChest
{
    public const string Id = "premium_small";

    public override string id => Id;
    public override float cooldown => 0;

    /// <summary>In diamonds.</summary>
    public int cost => 70;

    public bool CheckCost() => Player.current.Check(new(GameCurrency.Diamonds, cost));

    public override string GetAdjective() => Localization.GetMessage("ChestPremiumSmall.PremiumSmall");
}
