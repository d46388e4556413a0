/*
 * Checks how opacity travels from controllers to the things they control, and how nodes,
 * animators, backgrounds and black screens react to it. A Probe stands at the end of a branch and
 * records the last value it was told. Make creates each component on an object of its own, and Run
 * lets the tree start before the values are compared.
 */
namespace Hexbanner.Tests;

public class OpacityTreeTests : GameTest
{
    private sealed class Probe : Component, IQvOpacityControllable
    {
        /// <summary>
        /// No opacity is negative, so -1 means that no controller has reached this probe.
        /// </summary>
        public float seen = -1;

        public void ControllerOpacityChanged(float value) => seen = value;
    }

    private static T Make<T>(Transform? parent = null, Action<T>? set = null) where T : Component, new() =>
        new GameObject(typeof(T).Name, parent).AddComponent<T>(set ?? (_ => { }));

    [Fact]
    public void OpacitiesAreMultipliedDownTheTree()
    {
        var parent = Make<QvOpacityController>(null, it => it.startOpacity = 0.5f);
        var probe = Make<Probe>();
        var node = Make<QvOpacityController>(
            null, it =>
            {
                it.startOpacity = 0.5f;
                it.opacityController = parent;
                // The null entry must be skipped without harm to the others.
                it.controllables = [probe, null];
            });
        Run(1);
        Assert.Equal(0.25f, probe.seen);
        parent.opacity = 2;
        // The 2 is clamped to 1, and the probe hears of 1 × 0.5 without another frame.
        Assert.Equal((1f, 0.5f), (parent.opacity, probe.seen));
        EngineObject.DestroyImmediate(node.gameObject);
        // A destroyed node gives its visuals back at full opacity; otherwise they would stay faded
        // with nothing to change them.
        Assert.Equal(1, probe.seen);
    }

    [Fact]
    public void AnAutomaticNodeFindsUncontrolledVisuals()
    {
        var root = Make<AutoOpacityController>(null, it => it.onlyChildren = true);
        var sibling = root.gameObject.AddComponent<Probe>();
        var hidden = Make<Probe>(root.transform);
        hidden.gameObject.SetActive(false);
        var nested = Make<NestedOpacityController>(root.transform, it => it.onlyChildren = true);
        var besideNested = nested.gameObject.AddComponent<Probe>();
        var plain = Make<QvOpacityController>(root.transform);
        var belowPlain = Make<Probe>(plain.transform);
        Run(1);
        root.opacity = 0.5f;
        // With onlyChildren the search leaves out the root's own object. It does find inactive
        // children and passes through a nested node, but stops at a plain controller, whose
        // children are its own affair.
        Assert.Equal(-1, sibling.seen);
        Assert.Equal(0.5f, hidden.seen);
        Assert.Equal(0.5f, besideNested.seen);
        Assert.Equal(-1, belowPlain.seen);
    }

    [Fact]
    public void TimelineAndCodeCanBothSetANodesOpacity()
    {
        var node = Make<QvOpacityController>();
        var animator = Make<QvOpacityAnimator>(null, it => it.opacityController = node);
        Run(1);
        animator.opacity = 0.25f;
        Run(1);
        Assert.Equal(0.25f, node.opacity);
        // The last change wins: the node's new value is copied to the animator, which would
        // otherwise put 0.25 back.
        node.opacity = 0.75f;
        Run(2);
        Assert.Equal((0.75f, 0.75f), (node.opacity, animator.opacity));
    }

    [Fact]
    public void ABackgroundKeepsItsOpacityWhenReenabled()
    {
        var background = Make<QvBackground>(
            null, it =>
            {
                it.material = new Material(Shader.flat);
                it.size = new Vector2(200, 100);
                it.startOpacity = 0.5f;
            });
        background.pivot = QvBackgroundPivot.TopLeft;
        Run(1);
        background.gameObject.SetActive(false);
        background.gameObject.SetActive(true);
        var mesh = background.GetComponent<MeshRenderer>()!.mesh!;
        // Half of 255 is 127.5, rounded up to 128. With the pivot at the top left, the mesh
        // reaches 200 to the right and 100 down from its origin.
        Assert.Equal(128, mesh.colors[0].a);
        Assert.Equal((new Vector3(0, -100, 0), new Vector3(200, 0, 0)), (mesh.bounds.min, mesh.bounds.max));
    }

    [Fact]
    public void ABlackScreenFadesInAndOut()
    {
        var screen = QvBlackScreen.Create(false);
        Run(1);
        Assert.InRange(screen._background.opacity, 0, 0.1f);
        RunSeconds(0.4f);
        Assert.Equal(1, screen._background.opacity);
        var hiding = screen.Hide();
        RunSeconds(0.5f);
        Assert.True(hiding.isDone);
        // The screen destroys itself once it has faded out, so callers must not keep using it.
        Assert.True(screen == null);
    }
}
