namespace Hexbanner;

/// <summary>How loud music and sounds are.</summary>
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
        _musicControl.onChanged = value => QvSoundManager.current.musicVolumePersistent = VolumeOf(_musicControl, value);
        _soundControl.onChanged = value => QvSoundManager.current.soundVolume = VolumeOf(_soundControl, value);
    }

    protected override void OnClose()
    {
        _closeButton.Tap = null;
        _musicControl.onChanged = _soundControl.onChanged = null;
        base.OnClose();
    }

    /// <summary>All lights, or none, only when it is as loud or as quiet as can be.</summary>
    private static void Show(SettingsVolumeControl control, float volume) =>
        control.value = QvUtilities.LerpIntStrict(0, control.maxValue, volume);

    private static float VolumeOf(SettingsVolumeControl control, int value) => (float)value / control.maxValue;

    [Template("Popups/SettingsVolumePopup")]
    private static SettingsVolumePopup Template() => Kit.Popup<SettingsVolumePopup>((it, at) =>
    {
        it._closeButton = Kit.Window(at, Localization.GetMessage("SettingsVolumePopup.Title"), 760, 270);
        it._musicControl = Row(at, 28, "SettingsVolumePopup.Music", "icon_music");
        it._soundControl = Row(at, -54, "SettingsVolumePopup.Sounds", "icon_sound");
    });

    private static SettingsVolumeControl Row(Transform at, float y, string key, string icon)
    {
        const int Steps = 10;
        var row = Kit.Group(at, icon, 0, y);
        Kit.Picture(row, icon, -310, 0, 44);
        var name = Kit.Localized(row, key, -278, 0, TextLook.PaperBold, 26, TextAnchor.MiddleLeft);
        FitText.Add(name, 122);
        return row.gameObject.AddComponent<SettingsVolumeControl>(it =>
        {
            it._leftButton = Kit.Button(row, "-", -118, 0, 56, 54, ButtonLook.Info, textSize: 38);
            it._rightButton = Kit.Button(row, "+", 300, 0, 56, 54, ButtonLook.Info, textSize: 38);
            (it._leftButton.Index, it._rightButton.Index) = (-1, 1);
            // Its own click is as loud as the player has just chosen.
            (it._leftButton.TapSound, it._rightButton.TapSound) = (null, null);
            it._indicators = [.. Enumerable.Range(0, Steps).Select(i => Kit.Picture(row, "step_off", -62 + 34 * i, 0))];
            (it._indicatorOnSprite, it._clickSoundName) = ("step_on", "ui_tap");
        });
    }

    [Example("settings-volume")]
    private static void Show()
    {
        ExampleGround.Show();
        Spawn(Prototype<SettingsVolumePopup>());
    }
}
