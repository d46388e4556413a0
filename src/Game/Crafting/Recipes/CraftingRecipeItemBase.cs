using System.Collections;

namespace Hexbanner;

/// <summary>A recipe whose product is an item.</summary>
public abstract class CraftingRecipeItemBase : CraftingRecipe
{
    private const float SmallIconScale = 0.5f;

    public static readonly Dictionary<PlayerItemSlot, CraftingRecipeType> ItemSlotMap = new()
    {
        [PlayerItemSlot.Weapon] = CraftingRecipeType.Weapon,
        [PlayerItemSlot.Armor] = CraftingRecipeType.Armor,
        [PlayerItemSlot.Belt] = CraftingRecipeType.Belt,
        [PlayerItemSlot.Boots] = CraftingRecipeType.Boots,
        [PlayerItemSlot.Amulet] = CraftingRecipeType.Amulet,
        [PlayerItemSlot.Ring] = CraftingRecipeType.Ring,
    };

    public Item? item;

    /// <summary>The recipe for an item, or null.</summary>
    public static CraftingRecipeItemBase? FindRecipe(Item? item)
    {
        if (item == null)
            return null;
        var recipes = EnumerateRecipes(ItemSlotMap.GetValueOrDefault(item.slot));
        while (recipes.MoveNext())
            if (recipes.current is CraftingRecipeItemBase recipe && recipe.item != null
                && recipe.item.className == item.className)
                return recipe;
        return null;
    }

    public override string title => item != null ? item.GetTitle(null, -1) : "";
    public override CraftingRecipeType type =>
        item != null ? ItemSlotMap.GetValueOrDefault(item.slot) : CraftingRecipeType.Unknown;
    public override Hint? hint => item != null ? item.GetHint(Player.current.GetItem(item)) : null;
    public override string GetDescription() => item == null ? ""
        // A new piece gets the upgrades of those that the player has.
        : Player.current.GetItem(item) is { amount: > 0, level: > 0 and var level } ? item.GetDescriptionItemEffects(level, false)
        : item.GetDescriptionItemEffects(0, true);
    public override int frameRarity => item != null ? item.GetFrameRarity(null) : 0;
    public override GameCost cost => baseCost with { value = Player.current.UpdateCostItem(this) };
    public override int GetProductAmount() => item != null && Player.current.GetItem(item) is { } owned ? item.GetCountOfGrade(owned, 0) : 0;

    /// <summary>Adds the item to the player's inventory.</summary>
    public override IEnumerator? Craft(CraftingSession session)
    {
        Player.current.AddItem(item!, 1, ItemSource.Craft);
        session.log["recipe"] = name;
        session.log["result"] = new JObject { ["type"] = "item", ["id"] = item!.className };
        return null;
    }

    public override IEnumerator? AfterCraft(CraftingSession session) => ShowProduct(session);

    private IEnumerator ShowProduct(CraftingSession session)
    {
        var text = Localization.GetMessageFormat("CraftingRecipeItemBase.SuccessCreate", title);
        yield return Utilities.WaitForPopup(RewardPopup.Create(text, item!, 0).Titled("Shop2ChestResultPopup.ForgeTitle"));
        yield return Utilities.WaitForPopup(PromptEquip(item!, session));
    }

    /// <summary>Offers to equip an item, unless a better one is equipped.</summary>
    public static PromptPopup? PromptEquip(Item item, CraftingSession session)
    {
        var player = Player.current;
        if (player.GetItem(item) is not { } owned)
            return null;
        if (player.GetEquippedItem(item.slot, player.mainEquipPreset) is { } worn)
        {
            var (newLevel, oldLevel) = (owned.GetCurrentMinLevel(), worn.GetCurrentMinLevel());
            if (newLevel < oldLevel || (newLevel == oldLevel && worn.item!.costCurrency >= item.costCurrency)
                || SumBonuses(owned) < SumBonuses(worn))
                return null;
        }
        return AskToEquip(owned, session);
    }

    /// <summary>The bonuses with all upgrades. Items of one slot have bonuses for the same attributes.</summary>
    private static int SumBonuses(PlayerItemData data) =>
        Enumerable.Range(0, data.item.attributes.Length).Sum(number => data.item.GetValueAttributes(number, data, -1));

    protected static PromptPopup AskToEquip(PlayerItemData owned, CraftingSession session)
    {
        var prompt = PromptPopup.Create(
            Localization.GetMessage("AdventureWorldMapScript.ChallengeTreasure2Complete.2"), 1, 1);
        prompt.onResult = answered =>
        {
            if (answered.result != PromptPopupResult.Yes)
                return;
            var player = Player.current;
            player.SetEquippedItem(owned.item!.slot, owned, player.mainEquipPreset);
            player.Save(false);
            HeroPopup.Spawn();
            if (session.itemsPopup is not { } screen || screen == null)
                return;
            screen.Close();
            player.hostBehaviour.StartCoroutine(GoBackToSmith(screen.type));
        };
        return prompt;
    }

    /// <summary>The player was at work in the smithy, and goes on there as soon as everything else is closed.</summary>
    private static IEnumerator GoBackToSmith(CraftingRecipeType type)
    {
        var city = CityScreen.current;
        yield return null;
        yield return PopupBase.WaitUntilAllClosed();
        if (city != null && CityScreen.current == city)
            Popup.Spawn(Popup.Prototype<CraftItemsPopup>()).type = type;
    }

    public override void GetLargeIcon(out QvSpriteBundle? bundle, out string? sprite, out float scale)
    {
        base.GetLargeIcon(out bundle, out sprite, out scale);
        if (item != null)
            (bundle, sprite) = (item.iconBundle, item.GetIconSprite(WithoutGrade(Player.current.GetItem(item)), -1));
    }

    public override void GetSmallIcon(out QvSpriteBundle? bundle, out string? sprite, out float scale)
    {
        GetLargeIcon(out bundle, out sprite, out scale);
        scale = item != null ? SmallIconScale : 1;
    }

    public override void ShowHint()
    {
        if (item == null)
            return;
        if (Player.current.GetItem(item) is { amount: > 0 } owned)
            CommonUI.current.MakeItemConversionPopup(item, item.GetLevelPlayerItem(WithoutGrade(owned), 0), this);
        else
            CommonUI.current.MakeItemInfoPopup(null, item, 0, true);
    }

    // Converting an owned item. The amount is the number of pieces.

    public virtual string textConversionButton => "";
    public virtual string MessageConversion1(int amount) => "";
    public virtual string MessageConversion2(int amount) => "";
    public virtual string MessageConversionGrindstone(int amount) => "";
    public virtual void ApplyConversion(int amount) { }
    public virtual void ApplyConversionGrindstone(int amount) { }
    public virtual string GetConversionResult(int amount) => "";

    public virtual void FillAttributeIcons(List<ItemAttributeIcon> target, IPlayerItemData? data)
    {
        if (item != null)
            item.FillAttributeIcons(target, WithoutGrade(data), -1);
    }

    /// <summary>The smith only makes rings of the lowest grade, however high the grade of the player's ring is.</summary>
    private IPlayerItemData? WithoutGrade(IPlayerItemData? data) => item is ItemRing ? null : data;

    protected string Label(int amount) => Counted(title, amount);

    /// <summary>A name in quotation marks, followed by the amount if there are several.</summary>
    protected static string Counted(string title, int amount) => amount <= 1
        ? Localization.GetMessageFormat("CraftingRecipeItemBase.One", title)
        : Localization.GetMessageFormat("CraftingRecipeItemBase.Several", title, amount);
}
