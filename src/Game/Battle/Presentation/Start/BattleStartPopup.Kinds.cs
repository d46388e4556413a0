namespace Hexbanner;

// Shared by the popups of special battles, which differ mainly in their texts.
public partial class BattleStartPopup
{
    /// <summary>Shows the gold bonus of the battle.</summary>
    protected void ShowGoldPercent(string key, float factor) =>
        rewardLabel!.text = Localization.GetMessageFormat(key, (int)MathF.Round(factor * 100));

    /// <summary>Says what the percentage refers to.</summary>
    protected virtual Hint? ExplainReward() => ExplainPay();

    internal static Hint ExplainPay() =>
        new(Localization.GetMessage("BattleStartPopup.Pay"), Localization.GetMessage("BattleStartPopup.PayText"));

    /// <summary>Shows whether the squad meets the requirements.</summary>
    protected void ShowVerdict(bool isGood, string text)
    {
        refillText.text = text;
        refillText.color = isGood ? CommonUI.current.positiveColor : CommonUI.current.negativeColor;
    }
}
