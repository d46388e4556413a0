namespace Hexbanner;

/// <summary>Tab goes to the field below, Shift and Tab to the one above, and from the last to the first.</summary>
public class WidgetNextOnTab : Component
{
    protected override void EachFrame()
    {
        if (Input.IsPressed(KeyCode.Tab) && EventSystem.current is { selected: { } from } system && IsHere(from))
            system.Select(FindNext(from, Input.IsHeld(KeyCode.LeftShift) || Input.IsHeld(KeyCode.RightShift)));
    }

    /// <summary>Each form has its own component; only that of the selected field goes on.</summary>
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
