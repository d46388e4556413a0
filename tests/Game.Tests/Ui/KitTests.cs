/*
 * Drives the kit's example popup and some separate widgets with simulated touches and keys. The
 * constructor opens the popup, which stays open behind the widgets that a test adds. Taps are
 * given in layout units and turned into pixels, and sprites are found by the picture they started
 * with.
 */
namespace Hexbanner.Tests;

/// <summary>Uses the kit's example as a player would; positions are pixels of a window of 1280 x 720.</summary>
public class KitTests : GameTest
{
    private readonly GameObject popup;

    public KitTests()
    {
        TestSprites.Camera();
        popup = EngineObject.Instantiate(Templates.Load("Examples/Kit")!);
        Run(2);
    }

    /// <summary>
    /// Coordinates are counted from the centre of the screen, with 768 units to its height. In a
    /// window 720 high a unit is 0.9375 pixels, so (-300, 70) lands at (358.75, 425.625).
    /// </summary>
    private static void Tap(float x, float y)
    {
        var unit = Screen.height / 768f;
        var pixel = new Vector2(Screen.width / 2f + x * unit, Screen.height / 2f + y * unit);
        InputFeed.TouchDown(0, pixel);
        InputFeed.TouchUp(0, pixel);
        Run(3);
    }

    /// <summary>
    /// The starting picture still identifies a sprite after its animation has changed; number picks
    /// among sprites that began with the same one.
    /// </summary>
    private QvSprite Find(string picture, int number = 0) =>
        popup.GetComponentsInChildren<QvSprite>().Where(sprite => sprite.startSprite == picture).ElementAt(number);

    [Fact]
    public void WidgetsHandleTapsAndTheBackKey()
    {
        var tick = Find("check_on");
        Assert.Equal(1, tick.opacity);
        Tap(-300, 70);
        Assert.Equal(0, tick.opacity);
        var step = Find("step_off", 6);
        var unlit = step.currentAnimation;
        Tap(282, 210);
        Assert.NotEqual(unlit, step.currentAnimation);
        InputFeed.KeyDown(KeyCode.Escape);
        InputFeed.KeyUp(KeyCode.Escape);
        Run(3);
        Assert.True(popup == null);
    }

    [Fact]
    public void AWindowFadesAsAWholeAndDoesNotAllocateAtRest()
    {
        popup.GetComponent<QvOpacityController>()!.opacity = 0.5f;
        Run(1);
        Assert.All(popup.GetComponentsInChildren<TextMesh>(), text => Assert.Equal(0.5f, text.color.a));
        // The change of opacity needs time to settle, as one-off work would otherwise count as
        // allocation at rest.
        Run(30);
        var before = GC.GetAllocatedBytesForCurrentThread();
        Run(10);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    [Fact]
    public void AProgressBarKeepsItsRoundEnd()
    {
        var bar = Kit.Bar(new GameObject("bars").transform, "green", 0, 0, 400, 1);
        Run(1);
        var mesh = bar.GetComponent<MeshRenderer>()!.mesh!;
        var (end, place) = (mesh.vertices[1], mesh.uv[1]);
        // Only the cut end may move: vertex 1 and its place in the picture stay as they were. Half
        // of a bar 400 wide around 0 reaches from -200 to 0.
        Kit.SetShare(bar, 0.5f);
        Assert.Equal((end, place), (mesh.vertices[1], mesh.uv[1]));
        Assert.Equal((-200f, 0f), (mesh.bounds.min.X, mesh.bounds.max.X));
        Assert.Equal(mesh.uv[2], mesh.uv[3]);
    }

    [Fact]
    public void ScrollingAListReleasesItsButtons()
    {
        var list = Kit.Scroll(new GameObject("list").transform, 0, 0, 200, 200, 500);
        // A smaller Z is nearer to the camera, so the list and not the example popup gets the
        // touches.
        list.transform.parent!.localPosition = new Vector3(0, 0, -10);
        var taps = 0;
        Kit.TapArea(list.content, 0, -50, 200, 100).Tap = _ => taps++;
        Run(1);
        Tap(0, 50);
        Assert.Equal(1, taps);
        var (from, unit) = (new Vector2(Screen.width, Screen.height) / 2, new Vector2(0, Screen.height / 768f));
        InputFeed.TouchDown(0, from);
        // The finger moves 80 units in small steps, which makes it a drag: the list follows, and
        // the button pressed at the start must not fire.
        for (var i = 1; i <= 8; i++)
        {
            InputFeed.TouchMove(0, from + unit * 10 * i);
            Run(1);
        }
        InputFeed.TouchUp(0, from + unit * 80);
        Run(2);
        Assert.Equal(1, taps);
        Assert.InRange(list.offset, 60, 120);
        // The list may glide on after the release, but 500 of content in a view of 200 can't go
        // beyond 300. It must be at rest before its offset is taken for the next check.
        RunSeconds(10);
        Assert.InRange(list.offset, 60, 300);

        // The next click moves the mouse a little, too little for another drag.
        var offset = list.offset;
        InputFeed.TouchDown(0, from);
        Run(1);
        InputFeed.TouchMove(0, from + unit * 5);
        Run(1);
        InputFeed.TouchUp(0, from + unit * 5);
        RunSeconds(1);
        Assert.Equal(offset, list.offset);
    }

    /// <summary>
    /// Three entries at two per page make two pages. Take is called again after the tap to get the
    /// entries of the new page.
    /// </summary>
    [Fact]
    public void APagerOffersOnlyPagesThatExist()
    {
        var pager = Kit.Pager(new GameObject("pager").transform, perPage: 2);
        Assert.Equal([1, 2], pager.Take([1, 2, 3]));
        Assert.Equal((false, true), (pager.previous.IsEnabled, pager.next.IsEnabled));
        pager.next.DoTap();
        Assert.Equal([3], pager.Take([1, 2, 3]));
        Assert.Equal((true, false), (pager.previous.IsEnabled, pager.next.IsEnabled));
    }
}
