/*
 * Extends the item information with buttons that turn owned copies into materials or grindstones.
 * OnConfigure decides from the recipe which buttons are visible and gives each its own conversion
 * and questions. Both run through Convert, which settles the amount, refuses worn items, asks for
 * confirmation and only then applies the change, saves and closes.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>Information about an owned item, with buttons that convert it back into materials.</summary>
public sealed class ItemConversionPopup : ItemInfoPopup
{
    public TextButton conversionButton;

    /// <summary>Shown only for items that can be converted into grindstones.</summary>
    public TextButton grindstoneConversionButton;

    /// <summary>Number of owned copies.</summary>
    public QvTextMesh itemsCount;

    /// <summary>Set by who opens the popup.</summary>
    public CraftingRecipe? recipe;

    private static Player player => Player.current;

    [Template("Popups/ItemConversionPopup")]
    private static ItemConversionPopup Template() => Kit.Popup<ItemConversionPopup>((it, at) =>
    {
        var window = Frame(at);
        it.itemsCount = Kit.Text(window.content, "", TextLook.PaperNote, 21);
        it.conversionButton = Kit.Button(window.actions, "CraftingRecipeItem.MakeOut", ButtonLook.Danger);
        it.grindstoneConversionButton = Kit.Button(window.actions, "ItemConversionPopup.ToGrindstones", ButtonLook.Danger);
        Fill(it, window);
    });

    [Example("item-conversion")]
    private static void Show() => Show("WeaponBow", 7);

    [Example("item-conversion-great")]
    private static void ShowGreat() => Show("WeaponKingdomGL1", 1);

    private static void Show(string name, int amount)
    {
        Open();
        player.level = 34;
        // The example level of 34 lies just above this minimum of 33.
        player.cache.vars.raw = new JObject { ["masterfulToGrindstone"] = 0.15f, ["masterfulToGrindstoneMinLevel"] = 33 };
        var item = Item.Find(name)!;
        player.AddItem(item, amount, ItemSource.Craft);
        CraftingRecipeItemBase.FindRecipe(item)!.ShowHint();
    }

    protected override void OnConfigure()
    {
        base.OnConfigure();
        itemsCount.text = Localization.GetMessageFormat("ItemConversionPopup.Owned", player.GetItem(item)?.amount ?? 0);
        // Null for a missing recipe as well as for one that doesn't make an item; both buttons are
        // then hidden and get no handler.
        var worksFor = recipe as CraftingRecipeItemBase;
        conversionButton.gameObject.SetActive(worksFor != null);
        grindstoneConversionButton.gameObject.SetActive(worksFor is CraftingRecipeItemTriggered && IsWorthGrindstones(worksFor));
        if (worksFor == null)
            return;
        conversionButton.text = worksFor.textConversionButton;
        conversionButton.Tap = _ =>
        {
            // The button stays visible for great items, and a tap explains the refusal.
            if (worksFor.isGreat)
                AlertPopup.Create(Localization.GetMessage("ItemConversionPopup.CantConvertGreat"));
            else
                this.StartRequest(Convert(worksFor, worksFor.ApplyConversion, worksFor.MessageConversion1, worksFor.MessageConversion2));
        };
        grindstoneConversionButton.Tap = _ => this.StartRequest(
            Convert(worksFor, worksFor.ApplyConversionGrindstone, worksFor.MessageConversionGrindstone));
    }

    private static bool IsWorthGrindstones(CraftingRecipeItemBase recipe)
    {
        var (vars, price) = (player.cache.vars, recipe.cost);
        // The conversion has to yield at least one whole grindstone. With a share of 0.15 and 5
        // diamonds per stone, a price of 100 gives 3 and passes, while 20 gives 0.6 and hides the
        // button. The test for a positive stone price comes before the division by it.
        return !recipe.isGreat && price.currency == GameCurrency.Diamonds && recipe.minLevel >= vars.masterfulToGrindstoneMinLevel
            && vars.grindStoneExtraCost > 0 && vars.masterfulToGrindstone * price.value / vars.grindStoneExtraCost >= 1;
    }

    /// <param name="questions">
    /// Questions for an amount, which the player must all confirm. If he has just chosen the amount, the first one is enough.
    /// </param>
    private IEnumerator Convert(CraftingRecipeItemBase recipe, Action<int> apply, params Func<int, string>[] questions)
    {
        var choice = new MultiCraft(recipe);
        // Read before asking, since it decides below how many questions follow.
        var isChosen = choice.isOffered;
        yield return choice.Ask();
        var amount = choice.amount;
        // Nothing was chosen, so the routine ends without a message and the popup stays open.
        if (amount <= 0)
            yield break;
        // Needs the final amount, and comes before the questions so that the player doesn't
        // confirm something that is then refused.
        if (player.WouldLoseEquipped(item, amount))
        {
            AlertPopup.Create(Localization.GetMessage("ItemConversionPopup.CantConvertEq"));
            yield break;
        }
        // Plain conversion brings two questions, so an amount that wasn't chosen needs both
        // answers; conversion to grindstones brings one either way.
        foreach (var question in questions.Take(isChosen ? 1 : questions.Length))
        {
            var prompt = PromptPopup.Create(question(amount), 1, 1).AsWarning();
            yield return prompt.WaitForResult();
            // Any answer but yes stops here, before anything has been changed.
            if (prompt.result != PromptPopupResult.Yes)
                yield break;
        }
        // The items are touched only from here on, after the last wait, and the result is saved
        // before the popup closes.
        apply(amount);
        player.Save(false);
        Close();
    }
}
