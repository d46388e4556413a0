/*
 * Derives price and cooldown from the number of openings that CoolingChest counts. After 3
 * openings the gold price is 1000 + 200 * 3 = 1600 and the cooldown 1800 + 60 * 3 = 1980 seconds.
 */
namespace Hexbanner;

/// <summary>Costs gold until the price exceeds a limit of the server's, and diamonds from then on.</summary>
public sealed partial class ChestNormal : CoolingChest
{
    public const string Id = "normal";

    private const int CostBase = 1000;
    private const int CostIncrement = 200;
    private const float CooldownBase = 1800;
    private const float CooldownIncrement = 60;

    public override string id => Id;
    public override float cooldown => CooldownBase + CooldownIncrement * _chestsOpened;

    private int goldCost => CostBase + CostIncrement * _chestsOpened;

    /// <summary>
    /// The limit is inclusive: with a limit of 1600, the chest still costs gold at 1600 and
    /// switches to diamonds at 1800.
    /// </summary>
    public bool enableForGold => Player.current.cache.vars.chestNormalCostGoldLimit >= goldCost;

    public GameCost cost => enableForGold
        ? new(GameCurrency.Gold, goldCost)
        : new(GameCurrency.Diamonds, Player.current.cache.vars.chestNormalCostDiamonds);

    public bool CheckCost() => Player.current.Check(cost);

    public override string GetAdjective() => Localization.GetMessage("ChestNormal.Normal");
}
