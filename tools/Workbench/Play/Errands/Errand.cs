namespace Hexbanner.Workbench;

/// <summary>Something that a scripted player does in the city once a day or more often, besides the campaign.</summary>
internal abstract class Errand
{
    /// <summary>He buys what he doesn't need only when he has so many times its price.</summary>
    private const int LeastBalance = 3;

    /// <summary>A button that changes nothing is left alone after so many taps.</summary>
    private const int MostTapsOnOne = 4;

    private const float Margin = 20;

    private readonly Dictionary<Component, int> taps = [];
    private InputField? writing;

    /// <summary>Before, he hasn't heard of it.</summary>
    public abstract int minLevel { get; }

    /// <summary>He begins so often on one day.</summary>
    public virtual int timesADay => 1;

    /// <summary>Whether there is something to do for him now, as far as he knows.</summary>
    public virtual bool isDue => true;

    /// <summary>It also looks after popups that others have led to.</summary>
    public virtual bool isAlwaysAsked => false;

    protected static Player player => Player.current;

    /// <summary>Those of the player, shared by all his errands.</summary>
    public Savings savings { protected get; set; } = new();

    /// <summary>The button in the city with which it begins.</summary>
    protected abstract Component? FindDoor(CityScreen city);

    /// <summary>What to tap on in a popup that it has led to. Null leaves that to his habits: most popups are closed.</summary>
    protected abstract Component? Choose(Popup popup);

    /// <summary>What to tap on where there is neither the city nor a popup.</summary>
    protected virtual Component? FindWay() => null;

    /// <summary>Opens it in the city. Null when there is nothing to do.</summary>
    public Component? Begin(CityScreen city)
    {
        taps.Clear();
        return FindDoor(city);
    }

    /// <summary>The next tap in a popup, or where there is neither one nor the city. Null leaves it to his habits.</summary>
    public Component? Continue(Popup? popup)
    {
        var next = popup == null ? FindWay() : Choose(popup);
        if (next != null)
            taps[next] = taps.GetValueOrDefault(next) + 1;
        return next;
    }

    /// <summary>The first button that would answer.</summary>
    protected QvButtonBase? FirstOpen(params IEnumerable<QvButtonBase?> buttons) => buttons.FirstOrDefault(button =>
        button != null && Answers(button) && taps.GetValueOrDefault(button) < MostTapsOnOne);

    /// <summary>It does something when it is tapped, and no list has scrolled it out of sight.</summary>
    public static bool Answers(QvButtonBase button) =>
        button is { isActive: true, isActiveAndEnabled: true, Tap: not null }
        && (button.GetComponentInParent<DataList>() is not { } list
            || MathF.Abs(button.transform.position.Y - list.transform.position.Y) < list.scroll.height / 2 - Margin);

    /// <summary>The first of them whose price is there, and leaves the player enough.</summary>
    protected QvButtonBase? FirstWorthwhile(params IEnumerable<PriceButton> buttons) => FirstOpen(buttons.Where(button =>
        player.Check(new GameCost(button.price.currency, button.price.value * LeastBalance)) && savings.Allows(button.price)));

    /// <summary>Taps on an empty field and then writes; null when the text is there.</summary>
    protected Component? Write(InputField field, string text)
    {
        if (field.text != "")
            return null;
        if (writing == field)
            InputFeed.Type(text);
        writing = writing == field ? null : field;
        return field;
    }
}
