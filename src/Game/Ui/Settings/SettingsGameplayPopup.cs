/*
 * Shows three check boxes whose states are stored in the preferences as 0 or 1. Connect ties a box
 * to its key, and each tap is saved at once, so there is no button to apply the changes. The
 * autobattle option also depends on the player's blessing: without it the option is switched off
 * and its tap only shows an alert.
 */
namespace Hexbanner;

/// <summary>Whether battles start automatically, and when the device vibrates.</summary>
public partial class SettingsGameplayPopup : Popup
{
    private const string AutobattleKey = "OtherOptions.Autobattle";
    // Notifies the player when an opponent was found, and when the AI has finished a battle for him.
    public const string VibroKey = "OtherOptions.Vibro";
    /// <summary>
    /// The vibration keys are public, unlike the autobattle key, so other classes can read these
    /// settings by the same names.
    /// </summary>
    public const string VibroAutobattleKey = "OtherOptions.VibroAutobattle";

    public Transform _contentTransform;
    public GameObject _vibroObject;
    public GameObject _vibroAutobattleObject;
    public QvButtonBase _closeButton;
    public QvButtonBase _vButton;
    public QvSprite _vTick;
    public QvButtonBase _vaButton;
    public QvSprite _vaTick;
    public QvButtonBase _autoButton;
    public QvSprite _autoTick;

    /// <summary>Faded while the player's blessing doesn't include the option.</summary>
    public QvOpacityController autoRow;

    /// <summary>
    /// Determined once in OnConfigure; the tap handler uses this value for as long as the popup is
    /// open.
    /// </summary>
    private bool _availableAuto;

    protected override void OnConfigure()
    {
        _availableAuto = Player.current.blessing.GetBonusAvailable(BlessBonusType.Autobattle, -1);
        // Clears a choice made while the blessing still included the option. It must happen before
        // Connect, which draws the tick from the stored value.
        if (!_availableAuto)
            Set(AutobattleKey, 0);
        // Only faded, not disabled: a tap still has to reach the handler that explains why the
        // option is unavailable.
        autoRow.opacity = _availableAuto ? 1 : 0.5f;
        // Raises the rows from their template heights of -100, -170 and -240 to 55, -15 and -85.
        _contentTransform.localPosition = new Vector3(0, 155, 0);
        _vibroObject.SetActive(true);
        _vibroAutobattleObject.SetActive(true);
        Connect(_vButton, _vTick, VibroKey);
        Connect(_vaButton, _vaTick, VibroAutobattleKey);
        Connect(_autoButton, _autoTick, AutobattleKey);
        // The hint is built by a delegate, so its texts and percentage are looked up when it is
        // requested.
        Explain(_autoButton, static () => new Hint(
            Localization.GetMessage("SettingsGameplayPopup.Autobattle"),
            Localization.GetMessageFormat("SettingsGameplayPopup.AutobattleText", BattleScene.earlyAutoPercent)));
        // Wraps the handler that Connect has just assigned, so this must follow that call. The
        // local variable is needed because reading Tap inside the new handler would make it call
        // itself.
        var toggle = _autoButton.Tap!;
        _autoButton.Tap = button =>
        {
            if (_availableAuto)
                toggle(button);
            else
                AlertPopup.Create(Localization.GetMessage("SettingsGameplayPopup.BlessOnly"));
        };
    }

    protected override void OnOpen() => _closeButton.Tap = CloseHandler;

    protected override void OnClose()
    {
        _closeButton.Tap = null;
        base.OnClose();
    }

    private static void Connect(QvButtonBase button, QvSprite tick, string key)
    {
        // The stored number serves directly as opacity, so these keys may hold only 0 and 1.
        tick.opacity = Preferences.GetInt(key);
        button.Tap = _ =>
        {
            // Turns 0 into 1 and 1 into 0. The preference is read again at each tap, so no copy
            // can get out of step with it.
            Set(key, 1 - Preferences.GetInt(key));
            tick.opacity = Preferences.GetInt(key);
        };
    }

    private static void Set(string key, int value)
    {
        Preferences.SetInt(key, value);
        Preferences.Save();
    }

    [Template("Popups/SettingsGameplayPopup")]
    private static SettingsGameplayPopup Template() => Kit.Popup<SettingsGameplayPopup>((it, at) =>
    {
        it._closeButton = Kit.Window(at, Localization.GetMessage("SettingsGameplayPopup.Title"), 660, 330);
        it._contentTransform = Kit.Group(at, "rows");
        var auto = Kit.Group(it._contentTransform, "auto");
        // The node sits on the group of this row alone, so fading it leaves the vibration rows as
        // they are.
        it.autoRow = Kit.Node(auto);
        (it._autoButton, it._autoTick) = Row(auto, -100, "SettingsGameplayPopup.Autobattle");
        (it._vButton, it._vTick) = Row(it._contentTransform, -170, "SettingsGameplayPopup.Vibro");
        (it._vaButton, it._vaTick) = Row(it._contentTransform, -240, "SettingsGameplayPopup.VibroAutobattle");
        it._vibroObject = it._vButton.gameObject;
        it._vibroAutobattleObject = it._vaButton.gameObject;
    });

    /// <summary>
    /// Gives the three rows the same left edge and width; only height and text differ.
    /// </summary>
    private static (QvButton, QvSprite) Row(Transform at, float y, string key) =>
        Kit.CheckBox(at, Localization.GetMessage(key), -270, y, 540);

    [Example("settings-gameplay")]
    private static void Show()
    {
        ExampleGround.Show();
        Spawn(Prototype<SettingsGameplayPopup>());
    }
}
