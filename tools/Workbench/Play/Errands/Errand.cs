namespace Hexbanner.Workbench;

/// <summary>Something that a scripted player does in the city once a day or more often, besides the campaign.</summary>
internal abstract class Errand
{
    /// <summary>Before, he hasn't heard of it.</summary>
    public abstract int minLevel { get; }

    /// <summary>He begins so often on one day.</summary>
    public virtual int timesADay => 1;

    /// <summary>Whether there is something to do for him now, as far as he knows.</summary>
    public virtual bool isDue => true;

    protected static Player player => Player.current;

    /// <summary>The button in the city with which it begins.</summary>
    public abstract QvButtonBase? FindDoor(CityScreen city);

    /// <summary>What to tap on in a popup that it has led to. Null leaves that to his habits: most popups are closed.</summary>
    public abstract QvButtonBase? Choose(Popup popup);

    /// <summary>The first button that can be tapped and is worth its price.</summary>
    protected static QvButtonBase? FirstOpen(params IEnumerable<QvButtonBase?> buttons) =>
        buttons.FirstOrDefault(button => button != null && button.IsEnabled && button.gameObject.activeInHierarchy);
}
