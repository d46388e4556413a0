namespace Hexbanner;

/// <summary>Tab moves the focus to the field below, Shift+Tab to the one above, wrapping around at the ends.</summary>
public class WidgetNextOnTab : Component
{
    protected override void EachFrame()
    {
        if (Input.IsPressed(KeyCode.Tab) && EventSystem.current is { selected: { } from } system && IsHere(from))
            system.Select(FindNext(from, Input.IsHeld(KeyCode.LeftShift) || Input.IsHeld(KeyCode.RightShift)));
    }

    /// <summary>Each form has its own component; only the one with the focused field handles the key.</summary>
    private bool IsHere(Selectable field) => field.GetComponentInParent<WidgetNextOnTab>() == this;

    private static Selectable FindNext(Selectable from, bool isUp)
    {
        if (Step(from, isUp) is { } next)
            return next;
        var last = from;
        while (Step(last, !isUp) is { } further)
            last = further;
        return last;
    }

    private static Selectable? Step(Selectable from, bool isUp) =>
        isUp ? from.FindSelectableOnUp() : from.FindSelectableOnDown();
}
