namespace Hexbanner.Workbench;

/// <summary>Runs the daily errands one after the other, and explores other buttons in between.</summary>
internal sealed class DailyRound
{
    /// <summary>Taps after which an errand is abandoned.</summary>
    private const int MaxTaps = 100;

    /// <summary>The shortest time between two visits to the city.</summary>
    private static readonly TimeSpan pause = TimeSpan.FromMinutes(15);

    private readonly Curiosity curiosity;
    private readonly Errand[] errands;
    private readonly Dictionary<Errand, int> begun = [];
    private DateTime day, dayOfChat, lastVisit;
    private Errand? current;

    /// <summary>Battles on the map minus contests, since there are contests. Half of the time belongs to each.</summary>
    private int battlesAhead;

    /// <summary>The number of taps in the current errand.</summary>
    private int taps;

    /// <summary>The last tap belonged to an errand, whose question is answered with yes.</summary>
    private bool hasDecided;

    public DailyRound(params Errand[] errands)
    {
        this.errands = errands;
        savings = new Savings(errands);
        curiosity = new Curiosity(savings);
        foreach (var errand in errands)
            errand.savings = savings;
    }

    public Savings savings { get; }

    /// <summary>Prints every tap in a popup, with the errand that caused it.</summary>
    public bool tellsTaps { get; init; }

    /// <summary>The first errand has started.</summary>
    public bool isBegun => begun.Count > 0;

    /// <summary>An errand is due.</summary>
    public bool isDue => Clock.utcNow - lastVisit > pause && Array.Exists(errands, IsDue);

    /// <summary>Set when he comes to the city because he has no battle on the map. The next contest ends it.</summary>
    public bool isBored { private get; set; }

    /// <summary>There is a battle in the city.</summary>
    public bool hasContest => Array.Exists(errands, errand => errand.isContest && IsOpen(errand));

    private bool IsDue(Errand errand) => IsOpen(errand)
        && ((isBored && errand.isContest) || (begun.GetValueOrDefault(errand) < errand.timesADay && (!errand.isContest || battlesAhead > 0)));

    private static bool IsOpen(Errand errand) => errand.minLevel <= Player.current.level && errand.isDue;

    public void CountBattle(bool isOnMap)
    {
        if (Array.Exists(errands, errand => errand.isContest && errand.minLevel <= Player.current.level))
            battlesAhead += isOnMap ? 1 : -1;
    }

    /// <summary>The button that opens the next errand, or else one to explore.</summary>
    public Component? FindNext(CityScreen city)
    {
        if (day != Clock.utcNow.Date)
        {
            day = Clock.utcNow.Date;
            begun.Clear();
            curiosity.Wake();
        }
        lastVisit = Clock.utcNow;
        foreach (var errand in errands.Where(IsDue).OrderBy(errand => begun.GetValueOrDefault(errand)))
        {
            begun[errand] = begun.GetValueOrDefault(errand) + 1;
            isBored &= !errand.isContest;
            current = errand;
            taps = 0;
            if (errand.Begin(city) is { } door)
                return door;
        }
        current = null;
        return curiosity.FindDoor(city);
    }

    /// <summary>The next tap of an errand that has left the city; null if there is none.</summary>
    public Component? FindWay()
    {
        foreach (var errand in errands)
            if (errand.Continue(null) is { } way)
            {
                current = errand;
                return way;
            }
        return null;
    }

    /// <summary>The player's hero in a live battle, who opens the chat. Once a day, otherwise null.</summary>
    public Component? FindInBattle(BattleScene battle)
    {
        if (dayOfChat == Clock.utcNow.Date || battle is not { isOver: false, configuration: PvpBattleConfiguration, currentRound: > 0 }
            || PopupBase.popupsCount > 0
            || EngineObject.FindObjectsOfType<BattleHero>().Select(hero => hero.GetComponent<QvButton>()).FirstOrDefault(Answers) is not { } hero)
            return null;
        dayOfChat = Clock.utcNow.Date;
        return Tell(nameof(FindInBattle), hero);
    }

    private static bool Answers(QvButton? button) => button != null && Errand.Answers(button);

    /// <summary>Whether nothing should be tapped in a popup yet.</summary>
    public bool WaitsFor(Popup popup) => Array.Exists(errands, errand => errand.WaitsFor(popup));

    /// <summary>The next tap in a popup; null to leave it to the default behaviour.</summary>
    public Component? Choose(Popup popup)
    {
        foreach (var errand in errands.Where(errand => errand.isAlwaysAsked || (errand == current && taps < MaxTaps)))
            if (errand.Continue(popup) is { } next)
            {
                taps++;
                hasDecided = true;
                return Tell(errand.GetType().Name, next);
            }
        if (popup is PromptPopup asked && hasDecided)
            return asked.yesButton;
        hasDecided = false;
        if (Tell(nameof(Curiosity), curiosity.Choose(popup)) is { } tempting)
            return tempting;
        if (popup is PromptPopup question && !savings.Allows(question))
            return question.noButton;
        if (popup is DungeonLimitedBattleStartPopup or FactionDungeonBattleStartPopup or RestrictedSquadDungeonBattleStartPopup)
            return popup.GetComponentsInChildren<QvButtonBase>().Find(button => button.TriggerOnCancel);
        // The popup can't be left while an empty squad is selected.
        return popup.GetComponentsInChildren<SquadPage>().Find(squad => squad is { EmptyPreset: true, page: > 0 })?.leftArrow;
    }

    private Component? Tell(string why, Component? tapped)
    {
        if (tellsTaps && tapped != null)
            Console.WriteLine($"      {Clock.utcNow:dd HH:mm:ss} {why}: {tapped.gameObject.path}");
        return tapped;
    }
}
