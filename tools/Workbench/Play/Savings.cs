namespace Hexbanner.Workbench;

/// <summary>
/// The diamonds that a scripted player keeps for what serves him longest: first a blessing, then the premium pass of the
/// season. Until he has both, he buys nothing else with them.
/// </summary>
internal sealed class Savings
{
    public const int PriceOfBlessing = 150;

    private static Player player => Player.current;

    /// <summary>The premium pass of this season is his.</summary>
    public bool hasPass { get; set; }

    /// <summary>He has what he saves for, and may spend his diamonds on anything.</summary>
    public bool isComplete => player.level < player.cache.vars.battlepassMinLevel || (hasPass && player.blessing.hasBlessing);

    /// <summary>Whether he would pay this for something that he doesn't need.</summary>
    public bool Allows(GameCost cost) => isComplete || cost.currency != GameCurrency.Diamonds;

    /// <summary>Whether he would say yes: he reads whether it is about diamonds.</summary>
    public bool Allows(PromptPopup question) =>
        isComplete || !question.message.Contains(Localization.GetMessage("Common.Diamond"), StringComparison.OrdinalIgnoreCase);
}
