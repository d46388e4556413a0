namespace Hexbanner;

/// <summary>A node that finds the visuals among its children automatically.</summary>
public class AutoOpacityController : QvOpacityController, INestedOpacityController
{
    private static readonly Queue<Transform> waiting = new();
    private static readonly List<IQvOpacityControllable> found = [];
    private static readonly List<IQvOpacityControllable> onObject = [];

    public bool onlyChildren;

    /// <summary>Searches in the first frame instead of immediately, for objects that create their children at start.</summary>
    public bool scanOnUpdate;

    private bool mustScan;

    public bool DoesControlSiblings() => !onlyChildren;

    /// <summary>Registers children that were added since the last search.</summary>
    public void Scan()
    {
        try
        {
            waiting.Enqueue(transform);
            while (waiting.TryDequeue(out var next))
                Look(next);
            foreach (var member in found)
                Register(member);
        }
        finally
        {
            waiting.Clear();
            found.Clear();
        }
    }

    protected override void OnStart()
    {
        mustScan = scanOnUpdate;
        if (!scanOnUpdate)
            Scan();
        base.OnStart();
    }

    /// <summary>Late in the frame, so that objects added in this frame are found too.</summary>
    protected override void LateInFrame()
    {
        if (!mustScan)
            return;
        mustScan = false;
        Scan();
    }

    /// <summary>Visuals below another node belong to that node.</summary>
    private void Look(Transform at)
    {
        var node = at.gameObject.GetComponent<QvOpacityController>();
        var takesSiblings = true;
        var takesChildren = true;
        if (node == this)
        {
            takesSiblings = !onlyChildren;
        }
        else if (node != null)
        {
            if (node.opacityController == null)
                found.Add(node);
            takesSiblings = node is INestedOpacityController nested && !nested.DoesControlSiblings();
            takesChildren = false;
        }
        if (takesSiblings)
            FindVisuals(at.gameObject, node);
        for (var i = 0; takesChildren && i < at.childCount; i++)
            waiting.Enqueue(at.GetChild(i));
    }

    private static void FindVisuals(GameObject shown, QvOpacityController? node)
    {
        onObject.Clear();
        shown.GetComponents(onObject);
        foreach (var member in onObject)
            if (!ReferenceEquals(member, node))
                found.Add(member);
        onObject.Clear();
    }
}
