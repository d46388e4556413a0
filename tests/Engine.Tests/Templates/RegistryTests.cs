/*
 * Checks the rules for registering templates and scenes under a key. Registering the same factory
 * again is harmless, while a different one for the same key throws and leaves the first in place.
 * A scene can be replaced, but just until World.Reset.
 */
namespace Hexbanner.Engine.Tests;

public class RegistryTests : EngineTest
{
    private static GameObject One() => new("one");
    private static GameObject Another() => new("another");

    [Fact]
    public void ADuplicateKeyIsRejectedWithItsName()
    {
        Engine.Templates.Add("Registry/Twice", One);
        // Two delegates made from the same static method are equal, so this repetition is
        // accepted.
        Engine.Templates.Add("Registry/Twice", One);
        var error = Assert.Throws<InvalidOperationException>(() => Engine.Templates.Add("Registry/Twice", Another));
        Assert.Contains("\"Registry/Twice\" is registered twice", error.Message, StringComparison.Ordinal);
        Assert.Equal("one", Engine.Templates.Load("Registry/Twice")!.name);
    }

    [Fact]
    public void AReplacedSceneIsRestoredWithTheNextWorld()
    {
        var loaded = new List<string>();
        Engine.Scenes.Add("replaceable", Usual);
        foreach (var isReplaced in new[] { true, false })
        {
            if (isReplaced)
                Engine.Scenes.Replace("replaceable", () => loaded.Add("replaced"));
            Engine.Scenes.Load("replaceable");
            Run(1);
            // The replacement makes no camera, so the first round adds "replaced" and "empty".
            // After the reset the usual scene is back and its camera is found.
            loaded.Add(EngineObject.FindObjectOfType<Camera>() == null ? "empty" : "usual");
            World.Reset();
        }
        Assert.Equal(["replaced", "empty", "usual"], loaded);

        static void Usual() => new GameObject("camera").AddComponent<Camera>();
    }
}
