using System.Collections;

namespace Hexbanner;

/// <summary>A recipe whose item a great craft of another recipe may turn out to be. It can be crafted by itself too.</summary>
public sealed partial class CraftingRecipeItemTriggered : CraftingRecipeItemBase
{
    private const int ChanceWrap = 55;
    private const int EffectWrap = 60;

    /// <summary>The player level from which the item can be crafted; 0 takes the trigger's own.</summary>
    public int extraLevelAvailable;

    public CraftingRecipeItem? trigger;

    /// <summary>The chance, 0 to 1.</summary>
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

    /// <summary>Tells the chance that the trigger gives.</summary>
    public override void SetDescription(QvTextMesh text)
    {
        if (Player.current.level < minLevel)
            return;
        text.gameObject.SetActive(true);
        text.text = probability <= 0 ? "" : QvText.WrapRich(
            Localization.GetMessageFormat(
                "CraftingRecipeItemTriggered.Chance", ChanceText(), trigger != null ? trigger.title : ""),
            ChanceWrap);
    }

    private string ChanceText()
    {
        if (trigger == null || !trigger.isAccumulated)
            return Utilities.ChanceToString(probability);
        var percent = probability * 100;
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
        text.text = QvText.WrapRich(description == "" ? "" : description + "\n", EffectWrap);
    }
}
