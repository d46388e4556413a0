namespace Hexbanner;

/// <summary>The last stack of a squad that is smaller than heroes of this level usually bring.</summary>
/// <param name="leadPercent">The percentage of the usual leadership that the whole squad lacks.</param>
public readonly record struct WeakStack(string title, int count, int needCount, int leadPercent);

// Checks before a battle against other players.
public sealed partial class SquadPage
{
    /// <summary>How many stacks take part in the battle, counted from the first slot. The others are shown faded, and aren't checked.</summary>
    public int checkedStackCount { get; set; } = Player.SquadSize;

    /// <summary>The share of the usual leadership that each stack should have.</summary>
    public float leadershipFactor { get; set; } = 1;

    public bool CheckFullArmy() => creatures.Count() >= player.cache.vars.fullArmyAmount;

    public WeakStack? BadLeadership()
    {
        var trim = player.cache.vars.leadershipTrim;
        var need = trim is not null && player.level < trim.Count ? (int)MathF.Ceiling(leadershipFactor * trim[player.level].Int()) : 1;
        var (sum, held, weak) = (0f, 0f, default(WeakStack?));
        foreach (var unit in units.Take(checkedStackCount))
        {
            if (unit.creature is not { } creature)
                continue;
            sum += need;
            held += Math.Min(need, unit.count * creature.leadership);
            var needCount = creature.leadership > 0 ? (int)Math.Ceiling((float)need / creature.leadership) : 0;
            if (unit.count < needCount)
                weak = new(creature.title, unit.count, needCount, 1);
        }
        var percent = sum > 0 ? Math.Max(1, 100 - (int)MathF.Round(held * 100 / sum)) : 1;
        return weak is { } found ? found with { leadPercent = percent } : null;
    }

    /// <summary>Checks the squad, and tells the player what is missing or calls <paramref name="start"/>. A weak squad needs his confirmation.</summary>
    /// <param name="findComplaint">Returns a text for the player when the mode's own rules forbid the battle, or null.</param>
    public void CheckAndStart(Action start, bool needFullArmy, bool ignoreWeak, Func<string?>? findComplaint = null)
    {
        if (EmptyPreset)
            AlertPopup.Create(Localization.GetMessage("ArmySelectPopup.EmptyPreset"));
        else if (needFullArmy && !CheckFullArmy())
            AlertPopup.Create(Localization.GetMessageFormat("DuelStartPopup.FullSquad", player.cache.vars.fullArmyAmount));
        else if (findComplaint?.Invoke() is { } complaint)
            AlertPopup.Create(complaint);
        else if (!ignoreWeak && BadLeadership() is { } weak)
            AskAboutWeakness(weak, start);
        else
            start();
    }

    private static void AskAboutWeakness(WeakStack weak, Action start)
    {
        var question = Localization.GetMessageFormat(
            "DuelStartPopup.LowForce", weak.title, weak.count, weak.needCount, player.level, weak.leadPercent);
        PromptPopup.Ask(question, () =>
        {
            player.isWeakArmy = true;
            start();
        });
    }
}
