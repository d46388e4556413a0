namespace Hexbanner.Workbench;

/// <summary>Measures the player's waits and how steadily he progresses, and prints them next to our goals.</summary>
internal sealed class Pace(Campaigner campaigner, Growth growth)
{
    /// <summary>From this level on, the squad should stay full.</summary>
    private const int MinLevelOfFullSquad = 6;

    private const int MaxLevel = 60;
    private const int DaysOfIncome = 7;

    private static readonly TimeSpan week = TimeSpan.FromDays(7);

    /// <summary>The gold earned until the end of each day, beginning with 0.</summary>
    private readonly List<double> incomes = [0];

    /// <summary>Time of play when the player got his last new kind of creature.</summary>
    private TimeSpan lastCreature;
    private int creatures;

    private TimeSpan? firstCreature, maxLevel;
    private TimeSpan longestSearch, lastTime, timeOnMap;
    private double leastSquad = 100, mostGold;
    private (int Day, int Level)? story;

    private static Player player => Player.current;

    /// <summary>Time since the start without the nights.</summary>
    private TimeSpan played => growth.age - campaigner.timeAsleep;

    /// <summary>Call this after every frame in which the player's save is loaded.</summary>
    public void Step()
    {
        var isMapBattle = BattleScene.current is { configuration.nodeName.Length: > 0 };
        if (isMapBattle || Scenes.current == "adventure")
            timeOnMap += played - lastTime;
        lastTime = played;
        if (growth.age < week && played - lastCreature > longestSearch)
            longestSearch = played - lastCreature;
        if (Growth.creatures > creatures)
        {
            if (creatures > 0)
                firstCreature ??= played;
            creatures = Growth.creatures;
            lastCreature = played;
        }
        if (isMapBattle && !BattleScene.current!.isOver && player is { level: >= MinLevelOfFullSquad, currentPreset: 0 })
            leastSquad = Math.Min(leastSquad, Growth.MeasureSquad());
        if (growth.age.Days >= incomes.Count)
        {
            incomes.Add(growth.goldEarned);
            var days = Math.Min(DaysOfIncome, incomes.Count - 1);
            mostGold = Math.Max(mostGold, player.gold / Math.Max(1, (incomes[^1] - incomes[^(days + 1)]) / days));
        }
        // The last battle doesn't tell: clan mates may have helped to win it.
        if (story is null && Scenes.current == JourneyCommand.EndOfStory)
            story = (growth.age.Days + 1, player.level);
        if (player.level >= MaxLevel)
            maxLevel ??= played;
    }

    public void Print()
    {
        Tell("minutes to the first new creature", firstCreature?.TotalMinutes, 0, 5);
        Tell("longest search for a new one in the first week, minutes", longestSearch.TotalMinutes, 0, 136);
        Tell($"least filled squad from level {MinLevelOfFullSquad} on, %", leastSquad, 75, 100);
        Tell("day on which the story ended", story?.Day, 10, 13);
        Tell("level at the end of the story", story?.Level, 26, 28);
        Tell($"hours of play to level {MaxLevel}", maxLevel?.TotalHours, 70, 70);
        Tell("most unspent gold, in days of income", mostGold, 0, 2);
        Tell("share of play on the map, %", 100 * timeOnMap / played, 50, 50);
        Tell("longest time without an available battle, minutes", campaigner.longestWait.TotalMinutes, 0, 20);
        Console.WriteLine($"{"total time without an available battle, minutes",-58}{campaigner.totalWait.TotalMinutes,6:N0}");
    }

    /// <param name="value">Null if it wasn't reached.</param>
    private static void Tell(string name, double? value, double least, double most)
    {
        var aim = least == 0 ? $"at most {most}" : least == most ? $"{most}" : $"{least} to {most}";
        Console.WriteLine($"{name,-58}{(value is null ? "never" : $"{value:N0}"),6} ({aim}){(value is { } reached ? Growth.Mark(reached, least, most) : '!')}");
    }
}
