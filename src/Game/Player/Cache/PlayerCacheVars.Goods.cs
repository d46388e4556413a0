/*
 * Gives the rules of creature costs, crafting, selling, the shop and clans, with the defaults that
 * apply without the server. Each property looks its variable up in raw on every read, so a new
 * status takes effect at the next read and nothing is cached here. The property's own name is the
 * key unless one is passed, so renaming a property also changes the variable that it reads.
 */
namespace Hexbanner;

public sealed partial class PlayerCacheVars
{
    // The creatures on offer.
    public int unitRefillSlotsCount => Math.Max(5, Int(5));
    /// <summary>
    /// Bool() without an argument reads as false while the server hasn't sent the variable.
    /// </summary>
    public bool unitRefillAllowOverbuy => Bool();
    public bool unitsRefillEnable => Bool(true);
    public int everyNthCreature => Int(10);
    /// <summary>
    /// The key is passed because it starts with a capital letter, unlike the property.
    /// </summary>
    public int creatureCommonMaxCost => Int(15, "CreatureCommonMaxCost");
    public int creatureRareMaxCost => Int(30, "CreatureRareMaxCost");
    public int creatureEliteMaxCost => Int(70, "CreatureEliteMaxCost");
    public int creatureLegendMaxCost => Int(150, "CreatureLegendMaxCost");
    public int commonLoyalSlotLevel => Int(30);
    public JArray? unitCostFactor => Array();
    /// <summary>
    /// VariableSchemas lists this key too, with an example of nested arrays of numbers, so a rename
    /// has to change both.
    /// </summary>
    public JArray? specialTiers => Array();

    // Items, crafting and forge.
    public JArray? itemsMulticraft => Array();
    public int itemsMulticraftSwitch => Int(1);
    /// <summary>
    /// Mode lets negative numbers through, where Int would return the default: -1 stays -1 here,
    /// and only a missing or unusable value reads as 1.
    /// </summary>
    public int itemsMulticraftMode => Mode(1);
    public int grindStoneExtraCost => Int(50);
    public bool useGrindStones => Bool();
    public float grindStoneRefundPercent => Float(0.3f);
    public int forgeCostBase => Int(1900);
    public int forgeCostStep => Int(400);
    public int heavenForgeMinLevel => Int(45);
    public int sellGoldForLevel => Int(50);
    public int sellGoldRareMult => Int(4);
    public int sellResMin => Int(20);
    public float sellResCoef => Float(0.5f);
    public float masterfulToGrindstone => Float();
    public int masterfulToGrindstoneMinLevel => Int(45);
    public int topAmulet => Int(6);

    // Shop.
    public bool allowExternalParams => Bool(true);
    public bool forceShopRedirect => Bool();
    public JArray? externalShopPlatforms => Array();
    public int externalShopIngameStatus => Mode();
    public bool ignoreShopInfo => Bool();
    public bool showOfferPromo => Bool();
    public bool presentForBundle => Bool();
    public JArray? diamondBonus => Array();

    // Clans.
    public bool clanAdAvailable => Bool();
    public int clanAdPlayerViews => Int(5);
    public int clanAdAccess => Int();
    public JArray? clanAdRoles => Array();
    public int resourceSendLimitOpAmount => Int(4);
    public float resourceSendLimitCost => Float(2);
}
