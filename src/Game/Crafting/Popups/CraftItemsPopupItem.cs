using System.Collections;

namespace Hexbanner;

/// <summary>A recipe in the smithy: product, costs, and the button that starts the craft.</summary>
public sealed partial class CraftItemsPopupItem : Component, ICraftingCostContainer
{
    public ThingTile itemImage;
    public QvTextMesh title;
    public QvTextMesh description;
    public QvTextMesh descriptionEffects;

    /// <summary>Remaining cooldown of the recipe.</summary>
    public Countdown timeLabel;

    public QvOpacityController timeNode;

    /// <summary>Row with the attribute bonuses of the product.</summary>
    public Transform leadership;

    /// <summary>Row with the ingredients.</summary>
    public Transform buttonContainer;

    public TextButton craftButton;

    /// <summary>Price in gold or diamonds, in addition to the ingredients.</summary>
    public CostGroup buyPrice;
    public QvOpacityController priceNode;

    public QvSprite ground;
    public Transform parts;

    /// <summary>The popup that contains the row, and the row's index in it.</summary>
    public CraftItemsPopup itemsPopup;
    public int itemId;

    private readonly List<CraftItemsPopupResourceButton> _listButtons = [];
    private List<CraftingResourceCost> _resourceCost = [];
    private bool _isForgeItem;

    public CraftingRecipe recipe { get; private set; }

    public void EnsureCapacity(int capacity) => _resourceCost.EnsureCapacity(_resourceCost.Count + capacity);

    public void AddCost(CraftingResource resource, int amount)
    {
        var place = _resourceCost.FindIndex(entry => entry.resource.type == resource.type && entry.resource.id == resource.id);
        if (place < 0)
            _resourceCost.Add(new(resource, amount));
        else
            _resourceCost[place] = new(resource, _resourceCost[place].amount + amount);
    }

    public void Configure(CraftingRecipe recipe)
    {
        this.recipe = recipe;
        ShowProduct();
        recipe.FillResourcesCost(this);
        var isOpen = Player.current.level >= recipe.minLevel;
        craftButton.gameObject.SetActive(isOpen);
        if (isOpen)
        {
            ShowAttributes();
            ShowCost();
            craftButton.Tap = _ => OnCraftTap();
            RefreshTime();
        }
        Describe(isOpen);
        ExplainProduct();
        if (recipe is CraftingRecipeItemBase)
            ProfessionHint.Add(descriptionEffects, TextWidth);
        this.Listen(Player.current.onItemsChanged, (_, _) => ShowProductAmount());
        this.Listen(Player.current.onItemResourcesChanged, (_, _) => ShowProductAmount());
        Fit();
    }

    private void Describe(bool isOpen)
    {
        recipe.SetDescription(description);
        recipe.SetDescriptionEffect(descriptionEffects);
        if (isOpen && !descriptionEffects.gameObject.activeSelf && recipe.GetDescription() is { Length: > 0 } effects)
        {
            descriptionEffects.gameObject.SetActive(true);
            descriptionEffects.text = effects;
        }
        // SetDescription changes the text size, but all rows have the same one.
        descriptionEffects.requiredTextMesh.characterSize = 1;
    }

    private void ShowProduct()
    {
        itemImage.Show(null, "", recipe.frameRarity);
        recipe.ConfigureLargeSprite(itemImage.picture);
        itemImage.picture.Fit(itemImage.size * 0.72f);
        itemImage.Tap = recipe.hint is null ? null : recipe.ShowHint;
        title.text = recipe is CraftingRecipeResource { target.amount: > 1 and var made }
            ? $"{recipe.title} ({Utilities.Paint(CommonUI.current.darkDiamondsColor, $"×{made}")})"
            : recipe.title;
        recipe.SetTitleColor(title, CommonUI.current.darkDiamondsColor);
        ShowProductAmount();
    }

    /// <summary>The tooltip belongs to the picture and the bonuses below it.</summary>
    private void ExplainProduct()
    {
        var bonuses = leadership.childCount > 0 ? 30 : 0;
        Kit.HintArea(itemImage.transform, 0, -bonuses / 2, TileWidth, itemImage.size + bonuses).Explain(() => recipe.hint);
    }

    private void ShowProductAmount() => itemImage.count = FormatOwned(recipe.GetProductAmount());

    internal static string FormatOwned(int owned) => owned switch
    {
        <= 0 => "",
        // Whole thousands, because the plate has no room for more digits.
        >= 10_000 and var many => $"{many / 1000}K",
        var amount => Tables.FormatAmount(amount),
    };

    private void ShowAttributes()
    {
        var lines = new List<ItemAttributeIcon>();
        if (recipe is CraftingRecipeItemBase { item: { } item } product)
            product.FillAttributeIcons(lines, Player.current.GetItem(item));
        foreach (var line in lines)
        {
            Kit.Icon(leadership, line.icon, 24);
            Kit.Text(leadership, "", TextLook.PaperBold, 18).text = line.value;
        }
    }

    /// <summary>Recipes without ingredients are purchases, or lead to the heaven forge.</summary>
    private void ShowCost()
    {
        _isForgeItem = _resourceCost.Count == 0 && Player.current.ForgeItem(recipe.name, out _);
        craftButton.text = Localization.GetMessage(
            _isForgeItem ? "CraftItemsPopupItem.Forge"
            : recipe is CraftingRecipeBlessing ? "CraftItemsPopupItem.Get"
            : _resourceCost.Count == 0 ? "CraftItemsPopupItem.Buy"
            : "CraftItemsPopupItem.Craft");
        var size = Math.Min(LargestIngredient, (TextWidth + IngredientGap) / Math.Max(1, _resourceCost.Count) - IngredientGap);
        foreach (var entry in _resourceCost)
        {
            var button = CraftItemsPopupResourceButton.Add(buttonContainer, size);
            button.Configure(entry.resource, entry.amount);
            _listButtons.Add(button);
        }
        RefreshBuyPrice();
        this.Listen(Player.current.onGoldChanged, _ => RefreshBuyPrice());
        this.Listen(Player.current.onDiamondsChanged, _ => RefreshBuyPrice());
    }

    /// <summary>Shows the price, in red when the player can't afford it.</summary>
    public void RefreshBuyPrice()
    {
        buyPrice.Set(recipe.cost);
        var ui = CommonUI.current;
        buyPrice.label.color = Player.current.Check(recipe.cost) ? ui.uiDarkColor : ui.negativeColor;
        priceNode.opacity = _isForgeItem || recipe.cost.value == 0 ? 0 : 1;
    }

    /// <summary>Shows new costs after a craft that has changed them.</summary>
    public void RefreshResourceButtons()
    {
        _resourceCost = [];
        recipe.FillResourcesCost(this);
        foreach (var (button, entry) in _listButtons.Zip(_resourceCost))
            button.Configure(entry.resource, entry.amount);
    }

    public void RefreshTime()
    {
        var isWaiting = recipe.SecondsToCraft() > 0;
        timeNode.opacity = isWaiting ? 1 : 0;
        Fit();
        craftButton.IsEnabled = !isWaiting;
        if (isWaiting)
            timeLabel.Follow(() => recipe.SecondsToCraft(), RefreshTime);
    }

    private void OnCraftTap()
    {
        // The product is paid already, so that the player isn't asked again, and needs no more materials.
        if (recipe.MakeOperation(1) is { } operation && ExchangeOrder.IsUnderWay(operation))
            ExchangeOrder.Place(operation);
        else if (!recipe.AvailableCraft())
            return;
        else if (_isForgeItem)
            CommonUI.current.MakeHeavenForgePopup((int)recipe.type, 0, -1);
        else if (recipe is CraftingRecipeBlessing)
            DiamondShopPopup.SpawnDiamondShop();
        else if (!CraftingRecipe.CheckResourcesCost(recipe, _resourceCost, 1))
            Start();
        else if (MakeQuestion() is { } question)
            PromptPopup.Ask(question, StartWithWorn);
        else
            StartWithWorn();
    }

    /// <summary>Asks first if something that the hero wears would be used up.</summary>
    private void StartWithWorn()
    {
        if (CraftingRecipe.AskAboutEquipped(_resourceCost, 1) is { } warning)
            PromptPopup.Ask(warning, Start).AsWarning();
        else
            Start();
    }

    /// <summary>The question to confirm before crafting; null when no confirmation is needed.</summary>
    private string? MakeQuestion()
    {
        var price = recipe.cost;
        // The choice of an amount shows the price and can be declined.
        if (recipe is CraftingRecipeResource or CraftingRecipeItem { isGreat: false } && new MultiCraft(recipe, _resourceCost).isOffered)
            return null;
        if (_resourceCost.Count == 0)
            return Localization.GetMessageFormat("CraftItemsPopupItem.BuyItem", price);
        if (price.value > 0)
            return Localization.GetMessageFormat("CraftItemsPopupItem.CreateItem", price);
        return recipe.isGreat ? Localization.GetMessageFormat("CraftItemsPopupItem.SureToCreate", recipe.title) : null;
    }

    /// <summary>The routine survives the popup, because the craft may be paid for already.</summary>
    private void Start()
    {
        if (itemsPopup != null)
            Player.current.hostBehaviour.StartCoroutine(Craft());
    }

    private IEnumerator Craft()
    {
        var session = CraftingSession.Craft(recipe, _resourceCost, out var work, itemsPopup, itemId, out _);
        if (session is null)
        {
            AlertPopup.Create(Localization.GetMessage("CraftItemsPopupItem.NotEnoughResources"));
            RefreshBuyPrice();
            yield break;
        }
        var price = recipe.cost;
        yield return work;
        if (recipe.spendImmediately)
            LogCraft(session, price);
        if (this == null)
            yield break;
        RefreshTime();
        if (session.rebuildCost)
            RefreshResourceButtons();
        RefreshBuyPrice();
    }

    private void LogCraft(CraftingSession session, GameCost price)
    {
        var log = session.log;
        log["recipe"] = recipe.name;
        if (price.value != 0)
            price.AddToLog(log, subtract: true);
        foreach (var entry in _resourceCost)
            entry.resource.Log(log, -entry.amount);
        Player.current.LogAction("craft", log);
    }
}
