/*
 * Keeps one tab of a row lit and reports the player's choice: a tap goes through Choose, which
 * sets selected and then calls chosen, while code that sets selected changes only the look.
 */
namespace Hexbanner;

/// <summary>A row of tabs, one of which is selected.</summary>
public class TabRow : Component
{
    public sealed record Tab(QvButton button, QvSprite on, QvSprite off, QvTextMesh label);

    public Tab[] tabs;

    /// <summary>Called with the index of the tab that the player has selected.</summary>
    public Action<int>? chosen;

    private int _selected;

    /// <summary>
    /// Setting it repaints the whole row without calling chosen. An index outside the array, such
    /// as -1, leaves every tab off.
    /// </summary>
    public int selected
    {
        get => _selected;
        set
        {
            _selected = value;
            for (var i = 0; i < tabs.Length; i++)
            {
                var isOn = i == value;
                tabs[i].on.opacity = isOn ? 1 : 0;
                tabs[i].off.opacity = isOn ? 0 : 1;
                tabs[i].label.color = isOn ? TextLook.PaperBold.ink : TextLook.Button.ink;
            }
        }
    }

    protected override void WhenCreated()
    {
        for (var i = 0; i < tabs.Length; i++)
        {
            tabs[i].button.Index = i;
            tabs[i].button.Tap = Choose;
        }
        // Runs the setter once, so that sprites and colours match the index from the start.
        selected = _selected;
    }

    private void Choose(QvButtonBase button)
    {
        if (button.Index == selected)
            return;
        selected = button.Index;
        chosen?.Invoke(selected);
    }
}
