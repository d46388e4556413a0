/*
 * Lets the player set the music and sound volume with two rows of lights. Template builds both
 * rows through AddControl; OnConfigure sets them to the current volumes, and OnOpen connects them
 * to the sound manager. From then on, each change of a control is converted by VolumeOf and stored
 * at once, until OnClose disconnects them.
 */
namespace Hexbanner;

/// <summary>The volume of music and sounds.</summary>
public partial class SettingsVolumePopup : Popup
{
    public QvButtonBase _closeButton;
    public SettingsVolumeControl _musicControl;
    public SettingsVolumeControl _soundControl;

    protected override void OnConfigure()
    {
        Show(_musicControl, QvSoundManager.current.musicVolumePersistent);
        Show(_soundControl, QvSoundManager.current.soundVolume);
    }

    protected override void OnOpen()
    {
        _closeButton.Tap = CloseHandler;
        // The handlers must be attached after the first values are set. Otherwise showing a volume
        // of 0.47 would already store the tenth it is rounded to.
        _musicControl.onChanged = value => QvSoundManager.current.musicVolumePersistent = VolumeOf(_musicControl, value);
        _soundControl.onChanged = value => QvSoundManager.current.soundVolume = VolumeOf(_soundControl, value);
    }

    protected override void OnClose()
    {
        _closeButton.Tap = null;
        _musicControl.onChanged = _soundControl.onChanged = null;
        base.OnClose();
    }

    /// <summary>Shows all lights or none only at the exact maximum or minimum.</summary>
    private static void Show(SettingsVolumeControl control, float volume) =>
        control.value = QvUtilities.LerpIntStrict(0, control.maxValue, volume);

    /// <summary>
    /// The cast comes before the division: 7 of 10 lights give 0.7, whereas integer division would
    /// give 0 for anything below the maximum.
    /// </summary>
    private static float VolumeOf(SettingsVolumeControl control, int value) => (float)value / control.maxValue;

    [Template("Popups/SettingsVolumePopup")]
    private static SettingsVolumePopup Template() => Kit.Popup<SettingsVolumePopup>((it, at) =>
    {
        var window = Kit.Window(at, "SettingsVolumePopup.Title", WindowStyle.Paper, 860);
        it._closeButton = window.close;
        it._musicControl = AddControl(window.content, "SettingsVolumePopup.Music", "icon_music");
        it._soundControl = AddControl(window.content, "SettingsVolumePopup.Sounds", "icon_sound");
    });

    private static SettingsVolumeControl AddControl(Transform column, string key, string icon)
    {
        const int Steps = 10;
        const float Width = 800;
        var row = Kit.Cell(column, Width, 88);
        var picture = Kit.Icon(row, icon, 64).At(42 - Width / 2, 0);
        var mute = Kit.TapArea(row, 42 - Width / 2, 0, 72, 72);
        // The control plays the click itself after changing the value, so a sound here would be a
        // second one.
        mute.TapSound = null;
        FitText.Add(Kit.Localized(row, key, 88 - Width / 2, 0, TextLook.PaperBold, size: 30, TextAnchor.MiddleLeft), 140);
        var control = Kit.Row(row, gap: 14).At(114, 0);
        // WhenCreated reads the sound name and WhenStarted hooks up the buttons, so fields set
        // after this callback could come too late.
        return row.gameObject.AddComponent<SettingsVolumeControl>(it =>
        {
            it._leftButton = Step(control, "-", -1);
            var lights = Kit.Row(control, gap: 4);
            // The number of lights is also the control's maxValue, so ten lights mean volume steps
            // of 0.1.
            it._indicators = [.. Enumerable.Range(0, Steps).Select(_ => Kit.Icon(lights, "step_off", 48))];
            // The order must match the lights, because the button at index i stands for the value
            // i + 1. A width of 52 equals a light (48) plus the gap (4), so neighbouring areas
            // meet.
            it._indicatorButtons = [.. it._indicators.Select(light => Kit.TapArea(light.transform, 0, 0, 52, 64))];
            foreach (var light in it._indicatorButtons)
                light.TapSound = null;
            it._muteButton = mute;
            it._icon = picture;
            it._rightButton = Step(control, "+", 1);
            it._indicatorOnSprite = "step_on";
            it._clickSoundName = "ui_tap";
        });
    }

    /// <summary>
    /// The control adds the button's Index to its value: at 7, "-" leads to 6; at 0, the result of
    /// -1 is clamped back to 0.
    /// </summary>
    private static TextButton Step(Transform row, string sign, int step)
    {
        var button = Kit.Button(row, sign, 0, 0, 66, 64, ButtonLook.Info, textSize: 44);
        // The button has no click sound of its own, because one with the new volume is played.
        button.Index = step;
        button.TapSound = null;
        return button;
    }

    [Example("settings-volume")]
    private static void Show()
    {
        ExampleGround.Show();
        Spawn(Prototype<SettingsVolumePopup>());
    }
}
