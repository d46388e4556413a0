/*
 * Tests the lifetimes of the singleton base classes with one small nested class for each. Their
 * hooks write to the shared list told, and comparing it shows how often and in which order they
 * ran. ChangeScene separates the singletons that outlive a scene from those that start anew.
 * Comparisons with null ask whether an engine object was destroyed, not whether the reference is
 * empty.
 */
namespace Hexbanner.Tests;

public class SingletonTests : GameTest
{
    /// <summary>
    /// Static because the nested singletons have no reference to the running test. The constructor,
    /// which xUnit runs before each test, clears it.
    /// </summary>
    private static readonly List<string> told = [];

    public SingletonTests() => told.Clear();

    private sealed class Plain : GlobalSingleton<Plain>
    {
        /// <summary>
        /// The instance must already be registered while its own DoAwake runs; otherwise this
        /// records "another" or awakes a further one.
        /// </summary>
        protected override void DoAwake() => told.Add(current == this ? "awake" : "another");
    }

    private sealed class Helped : GlobalSingleton2<Helped, Helper>
    {
        protected override Helper AddHelper(GameObject helperObject) => helperObject.AddComponent<Helper>();
        /// <summary>
        /// Recording the path shows that the helper exists and has its place before DoAwake runs.
        /// </summary>
        protected override void DoAwake() => told.Add(_helper.gameObject.path);
        protected override void DoDestroy() => told.Add("destroyed");
    }

    private sealed class Helper : GlobalSingletonHelper2<Helped, Helper>;

    private sealed class Behaviour : GlobalSingletonBehaviour<Behaviour>
    {
        protected override void DoAwake() => told.Add("awake");
        protected override void DoDestroy() => told.Add("destroyed");
    }

    private sealed class Auto : AutoSingletonBehaviour<Auto>;

    private sealed class Placed : SingletonBehaviour<Placed>
    {
        protected override void DoAwake() => told.Add("awake");
    }

    private sealed class Constructed : Singleton<Constructed>
    {
        protected override void DoAwake() => told.Add("awake");
    }

    private static void ChangeScene()
    {
        // The builder of the new scene does nothing, so whatever is found after the change came
        // from before or was created on demand.
        Scenes.Replace("Empty", () => { });
        Scenes.Load("Empty");
        Run(1);
    }

    [Fact]
    public void AGlobalSingletonCanBeUsedDuringItsAwake()
    {
        Assert.Same(Plain.current, Plain.current);
        Assert.Equal(["awake"], told);
    }

    [Fact]
    public void AGlobalSingletonIsNotRecreatedAfterItsHelperWasDestroyed()
    {
        var manager = Helped.current;
        // The helper has to survive this change, or the search for it on the next line would find
        // nothing.
        ChangeScene();
        EngineObject.Destroy(EngineObject.FindObjectOfType<Helper>()!.gameObject);
        Run(2);
        Assert.True(manager.isDestroyed);
        // The destroyed manager is still returned. A replacement would have added a second path to
        // the list.
        Assert.Same(manager, Helped.current);
        Assert.Equal(["Singletons/Helped", "destroyed"], told);
    }

    [Fact]
    public void GlobalBehaviourSurvivesScenesAndRefusesASecond()
    {
        var first = Behaviour.current;
        ChangeScene();
        var second = new GameObject("Second");
        second.AddComponent<Behaviour>();
        Run(1);
        // The whole second object is destroyed, not just its component, and the list shows that
        // neither hook ran for it.
        Assert.True(second == null);
        Assert.Equal("Singletons/Behaviour", first.gameObject.path);
        EngineObject.Destroy(first.gameObject);
        Run(1);
        // Once destroyed, this singleton isn't created again on demand.
        Assert.True(Behaviour.current == null);
        Assert.Equal(["awake", "destroyed"], told);
    }

    [Fact]
    public void AutoBehaviourStartsAfreshInEachScene()
    {
        var first = Auto.current;
        Assert.Equal("AutoSingletons/Auto", first.gameObject.path);
        var shared = new GameObject("Shared");
        var second = shared.AddComponent<Auto>();
        Run(1);
        // Here the surplus component alone is removed, because the object that carries it may
        // serve others.
        Assert.True(second == null && shared != null);
        ChangeScene();
        Assert.True(first == null);
        // Unlike the global kind, this one is created again when the new scene asks for it.
        Assert.True(Auto.current != null);
    }

    [Fact]
    public void ASceneSingletonIsFoundAndNeverCreated()
    {
        Assert.True(Placed.current == null);
        var first = new GameObject("First").AddComponent<Placed>();
        var second = new GameObject("Second").AddComponent<Placed>();
        EngineObject.DestroyImmediate(first);
        // When the first instance is gone, current finds the other one in the scene. Both were
        // initialized, so the list holds two entries.
        Assert.Same(second, Placed.current);
        EngineObject.DestroyImmediate(second);
        Assert.True(Placed.current == null);
        Assert.Equal(["awake", "awake"], told);
    }

    [Fact]
    public void ASecondInstanceOfASingletonIsNotInitialized()
    {
        var first = Constructed.current;
        // Awake on a surplus instance neither calls DoAwake nor replaces the current one.
        new Constructed().Awake();
        Assert.Same(first, Constructed.current);
        Assert.Equal(["awake"], told);
    }

    /// <summary>
    /// A singleton that is first used while a template is built must be active, and not a part of the template.
    /// </summary>
    [Fact]
    public void ASingletonFirstUsedInATemplateIsActive()
    {
        Templates.Of(() =>
        {
            // Reading current is enough to create the singleton, here while the template is being
            // built.
            _ = Auto.current;
            _ = Behaviour.current;
            return new GameObject("Template");
        });
        Assert.True(Auto.current.isActiveAndEnabled && Behaviour.current.isActiveAndEnabled);
    }
}
