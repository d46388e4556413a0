namespace Hexbanner.Workbench;

/// <summary>Measures the player's progress at milestones, and prints it next to our goals.</summary>
internal sealed class Growth
{
    private sealed record Figure(string Name, Func<double> Measure, double[] Aims, string Format = "N0");

    /// <summary>A value is marked if it is off its goal by more than <c>Tolerance</c>. On the first day, a single chest changes much.</summary>
    private static readonly (string Name, TimeSpan Age, double Tolerance)[] milestones =
    [
        ("1 hour", TimeSpan.FromHours(1), 0.5), ("evening", TimeSpan.FromHours(3), 0.5), ("7 days", TimeSpan.FromDays(7), UsualTolerance),
        ("30 days", TimeSpan.FromDays(30), UsualTolerance), ("60 days", TimeSpan.FromDays(60), UsualTolerance),
    ];

    private const double UsualTolerance = 0.2;

    /// <summary>Each has a goal for every milestone.</summary>
    private readonly Figure[] figures;

    /// <summary>The measured values of all figures, by milestone.</summary>
    private readonly List<double[]> reached = [];

    private readonly DateTime start = Clock.utcNow;

    /// <summary>What every new player has. It doesn't count as earned.</summary>
    private (int Gold, int Diamonds)? given;

    public Growth()
    {
        figures =
        [
            new("level", () => player.level, [9, 12, 21, 46, 60]),
            new("kinds of creatures", () => creatures, [13, 24, 58, 105, 112]),
            new("leadership", MeasureLeadership, [620, 850, 1550, 3650, 4850]),
            new("squad filled, %", MeasureSquad, [97, 94, 99, 100, 100]),
            new("spells", () => player.spells.Count, [5, 9, 18, 29, 34]),
            new("level of the hero's spells", MeasureSpells, [0.5, 0.8, 1.2, 2.9, 3.9], "N1"),
            new("minimum level of worn items", MeasureItems, [5, 9, 18, 33, 39]),
            new("gold earned", () => goldEarned, [7700, 31000, 160000, 1.1e6, 2.6e6]),
            new("diamonds earned", () => player._allEarnedDiamond - given?.Diamonds ?? 0, [60, 160, 680, 3500, 6700]),
        ];
    }

    private static Player player => Player.current;

    /// <summary>Game time since the start, including nights.</summary>
    public TimeSpan age { get; private set; }

    public int goldEarned => player._allEarnedGold - given?.Gold ?? 0;

    /// <summary>The number of kinds of creatures that the player owns.</summary>
    public static int creatures => player.unitsAvailable.Count(unit => unit.amount > 0);

    /// <summary>Call this after every frame in which the player's save is loaded.</summary>
    public void Step()
    {
        given ??= (player._allEarnedGold, player._allEarnedDiamond);
        age = Clock.utcNow - start;
        if (reached.Count < milestones.Length && age >= milestones[reached.Count].Age)
            reached.Add([.. figures.Select(figure => figure.Measure())]);
    }

    public void Print()
    {
        Console.WriteLine($"{"reached (wanted)",-28}" + string.Concat(milestones.Select(milestone => $"{milestone.Name,24}")));
        for (var row = 0; row < figures.Length; row++)
        {
            var figure = figures[row];
            Console.WriteLine($"{figure.Name,-28}" + string.Concat(reached.Select((values, milestone) => Describe(figure, values[row], milestone))));
        }
    }

    private static string Describe(Figure figure, double value, int milestone)
    {
        var aim = figure.Aims[milestone];
        return $"{value.ToString(figure.Format) + $" ({aim.ToString(figure.Format)})",23}{Mark(value, aim, aim, milestones[milestone].Tolerance)}";
    }

    /// <summary>An exclamation mark for a value that is off its goal by more than <paramref name="tolerance"/>.</summary>
    public static char Mark(double value, double least, double most, double tolerance = UsualTolerance) =>
        value < least * (1 - tolerance) || value > most * (1 + tolerance) ? '!' : ' ';

    private static double MeasureLeadership() =>
        Enum.GetValues<CreatureProfession>().Average(profession => player.GetLeadership(profession, player.mainEquipPreset));

    /// <summary>The mean of how full the stacks of the current squad are, in per cent.</summary>
    public static double MeasureSquad() => 100 * player.GetPickedList()
        .Select(unit => Math.Min(1, (double)unit.amount / Math.Max(1, CreatureMetadata.Find(unit.name)!.GetMaxCreatures(player.mainEquipPreset))))
        .DefaultIfEmpty().Average();

    private static double MeasureSpells() => player.GetSpellNames()!.SelectMany(tree => tree)
        .Select(player.GetAvailableSpellNew).OfType<PlayerSpellData>().Select(spell => spell.level).DefaultIfEmpty().Average();

    /// <summary>Amulets and rings are left out, because their minimum level says nothing.</summary>
    private static double MeasureItems() => new[] { PlayerItemSlot.Weapon, PlayerItemSlot.Armor, PlayerItemSlot.Belt, PlayerItemSlot.Boots }
        .Select(slot => player.GetEquippedItem(slot, player.mainEquipPreset)?.item.minLevel).OfType<int>().DefaultIfEmpty().Average();
}
