namespace Hexbanner;

/// <summary>Lets canvases fade with the opacity tree; what can't be seen can't be used.</summary>
public class WidgetCanvasSupport : Component, IQvOpacityControllable
{
    public QvOpacityController? opacityController;

    /// <summary>That of its own object when there are none.</summary>
    public Canvas[] _canvases = [];

    private float _opacity = 1;
    private float _parentOpacity = 1;
    private float _effectiveOpacity = 1;
    private CanvasGroup[]? _canvasGroups;

    public float opacity
    {
        get => _opacity;
        set
        {
            value = Math.Clamp(value, 0, 1);
            if (value == _opacity)
                return;
            _opacity = value;
            Recalculate();
        }
    }

    public virtual void ControllerOpacityChanged(float value)
    {
        _parentOpacity = value;
        Recalculate();
    }

    protected override void WhenStarted()
    {
        WidgetEventSystem.Initialize();
        if (_canvases.Length == 0)
            _canvases = [GetComponent<Canvas>()!];
        _canvasGroups = [.. _canvases.Select(Prepare)];
        if (opacityController != null)
            opacityController.Register(this);
        Recalculate();
    }

    protected override void WhenDestroyed()
    {
        if (opacityController != null)
            opacityController.Unregister(this);
    }

    private static CanvasGroup Prepare(Canvas canvas)
    {
        canvas.worldCamera = QvGraphicsCore.FindCameraFor(canvas.gameObject);
        var group = canvas.GetComponent<CanvasGroup>() ?? canvas.gameObject.AddComponent<CanvasGroup>();
        group.ignoreParentGroups = true;
        return group;
    }

    private void Recalculate()
    {
        _effectiveOpacity = QvUtilities.Mul01(_parentOpacity, _opacity);
        foreach (var group in _canvasGroups ?? [])
            (group.alpha, group.interactable) = (_effectiveOpacity, _effectiveOpacity > 0);
    }
}
