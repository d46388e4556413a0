namespace Hexbanner;

/// <summary>Tells the components on a button's object how it should look.</summary>
internal static class ButtonMessages
{
    public static void Announce(QvButtonBase button, QvButtonState old, QvButtonState state)
    {
        // Each look undoes itself on Normal, before another one is put on.
        if (old != QvButtonState.Normal && state != QvButtonState.Normal)
            button.SendMessage("OnButtonStateNormal", button);
        var message = state switch
        {
            QvButtonState.Normal => "OnButtonStateNormal",
            QvButtonState.Pressed => "OnButtonStatePressed",
            QvButtonState.Disabled => "OnButtonStateDisabled",
            QvButtonState.Hover => "OnButtonStateHover",
            _ => null,
        };
        if (message is not null)
            button.SendMessage(message, button);
    }
}
