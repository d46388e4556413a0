namespace Hexbanner;

/// <summary>Would open the settings of the display, which phones don't have.</summary>
public partial class SettingsButton : Component
{
    protected SettingsDisplayPopup displaySettingsPrototype => Popup.Prototype<SettingsDisplayPopup>();

    protected override void WhenCreated() => gameObject.SetActive(false);
}

/// <summary>One leaves the game by its settings.</summary>
public partial class ExitGameButton : Component
{
    protected override void WhenCreated() => gameObject.SetActive(false);
}
