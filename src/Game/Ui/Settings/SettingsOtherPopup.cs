/*
 * Builds a small window whose two buttons spawn the volume and the gameplay settings. Template
 * creates the widgets and stores them in the fields; OnConfigure then gives them their tap
 * handlers, so it needs the fields filled by that time.
 */
namespace Hexbanner;

/// <summary>Links to the audio and gameplay settings.</summary>
public partial class SettingsOtherPopup : Popup
{
    public QvButtonBase _closeButton;
    public QvButtonBase _volumeButton;
    public QvButtonBase _gameplayButton;

    protected override void OnConfigure()
    {
        _closeButton.Tap = CloseHandler;
        _volumeButton.Tap = _ => Spawn(Prototype<SettingsVolumePopup>());
        _gameplayButton.Tap = _ => Spawn(Prototype<SettingsGameplayPopup>());
    }

    [Template("Popups/SettingsOtherPopup")]
    private static SettingsOtherPopup Template() => Kit.Popup<SettingsOtherPopup>((it, at) =>
    {
        it._closeButton = Kit.Window(at, Localization.GetMessage("SettingsPopup.OptionsTitle"), 580, 290);
        it._volumeButton = Kit.Button(
            at, Localization.GetMessage("SettingsVolumePopup.Title"), 0, 26, 400, 62, ButtonLook.Info, "icon_sound");
        // The centres of the two buttons lie 82 units apart (26 and -56), so their height of 62
        // leaves a gap of 20.
        it._gameplayButton = Kit.Button(
            at, Localization.GetMessage("SettingsGameplayPopup.Title"), 0, -56, 400, 62, ButtonLook.Info, "icon_battle");
    });

    [Example("settings-other")]
    private static void Show()
    {
        ExampleGround.Show();
        Spawn(Prototype<SettingsOtherPopup>());
    }
}
