/*
 * Checks the order of component callbacks, the destruction of objects, the handling of exceptions
 * and the inheritance of transforms. Recorder components append to one static list, which the
 * constructor clears before each test because it outlives the test instance. The tests build
 * objects, step frames with Run and compare the list. Where an error is expected, they inspect it
 * and then empty the inherited error list, since the base class fails a test that leaves any in
 * it.
 */
namespace Hexbanner.Engine.Tests.Objects;

public class LifeCycleTests : EngineTest
{
    private static readonly List<string> steps = [];

    private sealed class LifecycleRecorder : Component
    {
        /// <summary>
        /// Prefix that tells recorders apart. It is set in the callback of AddComponent, so that it
        /// is there before the first frame.
        /// </summary>
        public string mark = "";

        protected internal override void WhenCreated() => steps.Add(mark + "created");
        protected internal override void WhenEnabled() => steps.Add(mark + "enabled");
        protected internal override void WhenStarted() => steps.Add(mark + "started");
        protected internal override void EachFrame() => steps.Add(mark + "frame");
        protected internal override void LateInFrame() => steps.Add(mark + "late");
        protected internal override void WhenDisabled() => steps.Add(mark + "disabled");
        protected internal override void WhenDestroyed() => steps.Add(mark + "destroyed");
    }

    private sealed class ThrowingComponent : Component
    {
        protected internal override void EachFrame() => throw new InvalidOperationException("no");
    }

    public LifeCycleTests() => steps.Clear();

    [Fact]
    public void LifecycleCallbacksRunInOrderAndOnlyForActiveObjects()
    {
        var parent = new GameObject("parent");
        parent.SetActive(false);
        var child = new GameObject("child", parent.transform);
        var witness = child.AddComponent<LifecycleRecorder>();
        // The parent is inactive, so the child's component doesn't even get WhenCreated, which
        // comes together with WhenEnabled on activation.
        Run(1);
        Assert.Empty(steps);

        parent.SetActive(true);
        Assert.Equal(["created", "enabled"], steps);
        Run(1);
        witness.enabled = false;
        Run(1);
        EngineObject.Destroy(parent);
        // Destroy takes effect during the next frame; until then the component doesn't compare
        // equal to null.
        Assert.True(witness != null);
        Run(1);

        // "disabled" appears once, from switching the component off. Destroying it afterwards must
        // not report it again.
        Assert.Equal(["created", "enabled", "started", "frame", "late", "disabled", "destroyed"], steps);
        Assert.True(witness == null);
        Assert.True(child == null);
    }

    /// <summary>
    /// Destroys another pair's object and its own from within WhenDestroyed, so the destruction
    /// re-enters itself.
    /// </summary>
    private sealed class Pair : Component
    {
        public GameObject? other;

        protected internal override void WhenDestroyed()
        {
            EngineObject.DestroyImmediate(other);
            EngineObject.DestroyImmediate(gameObject);
            steps.Add("gone");
        }
    }

    [Fact]
    public void ADestroyedComponentCanDestroyOthersAndItsOwnObject()
    {
        var parent = new GameObject("parent");
        var pairs = Enumerable.Range(0, 4).Select(_ => new GameObject("pair", parent.transform).AddComponent<Pair>()).ToList();
        // With four pairs, 0 and 2 point at each other, as do 1 and 3. Destroying 0 destroys 2,
        // whose callback asks for 0 again while that is still in progress; each callback must
        // still run exactly once.
        for (var i = 0; i < pairs.Count; i++)
            pairs[i].other = pairs[(i + 2) % pairs.Count].gameObject;
        EngineObject.Destroy(parent);
        Run(1);
        Assert.Equal(["gone", "gone", "gone", "gone"], steps);
        Assert.Empty(World.rootObjects);
    }

    [Fact]
    public void AnExceptionInASceneDoesNotEndTheGame()
    {
        Scenes.Replace("faulty", () => throw new InvalidOperationException("no scene"));
        var load = Scenes.Load("faulty");
        Run(1);
        // A load that failed must also count as done, or code waiting for it would wait forever.
        Assert.True(load.isDone);
        Assert.Contains("no scene", Assert.Single(errors));
        errors.Clear();
    }

    [Fact]
    public void ManyObjectsCanBeDestroyedInOneFrame()
    {
        for (var i = 0; i < 40; i++)
        {
            var number = i;
            new GameObject("leaves").AddComponent<LifecycleRecorder>();
            // Leaving and staying objects alternate, so a loop that skips a neighbour when an
            // entry is removed would lose one of the numbers.
            new GameObject("stays").AddComponent<LifecycleRecorder>(made => made.mark = $"{number} ");
        }
        Run(1);
        foreach (var leaves in World.rootObjects.Where(root => root.name == "leaves").ToArray())
            leaves.SetActive(false);
        Run(1);
        // Drops the records of creation and deactivation, so that the next frame alone is judged.
        // A leaving object that still ran would add a "frame" without number and break the
        // comparison.
        steps.Clear();
        Run(1);
        Assert.Equal(Enumerable.Range(0, 40).Select(i => $"{i} frame"), steps.Where(step => step.EndsWith("frame")));
    }

    [Fact]
    public void AnExceptionInOneComponentDoesNotStopTheOthers()
    {
        new GameObject("bad").AddComponent<ThrowingComponent>();
        new GameObject("good").AddComponent<LifecycleRecorder>();
        Run(2);

        Assert.Equal(2, steps.Count(step => step == "frame"));
        // Two frames ran but there is a single error: the faulty component doesn't log its
        // exception again in the second frame. The message names its object.
        Assert.Contains("\"bad\"", Assert.Single(errors));
        errors.Clear();
    }

    [Fact]
    public void ChildrenFollowThePositionRotationAndMirroringOfTheirParents()
    {
        var parent = new GameObject("parent").transform;
        var child = new GameObject("child", parent).transform;
        child.localPosition = new Vector3(10, 0, -1);
        parent.localPosition = new Vector3(100, 50, 5);
        parent.localAngle = 90;
        parent.localScale = new Vector3(-2, 2, 1);

        // The child's (10, 0, -1) is scaled to (-20, 0, -1), turned by 90 degrees to (0, -20, -1)
        // and moved by (100, 50, 5), which gives (100, 30, 4).
        Assert.Equal(100, child.position.X, 3);
        Assert.Equal(30, child.position.Y, 3);
        Assert.Equal(4, child.position.Z, 3);

        var place = child.position;
        child.SetParent(null);
        Assert.Equal(place, child.position);
        // Leaving the parent keeps the place in the world, and the mirroring has to pass into the
        // child's own scale.
        Assert.Equal(-2, child.localScale.X);
    }
}
