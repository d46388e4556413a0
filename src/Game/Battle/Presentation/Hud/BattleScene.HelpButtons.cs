namespace Hexbanner;

public sealed partial class BattleScene
{
    /// <summary>
    /// The scale at which help buttons on the field have the same size as those of the HUD, whatever the camera's zoom.
    /// </summary>
    public float GetHelpScale() =>
        worldCamera != null && uiCamera != null ? worldCamera.orthographicSize / uiCamera.orthographicSize : 1;
}
