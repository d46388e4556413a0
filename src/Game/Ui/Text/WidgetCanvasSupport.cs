/*
 * Applies an opacity to canvases through one CanvasGroup each. OnStart picks the canvases and has
 * Prepare assign a camera and a group; SetOpacity then writes to these groups and turns off
 * interaction at 0.
 */
namespace Hexbanner;

/// <summary>Includes canvases in the opacity tree; invisible ones can't be used.</summary>
public class WidgetCanvasSupport : ControllableVisualObject
{
    /// <summary>Defaults to the canvas of its own object.</summary>
    public Canvas[] _canvases = [];

    private CanvasGroup[] _canvasGroups = [];

    protected override void OnStart()
    {
        WidgetEventSystem.Initialize();
        if (_canvases.Length == 0)
            _canvases = [GetComponent<Canvas>()!];
        _canvasGroups = [.. _canvases.Select(Prepare)];
    }

    protected override void SetOpacity(float value)
    {
        foreach (var group in _canvasGroups)
        {
            group.alpha = value;
            group.interactable = value > 0;
        }
    }

    private static CanvasGroup Prepare(Canvas canvas)
    {
        canvas.worldCamera = QvGraphicsCore.FindCameraFor(canvas.gameObject);
        var group = canvas.GetComponent<CanvasGroup>() ?? canvas.gameObject.AddComponent<CanvasGroup>();
        // Otherwise the alpha of an outer group would be multiplied in: at 0.5 each, a nested
        // canvas would show at 0.25.
        group.ignoreParentGroups = true;
        return group;
    }
}
