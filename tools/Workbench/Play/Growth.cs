namespace Hexbanner.Workbench;

/// <summary>Prints the player's progress at milestones, next to our goals.</summary>
internal sealed class Growth
{
    private sealed record Figure(string name, Func<double> measure, double[] aims);

    private static readonly (string Name, TimeSpan Time)[] milestones =
    [
        ("1 hour", TimeSpan.FromHours(1)), ("the first evening", TimeSpan.FromHours(3)), ("7 days", TimeSpan.FromDays(7)),
        ("30 days", TimeSpan.FromDays(30)), ("60 days", TimeSpan.FromDays(60)),
    ];

    /// <summary>Each has a goal for every milestone.</summary>
    private readonly Figure[] figures;

    /// <summary>Hours of frame time by kind of screen.</summary>
    private readonly SortedDictionary<string, double> hours = new(StringComparer.Ordinal);

    private readonly DateTime start = Clock.utcNow;
    private int reached;
    private (int Gold, int Diamonds) last;
    private double goldEarned, diamondsEarned;

    public Growth()
    {
        figures =
        [
            new("level", () => player.level, [9, 12, 21, 46, 60]),
            new("kinds of creatures", () => player.unitsAvailable.Count(unit => unit.amount > 0), [13, 24, 58, 105, 112]),
            new("leadership", MeasureLeadership, [620, 850, 1550, 3650, 4850]),
            new("% of the squad", MeasureSquad, [97, 94, 99, 100, 100]),
            new("spells", () => player.WriteJson().Array("spells")?.Count ?? 0, [5, 9, 18, 29, 34]),
            new("level of items", MeasureItems, [5, 9, 18, 33, 39]),
            new("gold earned", () => goldEarned, [7700, 31000, 160000, 1.1e6, 2.6e6]),
            new("diamonds earned", () => diamondsEarned, [60, 160, 680, 3500, 6700]),
        ];
    }

    private static Player player => Player.current;

    /// <summary>Game time since the start, including nights.</summary>
    public TimeSpan age { get; private set; }

    /// <summary>Call this after every frame.</summary>
    public void Step()
    {
        var place = Scenes.current switch
        {
            "main" => "in the city",
            "adventure" => "on the map",
            "lobby" or "loader" or "splash" or "new_game" or "comics_start" or "comics_final" => "between screens",
            _ => "in battles",
        };
        hours[place] = hours.GetValueOrDefault(place) + Time.unscaledDelta / 3600;
        // After a restart the player is empty until his save is loaded.
        if (!player.hasContent)
            return;
        goldEarned += Gain(ref last.Gold, player.gold);
        diamondsEarned += Gain(ref last.Diamonds, player.diamonds);
        age = Clock.utcNow - start;
        if (reached < milestones.Length && age >= milestones[reached].Time)
            Print(reached++);
    }

    private void Print(int milestone)
    {
        Console.WriteLine($"after {milestones[milestone].Name} (wanted): "
            + string.Join(", ", figures.Select(figure => $"{figure.name} {figure.measure():0} ({figure.aims[milestone]:0})")));
        Console.WriteLine("hours of play: " + string.Join(", ", hours.Select(spent => $"{spent.Value:0.0} {spent.Key}")));
    }

    private static int Gain(ref int last, int now)
    {
        var gain = Math.Max(0, now - last);
        last = now;
        return gain;
    }

    private static double MeasureLeadership() =>
        Enum.GetValues<CreatureProfession>().Average(profession => player.GetLeadership(profession, player.mainEquipPreset));

    private static double MeasureSquad() => 100 * player.GetPickedList()
        .Select(unit => Math.Min(1, (double)unit.amount / Math.Max(1, CreatureMetadata.Find(unit.name)!.GetMaxCreatures(player.mainEquipPreset))))
        .DefaultIfEmpty().Average();

    /// <summary>Amulets and rings are left out, because their minimum level says nothing.</summary>
    private static double MeasureItems() => new[] { PlayerItemSlot.Weapon, PlayerItemSlot.Armor, PlayerItemSlot.Belt, PlayerItemSlot.Boots }
        .Select(slot => player.GetEquippedItem(slot, player.mainEquipPreset)?.item.minLevel).OfType<int>().DefaultIfEmpty().Average();
}
