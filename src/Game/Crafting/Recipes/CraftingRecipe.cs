using System.Collections;

namespace Hexbanner;

/// <summary>The tabs of the crafting screen.</summary>
public enum CraftingRecipeType { Unknown, Weapon, Armor, Belt, Boots, ItemResource, Amulet, Ring }

/// <summary>
/// Crafts something from money and resources: an item, an amulet, a resource, a chest. Subclasses override the defaults defined
/// here. The name is the recipe's id in logs and on the server.
/// </summary>
public abstract partial class CraftingRecipe : Component
{
    private const float NoticeSize = 10;
    private const float NoticeRise = 7;

    private static readonly Color noticeColor = new Color32(191, 30, 19);

    /// <summary>The server variable that unlocks the recipe, if any.</summary>
    public string unlockKey = "";

    public GameCost baseCost;

    public abstract string title { get; }
    public abstract CraftingRecipeType type { get; }

    /// <summary>The player level that is required for crafting.</summary>
    public abstract int minLevel { get; }

    /// <summary>The price is paid before crafting starts; other recipes handle the payment themselves.</summary>
    public virtual bool spendImmediately => true;

    public virtual bool isGreat => false;
    public virtual int greatness => -1;

    /// <summary>Explains the product in a tooltip; null if there is nothing more to say than its title.</summary>
    public virtual Hint? hint => null;

    public virtual string GetDescription() => "";
    public virtual GameCost cost => baseCost;

    /// <summary>The colour of the frame around the product (<see cref="ThingTile"/>).</summary>
    public virtual int frameRarity => 0;

    public virtual void ConfigureLargeSprite(QvSprite sprite)
    {
        GetLargeIcon(out var bundle, out var name, out var scale);
        Show(sprite, bundle, name, scale);
    }

    public void ConfigureSmallSprite(QvSprite sprite)
    {
        GetSmallIcon(out var bundle, out var name, out var scale);
        Show(sprite, bundle, name, scale);
    }

    internal static void Show(QvSprite sprite, QvSpriteBundle? bundle, string? name, float scale)
    {
        sprite.ChangeBundle(bundle, name);
        sprite.scale = sprite.startScale * scale;
    }

    /// <summary>Orders the product from the server; null for recipes that don't need it.</summary>
    public virtual ExchangeOperation? MakeOperation(int amount) => null;

    /// <summary>Creates the product, immediately or in a coroutine.</summary>
    public abstract IEnumerator? Craft(CraftingSession session);

    /// <summary>Shows the crafted product to the player.</summary>
    public virtual IEnumerator? AfterCraft(CraftingSession session) => null;

    /// <summary>Called once when all recipes are loaded.</summary>
    public virtual void Initialize() { }

    public virtual void GetLargeIcon(out QvSpriteBundle? bundle, out string? sprite, out float scale)
    {
        bundle = null;
        sprite = null;
        scale = 1;
    }

    public virtual void GetSmallIcon(out QvSpriteBundle? bundle, out string? sprite, out float scale)
    {
        bundle = null;
        sprite = null;
        scale = 1;
    }

    /// <summary>Shows what a click on the product tells: the text of the tooltip.</summary>
    public virtual void ShowHint()
    {
        if (hint is { } shown)
            AlertPopup.Create(shown.text);
    }

    public virtual void SetDescription(QvTextMesh text) => text.gameObject.SetActive(false);

    /// <summary>Shows the required player level.</summary>
    public virtual void SetDescriptionEffect(QvTextMesh text)
    {
        text.gameObject.SetActive(false);
        if (Player.current.level >= minLevel)
            return;
        text.gameObject.SetActive(true);
        SetSize(text, NoticeSize);
        text.transform.localPosition += new Vector3(0, NoticeRise, 0);
        text.color = noticeColor;
        text.text = Localization.GetMessageFormat("CraftingRecipe.Unavailable", minLevel);
    }

    protected static void SetSize(QvTextMesh text, float characterSize)
    {
        if (text.GetComponent<TextMesh>() is { } mesh)
            mesh.characterSize = characterSize;
    }

    public virtual void SetTitleColor(QvTextMesh title, Color diamondColor)
    {
        if (cost.currency == GameCurrency.Diamonds)
            title.color = diamondColor;
    }

    /// <summary>Lists the ingredients besides money.</summary>
    public virtual void FillResourcesCost(ICraftingCostContainer costContainer) { }

    /// <summary>The amount of the product that the player owns.</summary>
    public virtual int GetProductAmount() => 0;

    public virtual bool AvailableCraft() => true;
    public virtual float SecondsToCraft() => 0;

    /// <summary>Applies conditions of the server, for recipes that have them.</summary>
    public virtual void RemoteUpdate(JObject? answer, out bool success) => success = true;

    public List<CraftingResourceCost> GetResourcesCost()
    {
        var costs = new CraftingCostList();
        FillResourcesCost(costs);
        return costs.entries;
    }
}
