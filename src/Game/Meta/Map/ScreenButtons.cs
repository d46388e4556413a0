namespace Hexbanner;

/// <summary>
/// Creates an input layer for the HUD's buttons, which are drawn by another camera than the map. Touches that hit no button reach
/// the map.
/// </summary>
public sealed class ScreenButtons : Component
{
    private QvButtonBase[] buttons = [];
    private QvInputLayer? layer;

    protected override void WhenStarted()
    {
        var camera = QvGraphicsCore.FindCameraFor(gameObject);
        layer = QvInputManager.current.CreateLayer(transform.position.Z, camera, QvInputLayerMode.CancelAll, notify: true);
        layer.AreaCheckDelegate = point => Array.Exists(buttons, button => Covers(button, point));
        // The map handles the back key.
        layer.ReceiveCancel = false;
        buttons = [.. GetComponentsInChildren<QvButtonBase>(includeInactive: true)];
        foreach (var button in buttons)
            button.TouchLayer = layer;
    }

    /// <summary>A visible button also covers the map while it is disabled; hidden ones leave it free.</summary>
    private static bool Covers(QvButtonBase button, Vector2 point) =>
        button is { isActiveAndEnabled: true, isVisible: true, ShouldReceiveInput: true } && button.CheckPosition(point);

    protected override void WhenDestroyed()
    {
        if (layer is not null)
            QvInputManager.ReleaseLayer(layer);
    }
}
