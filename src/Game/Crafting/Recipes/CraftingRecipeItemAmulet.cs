namespace Hexbanner;

/// <summary>
/// Crafts amulets of one grade, with a chance of a better one. The server can change the conditions; price and cooldown depend on
/// the player's record of the recipe.
/// </summary>
public sealed partial class CraftingRecipeItemAmulet : CraftingRecipeItemBase
{
    private const float LowChance = 0.1f;

    private List<CraftingResourceCost> _cost = [];

    /// <summary>One of these is chosen randomly.</summary>
    public List<Item> possibleItem = [];

    /// <summary>The ids of the required resources, as sent by the server.</summary>
    public List<string> resources = [];

    /// <summary>The default amount of a resource.</summary>
    public int amountResources;

    public int availableLevel;

    /// <summary>The normal grade, and the better one with its chance.</summary>
    public int result;
    public int possibleResult;
    public float probability;

    /// <summary>The cooldown in seconds.</summary>
    public int cooldown;

    public Color titleColor = Color.black;

    /// <summary>The increase of the price with each craft.</summary>
    public int costIncrement;

    private JObject? record => Player.current.variables.Object(name);

    public override string title => Localization.GetMessage($"Items.Craft{KindOf(result)}.Title");
    public override CraftingRecipeType type => CraftingRecipeType.Amulet;
    public override int minLevel => availableLevel;
    public override bool spendImmediately => result == 0;

    public override Hint? hint => possibleItem.Count == 0 ? null : new Hint(title, Localization.GetMessageFormat(
        "CraftingRecipeItemAmulet.CreateAmuletPercent", GenetiveTitleItems(result), LeadershipOf(result), ChanceText(),
        Localization.GetMessage($"Items.Craft{KindOf(possibleResult)}.Title"), LeadershipOf(possibleResult)));

    public override GameCost cost => baseCost.currency == GameCurrency.Gold
        ? base.cost
        : baseCost with { value = baseCost.value + costIncrement * record.Int("count") };

    public override void FillResourcesCost(ICraftingCostContainer costContainer)
    {
        if (resources.Count == 0)
            return;
        costContainer.EnsureCapacity(_cost.Count);
        foreach (var entry in _cost)
            costContainer.AddCost(entry.resource, entry.amount);
    }

    public override int GetProductAmount() => 0;

    public override void GetLargeIcon(out QvSpriteBundle? bundle, out string? sprite, out float scale) =>
        (bundle, sprite, scale) = possibleItem.Count > 0
            ? (possibleItem[0].iconBundle, $"Craft{KindOf(result)}", 1)
            : (null, null, 1);

    public override void FillAttributeIcons(List<ItemAttributeIcon> target, IPlayerItemData? data)
    {
        if (item == null || item.attributes.Length == 0)
            return;
        var isLeadership = Array.IndexOf(CreatureMetadata.LeadershipAttributes, item.attributes[0].attribute) >= 0;
        target.Add(new ItemAttributeIcon
        {
            icon = "icon_leadership",
            value = LeadershipOf(result).ToString(),
            extraOffset = isLeadership ? Item.LeadershipOffset : 0,
        });
    }

    /// <summary>Nothing to convert: amulets of several kinds can result, and the player's own ones grow by themselves.</summary>
    public override void ShowHint()
    {
        if (hint is { } shown)
            AlertPopup.Create(shown.text);
    }

    public override void SetDescriptionEffect(QvTextMesh text)
    {
        if (baseCost.currency != GameCurrency.Diamonds || Player.current.level < minLevel)
        {
            base.SetDescriptionEffect(text);
            return;
        }
        text.gameObject.SetActive(true);
        text.text = Localization.GetMessageFormat("CraftingRecipeItemAmulet.Create", GenetiveTitleItems(result));
    }

    public override void SetTitleColor(QvTextMesh title, Color diamondColor) => title.color = titleColor;

    public override bool AvailableCraft() => SecondsToCraft() <= 0;

    public override float SecondsToCraft()
    {
        var due = record.DateTimeUtc("lastCraft").AddSeconds(cooldown);
        return Math.Max(0, (float)(due - Clock.utcNow).TotalSeconds);
    }

    public static string GenetiveTitleItems(int level) => Localization.GetMessage($"Items.Craft{KindOf(level)}Genetive.Title");

    // The server may send grades that are unknown to this version.
    private static int Known(int grade) => Math.Clamp(grade, 0, Tables.allAmuletKind.Length - 1);

    private static Tables.AmuletKind KindOf(int grade) => Tables.allAmuletKind[Known(grade)];

    private static int LeadershipOf(int grade) => Tables.AmuletAttributesValue[0][Known(grade)];

    private string ChanceText()
    {
        if (probability < LowChance)
            return Utilities.ChanceToString(probability);
        var percent = (int)MathF.Round(probability * 100);
        return Localization.isRightPercentLanguage ? $"{percent}%" : $"%{percent}";
    }
}
