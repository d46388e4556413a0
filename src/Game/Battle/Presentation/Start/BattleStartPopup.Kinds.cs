namespace Hexbanner;

// For the popups of special battles, which differ mostly in what they say.
public partial class BattleStartPopup
{
    /// <summary>How much more gold the battle pays than others.</summary>
    protected void ShowGoldPercent(string key, float factor) =>
        rewardLabel!.text = Localization.GetMessageFormat(key, (int)MathF.Round(factor * 100));

    /// <summary>Tells whether the squad is one that may fight here.</summary>
    protected void ShowVerdict(bool isGood, string text)
    {
        refillText.text = text;
        refillText.color = isGood ? CommonUI.current.positiveColor : CommonUI.current.negativeColor;
    }

    /// <summary>The word after a number of stacks.</summary>
    protected static string DeclineSquads(int count) => Localization.GetMessage(
        QvText.Decline(count, "Common.Squad", "Common.SquadGenitive", "Common.SquadGenitivePlural"));
}
