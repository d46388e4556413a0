namespace Hexbanner;

/// <summary>For developers: Shift+F cycles through an overlay, the overlay rotated by 180 degrees, and none.</summary>
public class IPhoneXOverlay : Component
{
    private static int s_counter = 2;

    public GameObject ui;

    protected override void WhenStarted() => s_counter = 0;

    protected override void EachFrame()
    {
        if (!Input.IsReleased(KeyCode.F) || !(Input.IsHeld(KeyCode.LeftShift) || Input.IsHeld(KeyCode.RightShift)))
            return;
        s_counter = (s_counter + 1) % 3;
        ui.SetActive(s_counter != 2);
        ui.transform.localScale = s_counter == 1 ? new Vector3(-1, -1, 1) : Vector3.One;
    }
}
