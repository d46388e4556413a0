namespace Hexbanner;

/// <summary>A node that finds the visuals of its object tree by itself when it starts.</summary>
public class AutoOpacityController : QvOpacityController, INestedOpacityController
{
    private static readonly Queue<Transform> waiting = new();
    private static readonly List<IQvOpacityControllable> found = [];
    private static readonly List<IQvOpacityControllable> onObject = [];

    public bool onlyChildren;

    /// <summary>Searches in the first frame instead of at once, for trees that fill themselves when they start.</summary>
    public bool scanOnUpdate;

    private bool mustScan;

    public bool DoesControlSiblings() => !onlyChildren;

    /// <summary>Registers what has been added below since the last search.</summary>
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

    /// <summary>Late, so that what was added in this frame is found too.</summary>
    protected override void LateInFrame()
    {
        if (!mustScan)
            return;
        mustScan = false;
        Scan();
    }

    /// <summary>What another node on the object controls is left to it.</summary>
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
