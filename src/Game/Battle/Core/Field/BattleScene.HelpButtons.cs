namespace Hexbanner;

public sealed partial class BattleScene
{
    /// <summary>What keeps the help marks on the field as large as those of the HUD, however near the field is.</summary>
    public float GetHelpScale() =>
        worldCamera != null && uiCamera != null ? worldCamera.orthographicSize / uiCamera.orthographicSize : 1;
}
