/*
 * Connects the market's four chest cards to the player's chest objects. Each class answers the
 * base class's questions about availability, price and waiting time by reading the chest anew on
 * each call; the only state kept here is the count last written to the free chest's badge. A tap
 * leads through OnTap to Open, which runs Consume as a coroutine and reads result after it ends.
 * The two premium chests leave result null, so the base opens no result popup for them.
 */
using System.Collections;

namespace Hexbanner;

public sealed class Shop2ChestFree : Shop2Chest
{
    private const float GlowSeconds = 2.4f;

    /// <summary>Number of free chests that can be opened.</summary>
    public CornerBadge countLabel;

    /// <summary>
    /// Starts at -1 so that the first frame writes the badge even when the count is 0.
    /// </summary>
    private int _count = -1;

    private static ChestFree chest => player.chestFree;

    protected override bool isAvailable => chest.count > 0;
    /// <summary>
    /// The default cost has the value 0, which makes the base write the "Open" text instead of a
    /// price.
    /// </summary>
    protected override GameCost cost => default;
    protected override ChestType type => ChestType.Free;
    protected override int secondsToChest => chest.secondsToChest;
    protected override List<ChestResult>? result => chest.result;

    protected override IEnumerator Consume() => chest.Consume();

    protected override void EachFrame()
    {
        base.EachFrame();
        // Swings between 0.5 and 1 while a chest is waiting: 1 at 0.6 seconds, 0.5 at 1.8 seconds,
        // then again every 2.4 seconds.
        card.glow.opacity = chest.count > 0 ? 0.75f + 0.25f * MathF.Sin((float)Time.now * MathF.Tau / GlowSeconds) : 0;
        if (_count == chest.count)
            return;
        _count = chest.count;
        countLabel.text = _count > 0 ? "×" + _count : "";
    }
}

/// <summary>Costs gold at first, and diamonds once its price has reached a limit.</summary>
public sealed class Shop2ChestNormal : Shop2Chest
{
    private static ChestNormal chest => player.chestNormal;

    /// <summary>
    /// Below level 8 the base disables the button, shows this level in place of the price and
    /// ignores taps.
    /// </summary>
    protected override int minLevel => 8;
    protected override bool isAvailable => chest.isAvailable;
    protected override GameCost cost => chest.cost;
    protected override ChestType type => ChestType.Normal;
    protected override int secondsToChest => chest.secondsToChest;
    protected override List<ChestResult>? result => chest.result;

    protected override IEnumerator Consume() => chest.Consume();

    /// <summary>
    /// When the player can't pay, Open is handed over as the callback, so the chest opens without
    /// passing through OnTap again.
    /// </summary>
    protected override void OnTap()
    {
        if (chest.CheckCost())
            Open();
        else
            chest.cost.ShowNotEnough(chest.id, Open);
    }
}

public sealed class Shop2ChestPremiumSmall : Shop2Chest
{
    private static ChestPremiumSmall chest => player.chestPremiumSmall;

    protected override bool isAvailable => chest.isAvailable;
    protected override GameCost cost => new(GameCurrency.Diamonds, chest.cost);
    protected override ChestType type => ChestType.PremiumSmall;
    protected override int secondsToChest => chest.secondsToChest;

    protected override IEnumerator Consume() => chest.Consume(Localization.GetMessageFormat("Shop2ChestPremiumSmall.BuyElite", chest.cost));
}

public sealed class Shop2ChestPremium : Shop2Chest
{
    private static ChestPremium chest => player.chestPremium;

    protected override bool isAvailable => chest.isAvailable;
    protected override GameCost cost => new(GameCurrency.Diamonds, chest.cost);
    protected override ChestType type => ChestType.Premium;
    protected override int secondsToChest => chest.secondsToChest;

    /// <summary>The player level from which elite creatures come out of chests.</summary>
    private static int eliteLevel => CreatureMetadata
        .FindFilterSortUnlocked(unit => unit.rareness == CreatureRareness.Elite && player.GetFaction(unit.faction) is not null)
        .Select(unit => unit.minLevel).DefaultIfEmpty().Min();

    /// <summary>
    /// DefaultIfEmpty gives 0 when no elite creature matches, and then no line is added. With
    /// elites from levels 14 and 20, a player at level 13 sees the line and one at level 14
    /// doesn't.
    /// </summary>
    protected override Hint Describe() => base.Describe().With(
        player.level < eliteLevel ? Localization.GetMessageFormat("Shop2ChestPremium.EliteFrom", eliteLevel) : null);

    protected override IEnumerator Consume() => chest.Consume(player.level < eliteLevel
        ? Localization.GetMessageFormat("Shop2ChestPremium.BuyEarly", eliteLevel, chest.cost)
        : Localization.GetMessageFormat("Shop2ChestPremium.BuyLegend", chest.cost));
}
