namespace Hexbanner;

/// <summary>Would open the display settings, which don't exist on phones.</summary>
public partial class SettingsButton : Component
{
    protected SettingsDisplayPopup displaySettingsPrototype => Popup.Prototype<SettingsDisplayPopup>();

    protected override void WhenCreated() => gameObject.SetActive(false);
}

/// <summary>The game is closed through its settings instead.</summary>
public partial class ExitGameButton : Component
{
    protected override void WhenCreated() => gameObject.SetActive(false);
}
