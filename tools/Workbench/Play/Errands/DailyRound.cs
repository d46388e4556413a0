namespace Hexbanner.Workbench;

/// <summary>The errands of each day, one after the other.</summary>
internal sealed class DailyRound(params Errand[] errands)
{
    /// <summary>An errand that leads nowhere is given up after so many taps.</summary>
    private const int MostTaps = 100;

    private readonly Dictionary<Errand, int> begun = [];
    private DateTime day;
    private Errand? current;
    private int taps;

    /// <summary>What opens the next errand. Null when the day's are done.</summary>
    public Component? FindNext(CityScreen city)
    {
        if (day != Clock.utcNow.Date)
        {
            day = Clock.utcNow.Date;
            begun.Clear();
        }
        foreach (var errand in errands)
        {
            if (errand.minLevel > Player.current.level || begun.GetValueOrDefault(errand) >= errand.timesADay || !errand.isDue)
                continue;
            begun[errand] = begun.GetValueOrDefault(errand) + 1;
            (current, taps) = (errand, 0);
            if (errand.FindDoor(city) is { } door)
                return door;
        }
        current = null;
        return null;
    }

    /// <summary>Null where the errand has no wish.</summary>
    public Component? Choose(Popup popup) => current is null || ++taps > MostTaps ? null : current.Choose(popup);
}
