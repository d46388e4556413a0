/*
 * Offers three amounts, taken from the server variable itemsMulticraft, for crafting a recipe or
 * for converting its items. A Create overload stores the recipe and the mode, then OnConfigure
 * labels the buttons and ties each to Choose, which may put a question in between before Finish
 * records the amount and closes. The popup itself neither pays nor crafts: the amount goes back
 * through result and onResult, and result stays at SKIP_CRAFT_AMOUNT unless Finish is reached.
 */
namespace Hexbanner;

/// <summary>Lets the player choose how many pieces to craft, buy or convert at once.</summary>
public sealed class MultiplyItemCraftPopup : MultiplyPopup
{
    public const int SKIP_CRAFT_AMOUNT = -1;

    private const int Choices = 3;

    public CraftingRecipe? recipe;

    /// <summary>The ingredients of one craft.</summary>
    public List<CraftingResourceCost> resourceCost = [];

    /// <summary>Whether items are converted back into materials instead of crafted.</summary>
    public bool makeOut;

    private static Player player => Player.current;

    [Template("Popups/MultiplyItemCraftPopup")]
    private static MultiplyItemCraftPopup Template() => Kit.Popup<MultiplyItemCraftPopup>((it, at) => Fill(it, at));

    [Example("multiply-craft")]
    private static void Show()
    {
        ExampleGround.Show();
        SampleGame.Open(player);
        // The amounts must exist before the popup is configured, or it closes at once. With 39
        // iron at 4 per craft, 5 crafts need 20 and are covered, but 10 need 40 and fall one
        // short.
        player.cache.vars.raw = new JObject { ["itemsMulticraft"] = new JArray { 1, 5, 10 } };
        player.AddGold(60_000);
        player.AddItemResource("iron", 39);
        var recipe = CraftingRecipe.EnsurePalette().First(recipe => recipe.name == "WeaponKingdom");
        Create(recipe, [new(CraftingResourceItemResource.Get("iron")!, 4)]);
    }

    public static MultiplyItemCraftPopup Create(CraftingRecipe recipe, List<CraftingResourceCost> cost)
    {
        var popup = Spawn(Prototype<MultiplyItemCraftPopup>());
        popup.recipe = recipe;
        popup.resourceCost = cost;
        return popup;
    }

    /// <summary>
    /// Passes an empty ingredient list, since a conversion consumes the item itself; with makeOut
    /// set, OnConfigure leaves the list and the price out.
    /// </summary>
    public static MultiplyItemCraftPopup Create(CraftingRecipeItemBase recipe, bool convert)
    {
        var popup = Create(recipe, []);
        popup.makeOut = convert;
        return popup;
    }

    protected override void OnConfigure()
    {
        closeButton.Tap = CloseHandler;
        if (recipe == null || player.cache.vars.itemsMulticraft is not { Count: >= Choices } amounts)
        {
            // Without a recipe or at least three amounts there is nothing to choose. The callback
            // has to be cleared before Close, because OnClose would invoke it.
            onResult = null;
            Close();
            return;
        }
        Describe(recipe);
        // A resource recipe may yield several pieces per craft, so the label counts pieces while
        // Choose gets the number of crafts. With a target amount of 5, the choice of 10 crafts
        // shows ×50.
        var factor = recipe is CraftingRecipeResource resource ? resource.target.amount : 1;
        for (var i = 0; i < Choices; i++)
        {
            var amount = amounts[i].Int();
            ShowChoice(i, amount * factor, MultiCraft.IsAffordable(recipe, makeOut ? null : resourceCost, amount),
                () => Choose(recipe, amount), makeOut ? default : recipe.cost with { value = amount * recipe.cost.value });
        }
    }

    private void Describe(CraftingRecipe recipe)
    {
        var comment = Localization.GetMessage(
            makeOut ? "MultiplyItemCraftPopup.Create"
            : recipe is CraftingRecipeResourceGrindstone ? "MultiplyItemCraftPopup.ItemsCraftRes"
            : "MultiplyItemCraftPopup.Create2");
        // Math.Max turns the negative index of an unknown material into 0, so the icon of the
        // first table entry is shown instead of the lookup failing.
        if (recipe is CraftingRecipeResource resource)
            Describe(recipe.title, comment, QvSpriteBundle.Load("ItemResources"),
                Tables.ItemResources[Math.Max(0, Tables.FindItemResourceIndex(resource.target.id))].Icon);
        else
        {
            recipe.GetLargeIcon(out var bundle, out var sprite, out _);
            Describe(recipe.title, comment, bundle, sprite);
        }
    }

    private void Choose(CraftingRecipe recipe, int amount)
    {
        // In mode 2, more than one craft needs a blessing. Agreeing to the prompt opens the
        // diamond shop and closes this popup without Finish, so the caller sees a cancelled
        // choice. A single craft passes this check.
        if (amount > 1 && player.cache.vars.itemsMulticraftMode == 2 && !player.blessing.hasBlessing)
            PromptPopup.Ask(Localization.GetMessage("MultiplyItemCraftPopup.CreateBless"), () =>
            {
                DiamondShopPopup.SpawnDiamondShop();
                Close();
            });
        else if (recipe is CraftingRecipeResourceGrindstone)
            PromptPopup.Ask(
                Localization.GetMessageFormat("MultiplyItemCraftPopup.ItemsCraftBuyRes", recipe.title, amount,
                    new GameCost(recipe.cost.currency, amount * recipe.cost.value)),
                () => Finish(amount));
        else
            Finish(amount);
    }
}
