/*
 * Asks whether to download better textures, with two check boxes: load only over a local network,
 * and don't ask again. The boxes change private fields that take effect when the player answers.
 * Accept starts the download and Refuse doesn't, but both record the wish not to be asked again
 * before they close the popup.
 */
namespace Hexbanner;

/// <summary>Offers to download textures of higher quality.</summary>
public partial class SettingsODRPopup : Popup
{
    public QvButtonBase _yesButton;
    public QvButtonBase _noButton;
    public QvButtonBase _wifiButton;
    public QvSprite _wifiTick;
    public QvButtonBase _disturbButton;
    public QvSprite _disturbTick;
    /// <summary>
    /// The network restriction is on by default, so a download without it needs a deliberate tap.
    /// </summary>
    private bool _wifiOnly = true;
    private bool _nonDisturb;

    protected override void OnOpen()
    {
        _yesButton.Tap = _ => Accept();
        _noButton.Tap = _ => Refuse();
        // The assignment flips the field and passes on its new value, so the tick is drawn from
        // the new state.
        _wifiButton.Tap = _ => Show(_wifiTick, _wifiOnly = !_wifiOnly);
        _disturbButton.Tap = _ => Show(_disturbTick, _nonDisturb = !_nonDisturb);
        // Draws the initial states, since otherwise the ticks would follow the fields only after
        // the first tap.
        Show(_wifiTick, _wifiOnly);
        Show(_disturbTick, _nonDisturb);
        // Set on opening, so it holds whatever the player answers.
        AssetBundlesManager.current.skipPopup = true;
    }

    private static void Show(QvSprite tick, bool isOn) => tick.opacity = isOn ? 1 : 0;

    private void Accept()
    {
        if (_wifiOnly && !PlatformUtilities.IsOnLocalNetwork())
        {
            // The popup stays open and nothing is recorded, so the player can connect or clear the
            // box and try again.
            AlertPopup.Create(Localization.GetMessage("SettingsODRPopup.CheckWifi"));
            return;
        }
        StopReminding();
        AssetBundlesManager.current.LoadAssetBundleRemote();
        Close();
    }

    private void Refuse()
    {
        StopReminding();
        Close();
    }

    /// <summary>
    /// Called for both answers; does nothing unless the box is ticked. Otherwise it stores the wish
    /// in the player's variables and confirms it with an alert.
    /// </summary>
    private void StopReminding()
    {
        if (!_nonDisturb)
            return;
        Player.current.variables["odrNonDisturb"] = 1;
        AlertPopup.Create(Localization.GetMessage("SettingsODRPopup.Notification"));
    }

    [Template("Popups/SettingsODRPopup")]
    private static SettingsODRPopup Template() => Kit.Popup<SettingsODRPopup>((it, at) =>
    {
        Kit.Panel(at, 0, 0, 660, 400);
        Kit.Ribbon(at, Localization.GetMessage("SettingsODRPopup.Title"), 0, 200, maxWidth: 440);
        Kit.Localized(at, "SettingsODRPopup.Question", 0, 98, TextLook.Paper, size: 25, wrapWidth: 560);
        (it._wifiButton, it._wifiTick) =
            Kit.CheckBox(at, Localization.GetMessage("SettingsODRPopup.WifiOnly"), -270, 12, 540);
        (it._disturbButton, it._disturbTick) =
            Kit.CheckBox(at, Localization.GetMessage("SettingsODRPopup.DontDisturb"), -270, -42, 540);
        it._noButton = Kit.Button(at, Localization.GetMessage("Common.No"), -125, -130, 220, 60, ButtonLook.Plain);
        // Cancelling counts as a refusal, so it never starts a download, yet it still honours a
        // ticked box.
        it._noButton.TriggerOnCancel = true;
        it._yesButton = Kit.Button(at, Localization.GetMessage("Common.Yes"), 125, -130, 220, 60, ButtonLook.Main);
    });

    [Example("settings-odr")]
    private static void Show()
    {
        ExampleGround.Show();
        Spawn(Prototype<SettingsODRPopup>());
    }
}
