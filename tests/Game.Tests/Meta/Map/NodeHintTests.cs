/*
 * Opens example maps and checks what the places on them tell the player. One test points at a node
 * and looks at the animation and the hint card that appear; the other asks NodeHints directly for
 * the text of an enemy. Both first wait until the map accepts input.
 */
namespace Hexbanner.Tests;

public class NodeHintTests : GameTest
{
    [Theory]
    [InlineData("1_3_s1", "chest2_open", true)]
    [InlineData("1_5_s1", "pond", false)]
    public void AFinishedPlaceShowsAndSaysThatItIsDone(string name, string icon, bool isDone)
    {
        Examples.all["map-vale"]();
        Assert.True(HeadlessHost.RunUntil(() => WorldMap.current is { mapControlsEnabled: true }));
        var map = WorldMap.current!;
        var node = (StoryNode)map.FindNode(name)!;
        // The pointer works in screen pixels, so the node's world position goes through the world
        // camera first. The hint is read after a second of running.
        var pixel = map.view.worldCamera.WorldToScreen(node.transform.position);
        InputFeed.PointAt(new Vector2(pixel.X, pixel.Y));
        RunSeconds(1);
        Assert.True(node.building!.spriteBundle!.FindAnimation(icon, out var shown));
        Assert.Same(shown, node.building.currentAnimation);
        Assert.Equal(isDone, EngineObject.FindObjectOfType<NodeHints>()!.card.hint!.Value.title == Localization.GetMessage("WorldMap.Place.Done.Title"));
    }

    /// <summary>The hero can walk past the enemies behind a fork, but the road only goes on after one of their battles.</summary>
    [Theory]
    [InlineData("map-vale", "2_4_a", "Battle")]
    [InlineData("map-vale", "2_2_1", "Side")]
    [InlineData("map-rimefell", "2_4_a", "Side")]
    public void AnEnemySaysWhetherHeBarsTheRoad(string example, string name, string text)
    {
        Examples.all[example]();
        Assert.True(HeadlessHost.RunUntil(() => WorldMap.current is { mapControlsEnabled: true }));
        var enemy = WorldMap.current!.FindNode(name)!.events["Battle"];
        Assert.Equal(Localization.GetMessage("WorldMap.Place." + text), NodeHints.Explain(enemy)!.Value.text);
    }
}
