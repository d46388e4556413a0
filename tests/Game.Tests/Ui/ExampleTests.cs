namespace Hexbanner.Tests;

public class ExampleTests : GameTest
{
    /// <summary>These wait for the server or for a choice, or are closed by a tap anywhere.</summary>
    private static readonly string[] neverCancelled = ["loading", "invalid-credentials", "battle-end", "battle-end-lost"];

    public static TheoryData<string> Names
    {
        get
        {
            Examples.AddFrom(typeof(Startup).Assembly);
            return [.. Examples.all.Keys];
        }
    }

    [Theory]
    [MemberData(nameof(Names))]
    public void NoScreenHasFaults(string name)
    {
        var faults = LayoutCheck.FindFaults(name);
        Assert.True(faults.Count == 0, string.Join("\n", faults));
    }

    /// <summary>Every popup must have a way out.</summary>
    [Theory]
    [MemberData(nameof(Names))]
    public void TheBackKeyClosesTheTopmostPopup(string name)
    {
        Examples.all[name]();
        RunSeconds(3);
        var top = EngineObject.FindObjectsOfType<Popup>()
            .Where(popup => popup.isAppeared).MinBy(popup => popup.transform.position.Z);
        if (top is null || neverCancelled.Contains(name))
            return;
        // A chest first turns over the cards of each page, and the first press in the chat ends the writing.
        for (var presses = top is Shop2ChestResultPopup ? 20 : name == "clan-chat-write" ? 2 : 1; presses > 0 && top != null; presses--)
        {
            InputFeed.KeyDown(KeyCode.Escape);
            InputFeed.KeyUp(KeyCode.Escape);
            RunSeconds(1);
        }
        Assert.True(top == null);
    }
}
