/*
 * Lets the player pick a window size, windowed or full-screen mode and vertical sync. OnConfigure
 * copies the current screen state into private fields, the buttons change only these copies and
 * redraw, and Apply passes them on if something differs from the screen. Closing without Apply
 * therefore changes nothing.
 */
namespace Hexbanner;

/// <summary>The size and mode of the window.</summary>
public partial class SettingsDisplayPopup : Popup
{
    /// <summary>
    /// Distinct, IndexOf and the comparison in Apply rely on the record's equality by value.
    /// </summary>
    private readonly record struct ResolutionInfo(int width, int height);

    public QvButtonBase _closeButton;
    public QvButtonBase _applyButton;
    public QvButtonBase _leftButton;
    public QvButtonBase _rightButton;
    public QvTextMesh _resolutionText;
    public QvButtonBase _windowModeButton;
    public QvSprite _windowModeTick;
    public QvButtonBase _vSyncButton;
    public QvSprite _vSyncTick;

    private List<ResolutionInfo> _resolutions = [];
    /// <summary>
    /// A position in _resolutions, or 0 while that list is empty.
    /// </summary>
    private int _resolutionIndex;
    private bool _fullScreenState;
    private int _vSync;

    /// <summary>In full-screen mode the size of the monitor, which is the largest one.</summary>
    private static ResolutionInfo currentSize
    {
        get
        {
            var size = Screen.isFullScreen ? Screen.resolutions[^1] : new Resolution(Screen.width, Screen.height);
            return new(size.width, size.height);
        }
    }

    private static int currentVSync => Screen.verticalSync ? 1 : 0;

    protected override void OnConfigure()
    {
        // Sizes that the screen lists more than once are merged. The order makes the right button
        // lead to larger widths and, at equal width, to larger heights.
        _resolutions =
        [
            .. Screen.resolutions.Select(size => new ResolutionInfo(size.width, size.height)).Distinct()
                .OrderBy(size => size.width).ThenBy(size => size.height),
        ];
        // A freely sized window may not be in the list. IndexOf then returns -1, which becomes 0,
        // so the smallest size is selected.
        _resolutionIndex = Math.Max(0, _resolutions.IndexOf(currentSize));
        _fullScreenState = Screen.isFullScreen;
        _vSync = currentVSync;
        _closeButton.Tap = CloseHandler;
        _applyButton.Tap = _ => Apply();
        _leftButton.Tap = _rightButton.Tap = Step;
        _windowModeButton.Tap = _ => Change(() => _fullScreenState = !_fullScreenState);
        _vSyncButton.Tap = _ => Change(() => _vSync = _vSync == 0 ? 1 : 0);
        Draw();
    }

    /// <summary>
    /// Wraps around at both ends. With 5 sizes, left from 0 gives (5 + 0 - 1) % 5 = 4, and right
    /// from 4 gives (5 + 4 + 1) % 5 = 0. Adding the count keeps the left operand from going
    /// negative, and Math.Max prevents a division by zero when the list is empty.
    /// </summary>
    private void Step(QvButtonBase button) => Change(() =>
        _resolutionIndex = (_resolutions.Count + _resolutionIndex + button.Index) % Math.Max(1, _resolutions.Count));

    /// <summary>
    /// Redraws after each change, so that the labels and ticks always match the fields.
    /// </summary>
    private void Change(Action set)
    {
        set();
        Draw();
    }

    /// <summary>
    /// Falls back to the current size when the screen reports no resolutions, so indexing can't
    /// fail.
    /// </summary>
    private ResolutionInfo chosen => _resolutions.Count > 0 ? _resolutions[_resolutionIndex] : currentSize;

    private void Draw()
    {
        _resolutionText.text = $"{chosen.width}×{chosen.height}";
        // The box is labelled as window mode, so its tick is the opposite of the full-screen flag.
        _windowModeTick.opacity = _fullScreenState ? 0 : 1;
        _vSyncTick.opacity = _vSync != 0 ? 1 : 0;
    }

    private void Apply()
    {
        // Compares with the live screen rather than the values from OnConfigure, so a second tap
        // does nothing once the change has taken effect.
        if (chosen != currentSize || _fullScreenState != Screen.isFullScreen || _vSync != currentVSync)
            ChangeResolutionScreen.ChangeResolution(chosen.width, chosen.height, _fullScreenState, _vSync);
    }

    [Template("Popups/SettingsDisplayPopup")]
    private static SettingsDisplayPopup Template() => Kit.Popup<SettingsDisplayPopup>((it, at) =>
    {
        it._closeButton = Kit.Window(at, Localization.GetMessage("SettingsDisplayPopup.Title"), 600, 410);
        Kit.Inset(at, 0, 110, 300, 54);
        it._resolutionText = Kit.Label(at, "", 0, 110, TextLook.PaperBold, size: 28);
        it._leftButton = Kit.PictureButton(at, "page_left", -200, 110, 60);
        it._rightButton = Kit.PictureButton(at, "page_right", 200, 110, 60);
        // Step adds this index to the selection, which lets both arrows share one handler.
        it._leftButton.Index = -1;
        it._rightButton.Index = 1;
        (it._windowModeButton, it._windowModeTick) =
            Kit.CheckBox(at, Localization.GetMessage("SettingsDisplayPopup.Window"), -230, 32, 460);
        (it._vSyncButton, it._vSyncTick) =
            Kit.CheckBox(at, Localization.GetMessage("SettingsDisplayPopup.VSync"), -230, -30, 460);
        it._applyButton = Kit.Button(
            at, Localization.GetMessage("SettingsDisplayPopup.Apply"), 0, -124, 260, 62, ButtonLook.Main);
    });

    [Example("settings-display")]
    private static void Show()
    {
        ExampleGround.Show();
        Spawn(Prototype<SettingsDisplayPopup>());
    }
}
