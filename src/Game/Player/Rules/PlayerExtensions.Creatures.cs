/*
 * Gives the creature shop its tunable numbers and flags, read for each player by key. Most methods
 * pass a default next to the key, so a misspelt or renamed key quietly yields that default instead
 * of an error. UnitRefillSlot uses the UnitShopCount values to choose a row and column of
 * RefillStock, while the last methods read entries named after a creature's class.
 */
namespace Hexbanner;

public static partial class PlayerExtensions
{
    public static float LeadershipToUnitCostBase(this Player player) =>
        Restrictions(player).Float("leadershipToUnitCostBase", 0.4f);
    public static float LeadershipToUnitCostIncrement(this Player player) =>
        Restrictions(player).Float("leadershipToUnitCostIncrement", 0.1f);
    public static int UnitShopGoldCoefLeadStart(this Player player) =>
        Restrictions(player).Int("unitShopGoldCoefLeadStart", 2500);
    public static int UnitShopGoldCoefLeadFull(this Player player) =>
        Restrictions(player).Int("unitShopGoldCoefLeadFull", 3800);
    /// <summary>
    /// Passes no default of its own, unlike the numbers around it.
    /// </summary>
    public static bool UnitShopGoldCoefLegendTrim(this Player player) =>
        Restrictions(player).Bool("unitShopGoldCoefLegendTrim");
    public static float UnitShopGoldCoefGlobalEarly(this Player player) =>
        Restrictions(player).Float("unitShopGoldCoefGlobalEarly", 0.4f);
    public static float UnitShopGoldCoefExceed(this Player player) =>
        Restrictions(player).Float("unitShopGoldCoefExceed", 1.5f);
    public static float UnitShopGoldCoefBaseCommon(this Player player) =>
        Restrictions(player).Float("unitShopGoldCoefBaseCommon", 1);
    public static float UnitShopGoldCoefBaseRare(this Player player) =>
        Restrictions(player).Float("unitShopGoldCoefBaseRare", 1);
    public static float UnitShopGoldCoefBaseElite(this Player player) =>
        Restrictions(player).Float("unitShopGoldCoefBaseElite", 1.5f);
    public static float UnitShopGoldCoefBaseLegend(this Player player) =>
        Restrictions(player).Float("unitShopGoldCoefBaseLegend", 2.5f);
    public static float UnitShopGoldCoefIncCommon(this Player player) =>
        Restrictions(player).Float("unitShopGoldCoefIncCommon", 0.6f);
    public static float UnitShopGoldCoefIncRare(this Player player) =>
        Restrictions(player).Float("unitShopGoldCoefIncRare", 0.7f);
    public static float UnitShopGoldCoefIncElite(this Player player) =>
        Restrictions(player).Float("unitShopGoldCoefIncElite", 0.8f);
    public static float UnitShopGoldCoefIncLegend(this Player player) =>
        Restrictions(player).Float("unitShopGoldCoefIncLegend", 0.9f);

    // The amount of a creature in offers, as fractions of the largest stack, and the leadership from which it is larger.
    public static float UnitShopCountCropByUnitPercent1(this Player player) =>
        Restrictions(player).Float("unitShopCountCropByUnitPercent1", 0.35f);
    /// <summary>
    /// GetBand tests the three fractions in turn, so they must rise or a band is never reached.
    /// With leadership 1000 and a creature that needs 20, the largest stack is 50; owning 25 gives
    /// 0.5, which is band 1.
    /// </summary>
    public static float UnitShopCountCropByUnitPercent2(this Player player) =>
        Restrictions(player).Float("unitShopCountCropByUnitPercent2", 0.6f);
    /// <summary>
    /// From here up to a full stack is band 3, and a full one is band 4.
    /// </summary>
    public static float UnitShopCountCropByUnitPercent3(this Player player) =>
        Restrictions(player).Float("unitShopCountCropByUnitPercent3", 0.85f);
    /// <summary>
    /// The comparison is strict: by default, leadership of exactly 2000 still gets the low regime
    /// 2, and 2001 gets regime 1.
    /// </summary>
    public static int UnitShopCountMoreCreaturesOnLead1(this Player player) =>
        Restrictions(player).Int("unitShopCountMoreCreaturesOnLead1", 2000);
    /// <summary>
    /// Tested before the other limit, so it must stay the higher one, or regime 1 is never chosen.
    /// </summary>
    public static int UnitShopCountMoreCreaturesOnLead2(this Player player) =>
        Restrictions(player).Int("unitShopCountMoreCreaturesOnLead2", 4000);

    public static bool UpComingCreature(this Player player, string className) => Rules(player, s_UpComing).Bool(className);

    /// <summary>The entry is a boolean, or a list with the tier: [true, 3].</summary>
    public static bool SpecialCreature(this Player player, string className) =>
        Rules(player, s_Special).Value(className) switch
        {
            JArray { Count: 2 } entry => entry[0].Bool(),
            JNumber.BoolNumber entry => entry.ToBool(),
            _ => false,
        };

    /// <summary>
    /// A plain true makes a creature special with tier 0, while [true, 3] gives 3. The first
    /// element isn't checked here, so [false, 3] also gives 3; ask SpecialCreature whether the
    /// creature is special.
    /// </summary>
    public static int SpecialCreatureTier(this Player player, string className) =>
        Rules(player, s_Special).Value(className) is JArray { Count: 2 } entry ? entry[1].Int() : 0;
}
