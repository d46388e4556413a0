namespace Hexbanner.Workbench;

/// <summary>Something that a scripted player does in the city once a day or more often, besides the campaign.</summary>
internal abstract class Errand
{
    /// <summary>He buys what he doesn't need only when he has so many times its price.</summary>
    private const int LeastBalance = 3;

    private InputField? writing;

    /// <summary>Before, he hasn't heard of it.</summary>
    public abstract int minLevel { get; }

    /// <summary>He begins so often on one day.</summary>
    public virtual int timesADay => 1;

    /// <summary>Whether there is something to do for him now, as far as he knows.</summary>
    public virtual bool isDue => true;

    protected static Player player => Player.current;

    /// <summary>The button in the city with which it begins.</summary>
    public abstract Component? FindDoor(CityScreen city);

    /// <summary>What to tap on in a popup that it has led to. Null leaves that to his habits: most popups are closed.</summary>
    public abstract Component? Choose(Popup popup);

    /// <summary>The first button that would answer.</summary>
    protected static QvButtonBase? FirstOpen(params IEnumerable<QvButtonBase?> buttons) =>
        buttons.FirstOrDefault(button => button != null && button.isActive && button.isActiveAndEnabled && button.Tap != null);

    /// <summary>The first of them whose price is there, and leaves the player enough.</summary>
    protected static QvButtonBase? FirstWorthwhile(params IEnumerable<PriceButton> buttons) => FirstOpen(buttons.Where(button =>
        player.Check(new GameCost(button.price.currency, button.price.value * LeastBalance))));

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
