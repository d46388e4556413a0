/*
 * Shows a reward with an OK button and, if a recipe is given, a second button that converts the
 * item. Create fills in text and picture, and the second button starts Convert, which asks two
 * questions before it changes anything. The outcome is kept in result, which is read by the
 * onResult callback and by code that waits for the popup to close.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>Announces a masterwork item, which can be converted into the ordinary item at once.</summary>
public sealed class RewardItemConversionPopup : RewardPopup
{
    public TextButton button;
    public CraftingRecipeItemTriggered? recipe;

    /// <summary>Whether the player has converted the item.</summary>
    public bool result { get; private set; }

    /// <summary>Called once, when the popup closes.</summary>
    public Action<RewardItemConversionPopup>? onResult;

    [Template("Popups/RewardItemConversionPopup")]
    private static RewardItemConversionPopup Template() => Kit.Popup<RewardItemConversionPopup>((it, at) =>
    {
        Fill(it, at);
        // OK moves 130 to the right and its child sits 260 to the left of it, so the pair ends up
        // 130 to either side of the place where OK stood.
        it.okButton.transform.localPosition += new Vector3(130, 0, 0);
        // A child of the OK button, so that both move when the window grows.
        it.button = Kit.Button(it.okButton.transform, Localization.GetMessage("RewardItemConversionPopup.ConversionContentText0"),
            -260, 0, 230, 60, ButtonLook.Plain);
    });

    [Example("masterpiece")]
    private static void Show()
    {
        ExampleGround.Show();
        SampleGame.Open(Player.current);
        var recipe = (CraftingRecipeItemTriggered)CraftingRecipe.EnsurePalette().First(recipe => recipe.name == "WeaponKingdomGL1");
        // The player has to own the item, because the conversion spends it and yields nothing if
        // that fails.
        Player.current.AddItem(recipe.item, ItemSource.Craft);
        Create(Localization.GetMessageFormat("CraftingRecipeItem.CreateGLItem", recipe.trigger!.title, recipe.title), recipe, 0);
    }

    /// <param name="recipe">Recipe of the item; null when it can't be converted.</param>
    public static RewardItemConversionPopup Create(string? message, CraftingRecipeItemTriggered? recipe, int itemLevel)
    {
        var popup = Spawn(Prototype<RewardItemConversionPopup>());
        popup.SetText(message ?? "");
        popup.recipe = recipe;
        // Without a recipe or an item only the message is shown, with no picture or hint.
        if (recipe is { item: { } item })
        {
            popup.SetImage(item.iconBundle, item.GetIconSprite(Player.current.GetItem(item), -1));
            popup.OffsetImageToCenter();
            popup.SetHint(item, itemLevel);
        }
        return popup;
    }

    protected override void OnConfigure()
    {
        base.OnConfigure();
        // The button is hidden when there is no recipe, which is why the tap handler can pass it
        // on without a null check.
        button.gameObject.SetActive(recipe != null);
        button.Tap = _ => this.StartRequest(Convert(recipe!));
    }

    private IEnumerator Convert(CraftingRecipeItemTriggered recipe)
    {
        foreach (var question in (string[])[recipe.MessageConversion1(1), recipe.MessageConversion2(1)])
        {
            var prompt = PromptPopup.Create(question, 1, 1).AsWarning();
            yield return prompt.WaitForResult();
            // Anything but Yes to either question ends the coroutine with the item untouched,
            // result still false and this popup still open.
            if (prompt.result != PromptPopupResult.Yes)
                yield break;
        }
        // Must be set before Close, since OnClose hands this popup to onResult, whose receiver may
        // read it.
        result = true;
        recipe.ApplyConversion(1);
        Player.current.Save(false);
        Close();
    }

    protected override void OnClose()
    {
        base.OnClose();
        onResult?.Invoke(this);
    }
}
