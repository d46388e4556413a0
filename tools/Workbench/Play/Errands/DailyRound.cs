namespace Hexbanner.Workbench;

/// <summary>The errands of each day, one after the other, and what else tempts the player on the way.</summary>
internal sealed class DailyRound
{
    /// <summary>An errand that leads nowhere is given up after so many taps.</summary>
    private const int MostTaps = 100;

    /// <summary>He comes back to the city so often, if there is something to do.</summary>
    private static readonly TimeSpan pause = TimeSpan.FromMinutes(15);

    private readonly Curiosity curiosity;
    private readonly Errand[] errands;
    private readonly Dictionary<Errand, int> begun = [];
    private DateTime lastVisit;

    public DailyRound(params Errand[] errands)
    {
        this.errands = errands;
        curiosity = new Curiosity(savings);
        foreach (var errand in errands)
            errand.savings = savings;
    }

    public Savings savings { get; } = new();

    /// <summary>Prints what he taps on in popups, and why.</summary>
    public bool tellsTaps { get; init; }

    private DateTime day, dayOfChat;
    private Errand? current;

    /// <summary>His last tap was for an errand, so that he says yes when he is asked about it.</summary>
    private bool hasDecided;

    private int taps;

    /// <summary>He has been on his first errand.</summary>
    public bool isBegun => begun.Count > 0;

    /// <summary>It is time for the next errand.</summary>
    public bool isDue => Clock.utcNow - lastVisit > pause && Array.Exists(errands, IsDue);

    private bool IsDue(Errand errand) =>
        errand.minLevel <= Player.current.level && begun.GetValueOrDefault(errand) < errand.timesADay && errand.isDue;

    /// <summary>What opens the next errand. Null when the day's are done.</summary>
    public Component? FindNext(CityScreen city)
    {
        if (day != Clock.utcNow.Date)
        {
            day = Clock.utcNow.Date;
            begun.Clear();
            curiosity.Wake();
        }
        lastVisit = Clock.utcNow;
        foreach (var errand in errands.Where(IsDue))
        {
            begun[errand] = begun.GetValueOrDefault(errand) + 1;
            current = errand;
            taps = 0;
            if (errand.Begin(city) is { } door)
                return door;
        }
        current = null;
        return curiosity.FindDoor(city);
    }

    /// <summary>Where an errand leads to another screen than the city. Null for all others.</summary>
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

    /// <summary>Once a day he opens the chat of a live battle, which is his own hero. Null otherwise.</summary>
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

    /// <summary>Null where he has no other wish than usual.</summary>
    public Component? Choose(Popup popup)
    {
        foreach (var errand in errands.Where(errand => errand.isAlwaysAsked || (errand == current && taps < MostTaps)))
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
        // Nobody may leave with an empty squad on show.
        return popup.GetComponentsInChildren<SquadPage>().Find(squad => squad is { isEmpty: true, page: > 0 })?.leftArrow;
    }

    private Component? Tell(string why, Component? tapped)
    {
        if (tellsTaps && tapped != null)
            Console.WriteLine($"      {Clock.utcNow:dd HH:mm:ss} {why}: {tapped.gameObject.path}");
        return tapped;
    }
}
