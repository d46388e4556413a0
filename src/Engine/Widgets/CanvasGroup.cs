namespace Hexbanner.Engine;

/// <summary>Fades or disables the widgets of its object and its children together.</summary>
public sealed class CanvasGroup : Component
{
    public float alpha = 1;
    public bool interactable = true;

    /// <summary>Ignores groups above this one.</summary>
    public bool ignoreParentGroups;

    /// <summary>The combined effect of all groups above a widget.</summary>
    internal static (float alpha, bool interactable) Around(Component widget)
    {
        var (alpha, interactable) = (1f, true);
        for (var at = widget.transform; at is not null; at = at.parent)
        {
            if (at.gameObject.GetComponent<CanvasGroup>() is not { } group)
                continue;
            alpha *= group.alpha;
            interactable &= group.interactable;
            if (group.ignoreParentGroups)
                break;
        }
        return (alpha, interactable);
    }
}
