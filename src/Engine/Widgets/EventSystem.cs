/*
 * Runs input for widgets once per frame. EachFrame first has Follow turn touches into selection,
 * presses and drags, then lets the selected widget read the keys, so a field tapped in this frame
 * already gets this frame's typing.
 */
namespace Hexbanner.Engine;

/// <summary>Knows the selected widget, and forwards touches and keys to it. There is one for the whole game.</summary>
public sealed class EventSystem : Component
{
    private Selectable? pressed;
    private int finger;

    public static EventSystem? current { get; private set; }

    public Selectable? selected { get; private set; }

    public void Select(Selectable? widget)
    {
        if (selected == widget)
            return;
        var old = selected;
        // Stored before the callbacks run, so isSelected is already false for the old widget
        // inside its OnDeselect.
        selected = widget;
        if (old != null)
            old.OnDeselect();
        if (widget != null)
            widget.OnSelect();
    }

    protected internal override void WhenEnabled() => current = this;

    protected internal override void WhenDisabled()
    {
        // A system enabled later has already replaced this one and must stay current.
        if (current == this)
            current = null;
    }

    protected internal override void EachFrame()
    {
        for (var i = 0; i < Input.touches.Count; i++)
            Follow(Input.touches[i]);
        if (selected == null)
            return;
        if (selected.isUsable)
            selected.ReadKeys();
        else
            Select(null);
    }

    private void Follow(Touch touch)
    {
        if (touch.phase == TouchPhase.Began && touch.isDirect)
        {
            pressed = GraphicRaycaster.FindAt(touch.position);
            finger = touch.fingerId;
            // A touch that hits no widget clears the selection. Selecting comes before pressing
            // because a field marks its whole text in OnSelect, and the press then puts the caret
            // at the touched place.
            Select(pressed);
            if (pressed != null)
                pressed.Press(touch.position);
        }
        else if (touch.phase == TouchPhase.Moved && touch.fingerId == finger && pressed != null)
            pressed.Drag(touch.position);
    }
}
