namespace Hexbanner;

/// <summary>Notifies the components on a button's object of its state.</summary>
internal static class ButtonMessages
{
    public static void Announce(QvButtonBase button, QvButtonState old, QvButtonState state)
    {
        // Every appearance is reverted by Normal before another one is applied.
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
