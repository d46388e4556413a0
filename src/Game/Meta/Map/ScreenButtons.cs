namespace Hexbanner;

/// <summary>
/// Lets the buttons of a screen be tapped while another camera shows the scene behind them. Between them touches go
/// through to the scene.
/// </summary>
public sealed class ScreenButtons : Component
{
    private QvButtonBase[] buttons = [];
    private QvInputLayer? layer;

    protected override void WhenStarted()
    {
        var camera = QvGraphicsCore.FindCameraFor(gameObject);
        layer = QvInputManager.current.CreateLayer(transform.position.Z, camera, QvInputLayerMode.CancelAll, notify: true);
        layer.AreaCheckDelegate = point => Array.Exists(buttons, button => button.isActiveAndEnabled && button.CheckPosition(point));
        // The back key belongs to the scene.
        layer.ReceiveCancel = false;
        buttons = [.. GetComponentsInChildren<QvButtonBase>(includeInactive: true)];
        foreach (var button in buttons)
            button.TouchLayer = layer;
    }

    protected override void WhenDestroyed()
    {
        if (layer is not null)
            QvInputManager.ReleaseLayer(layer);
    }
}
