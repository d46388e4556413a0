namespace Hexbanner;

/// <summary>The last stack of a squad that is smaller than heroes of this level usually bring.</summary>
/// <param name="leadPercent">The part of the usual leadership that the whole squad lacks.</param>
public readonly record struct WeakStack(string title, int count, int needCount, int leadPercent);

// Whether the squad is one to fight others with.
public sealed partial class SquadPage
{
    /// <summary>So many stacks fight and are judged, from the first one on. The others stay at home.</summary>
    public int judgedStacks { get; set; } = Player.SquadSize;

    /// <summary>Of the usual leadership, that each stack should have.</summary>
    public float leadershipFactor { get; set; } = 1;

    public bool CheckFullArmy() => creatures.Count() >= player.cache.vars.fullArmyAmount;

    public WeakStack? FindWeakStack()
    {
        var trim = player.cache.vars.leadershipTrim;
        var need = trim is not null && player.level < trim.Count ? (int)MathF.Ceiling(leadershipFactor * trim[player.level].Int()) : 1;
        var (sum, held, weak) = (0f, 0f, default(WeakStack?));
        foreach (var unit in units.Take(judgedStacks))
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

    /// <summary>Tells the player what his squad lacks, or begins. A weak one begins only if he wants it to.</summary>
    /// <param name="findComplaint">What else forbids the battle: a text for the player, or null.</param>
    public void CheckAndStart(Action start, bool needFullArmy, bool ignoreWeak, Func<string?>? findComplaint = null)
    {
        if (isEmpty)
            AlertPopup.Create(Localization.GetMessage("ArmySelectPopup.EmptyPreset"));
        else if (needFullArmy && !CheckFullArmy())
            AlertPopup.Create(Localization.GetMessageFormat("DuelStartPopup.FullSquad", player.cache.vars.fullArmyAmount));
        else if (findComplaint?.Invoke() is { } complaint)
            AlertPopup.Create(complaint);
        else if (!ignoreWeak && FindWeakStack() is { } weak)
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
