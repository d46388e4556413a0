/*
 * Checks that a template registered with Templates.Add and read back with Templates.Load acts as a
 * prototype: EngineObject.Instantiate makes working copies of it, while the prototype itself
 * doesn't come alive. Both tests register BuildPopup, whose popup refers to a child and to a
 * second template, so they cover references inside the copied tree and one that leads out of it.
 */
namespace Hexbanner.Engine.Tests.Templates;

using Templates = Hexbanner.Engine.Templates;

public class TemplateTests : EngineTest
{
    private sealed class Popup : Component
    {
        public Button? close;
        public Button? slotPrototype;
        public int created;

        /// <summary>
        /// Counts its calls, so 0 on the prototype and 1 on a copy show that only the copy was
        /// created.
        /// </summary>
        protected internal override void WhenCreated() => created++;
    }

    private sealed class Button : Component
    {
        public string text = "";
    }

    private static Popup BuildPopup()
    {
        var root = new GameObject("popup");
        var popup = root.AddComponent<Popup>();
        popup.close = new GameObject("close", root.transform).AddComponent<Button>();
        popup.slotPrototype = Templates.Of(() => new GameObject("slot").AddComponent<Button>());
        return popup;
    }

    [Fact]
    public void AnInstanceIsIndependentAndRefersToItsOwnParts()
    {
        Templates.Add("popup", BuildPopup);
        var prototype = Templates.Load<Popup>("popup")!;
        Assert.Equal(0, prototype.created);

        var first = EngineObject.Instantiate(prototype);
        // Changed before the second copy is made: a button shared between the two would show this
        // text there.
        first.close!.text = "changed";
        var second = EngineObject.Instantiate(prototype);

        Assert.Equal(1, first.created);
        Assert.Same(second.gameObject, second.close!.transform.parent!.gameObject);
        Assert.Equal("", second.close.text);
        Assert.Empty(errors);
    }

    [Fact]
    public void PartsOfATemplateCanBeInstantiatedToo()
    {
        Templates.Add("popup", BuildPopup);
        var popup = EngineObject.Instantiate(Templates.Load<Popup>("popup")!);

        var slot = EngineObject.Instantiate(popup.slotPrototype!, popup.transform);
        var close = EngineObject.Instantiate(popup.close!);

        Assert.True(slot.isActiveAndEnabled);
        Assert.False(popup.slotPrototype!.isActiveAndEnabled);
        Assert.Equal("close", close.name);
        Assert.NotSame(popup.close, close);
        Assert.Null(close.transform.parent);
    }
}
