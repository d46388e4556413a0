using System.Runtime.CompilerServices;

namespace Hexbanner.Workbench;

/// <summary>An activity that a scripted player starts from the city, once or several times a day.</summary>
internal abstract class Errand
{
    /// <summary>Unnecessary things are bought when the player has this many times their price.</summary>
    private const int LeastBalance = 3;

    /// <summary>Taps after which a button is ignored.</summary>
    private const int MaxTapsOnOne = 4;

    private const float Margin = 20;

    /// <summary>The number of taps on each button. Weak references, or closed popups would stay in memory.</summary>
    private readonly ConditionalWeakTable<Component, StrongBox<int>> taps = [];
    private InputField? writing;

    /// <summary>The player's level from which the errand is available.</summary>
    public abstract int minLevel { get; }

    /// <summary>How often it starts on one day.</summary>
    public virtual int timesADay => 1;

    /// <summary>Whether it leads to battles outside the map, which share a cooldown.</summary>
    public virtual bool isContest => false;

    /// <summary>Whether there is something to do now.</summary>
    public virtual bool isDue => true;

    /// <summary>Whether it also handles popups that other errands have opened.</summary>
    public virtual bool isAlwaysAsked => false;

    /// <summary>Gold and diamonds that he keeps for something that he wants to buy once.</summary>
    public virtual int reservedGold => 0;
    public virtual int reservedDiamonds => 0;

    protected static Player player => Player.current;

    /// <summary>Shared by all errands of a player.</summary>
    public Savings savings { protected get; set; } = new();

    /// <summary>The button in the city that opens it; null if there is nothing to do.</summary>
    protected abstract Component? FindDoor(CityScreen city);

    /// <summary>The next tap in a popup. Null leaves it to the default behaviour, which closes most popups.</summary>
    protected abstract Component? Choose(Popup popup);

    /// <summary>The next tap on a screen other than the city without popups.</summary>
    protected virtual Component? FindWay() => null;

    /// <summary>Starts the errand. Returns the button to tap, or null if there is nothing to do.</summary>
    public Component? Begin(CityScreen city)
    {
        taps.Clear();
        return FindDoor(city);
    }

    /// <summary>The next tap in a popup or, without one, on another screen. Null leaves it to the default behaviour.</summary>
    public Component? Continue(Popup? popup)
    {
        var next = popup == null ? FindWay() : Choose(popup);
        if (next != null)
            taps.GetOrCreateValue(next).Value++;
        return next;
    }

    /// <summary>Whether nothing should be tapped in a popup yet.</summary>
    public virtual bool WaitsFor(Popup popup) => false;

    /// <summary>The first button that reacts to a tap.</summary>
    protected QvButtonBase? FirstOpen(params IEnumerable<QvButtonBase?> buttons) => buttons.FirstOrDefault(button =>
        button != null && Answers(button) && taps.GetOrCreateValue(button).Value < MaxTapsOnOne);

    /// <summary>Whether a button reacts to a tap and isn't scrolled out of view.</summary>
    public static bool Answers(QvButtonBase button) =>
        button is { isActive: true, isActiveAndEnabled: true, Tap: not null }
        && (button.GetComponentInParent<DataList>() is not { } list
            || MathF.Abs(button.transform.position.Y - list.transform.position.Y) < list.scroll.height / 2 - Margin);

    /// <summary>The first button whose price the player can easily afford.</summary>
    protected QvButtonBase? FirstWorthwhile(params IEnumerable<PriceButton> buttons) => FirstOpen(buttons.Where(button =>
        player.Check(new GameCost(button.price.currency, button.price.value * LeastBalance)) && savings.Allows(button.price)));

    /// <summary>Taps on a field, and then replaces its text by typing; null if it already has this text.</summary>
    protected Component? Write(InputField field, string text)
    {
        if (field.text == text)
            return null;
        if (writing == field)
        {
            field.text = "";
            InputFeed.Type(text);
        }
        writing = writing == field ? null : field;
        return field;
    }
}
