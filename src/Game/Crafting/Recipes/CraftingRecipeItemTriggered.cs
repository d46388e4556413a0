using System.Collections;

namespace Hexbanner;

/// <summary>A recipe whose item can be the result of a great craft of another recipe. It can also be crafted directly.</summary>
public sealed partial class CraftingRecipeItemTriggered : CraftingRecipeItemBase
{
    /// <summary>The required player level; 0 uses that of the triggering recipe.</summary>
    public int extraLevelAvailable;

    public CraftingRecipeItem? trigger;

    /// <summary>The chance from 0 to 1.</summary>
    public float probability;

    public override int minLevel =>
        extraLevelAvailable > 0 ? extraLevelAvailable : trigger != null ? trigger.minLevel : 0;

    public override void Initialize()
    {
        if (trigger != null)
            (trigger.triggered ??= []).Add(this);
    }

    public override IEnumerator? AfterCraft(CraftingSession session) =>
        Utilities.WaitForPopup(PromptEquip(item!, session));

    /// <summary>Shows the chance with which it is triggered.</summary>
    public override void SetDescription(QvTextMesh text)
    {
        if (Player.current.level < minLevel)
            return;
        text.gameObject.SetActive(true);
        text.text = probability <= 0 ? "" : Localization.GetMessageFormat(
            "CraftingRecipeItemTriggered.Chance", ChanceText(), trigger != null ? trigger.title : "");
    }

    private string ChanceText()
    {
        if (trigger == null || !trigger.isAccumulated)
            return Utilities.ChanceToString(probability);
        var percent = Utilities.FormatDecimal(probability * 100);
        return Localization.isRightPercentLanguage ? $"{percent}%" : $"%{percent}";
    }

    public override void SetDescriptionEffect(QvTextMesh text)
    {
        text.gameObject.SetActive(true);
        text.color = CommonUI.current.uiDarkColor;
        if (Player.current.level < minLevel)
        {
            base.SetDescriptionEffect(text);
            return;
        }
        var description = GetDescription();
        text.text = description == "" ? "" : description + "\n";
    }
}
