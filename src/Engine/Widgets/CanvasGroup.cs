namespace Hexbanner.Engine;

/// <summary>Fades the widgets on its object and below it together, or keeps them from being used.</summary>
public sealed class CanvasGroup : Component
{
    public float alpha = 1;
    public bool interactable = true;

    /// <summary>Groups above this one don't count.</summary>
    public bool ignoreParentGroups;

    /// <summary>What all groups above a widget leave of it.</summary>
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
