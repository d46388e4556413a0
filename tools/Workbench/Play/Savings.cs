namespace Hexbanner.Workbench;

/// <summary>
/// Decides what a scripted player spends diamonds on: first a blessing, then the premium pass of the season, and only then
/// anything else.
/// </summary>
internal sealed class Savings
{
    public const int PriceOfBlessing = 150;

    private static Player player => Player.current;

    /// <summary>He has bought the premium pass of this season.</summary>
    public bool hasPass { get; set; }

    /// <summary>Gold that is kept for the foundation of a clan.</summary>
    public int reservedGold { get; set; }

    /// <summary>He has both, and may spend diamonds on anything.</summary>
    public bool isComplete => player.level < player.cache.vars.battlepassMinLevel || (hasPass && player.blessing.hasBlessing);

    /// <summary>Whether he pays this price for something that he doesn't need.</summary>
    public bool Allows(GameCost cost) => cost.currency switch
    {
        GameCurrency.Diamonds => isComplete,
        GameCurrency.Gold => player.gold - cost.value >= reservedGold,
        _ => true,
    };

    /// <summary>Whether he answers yes. While he saves, he refuses every question that mentions diamonds.</summary>
    public bool Allows(PromptPopup question) =>
        isComplete || !question.message.Contains(Localization.GetMessage("Common.Diamond"), StringComparison.OrdinalIgnoreCase);
}
