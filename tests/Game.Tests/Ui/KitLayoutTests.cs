/*
 * Checks the layout of the kit's rows, grids, windows and lists, the contrast of its text looks,
 * and helpers that tie work to a component. Layout tests hang their cells below the shared screen
 * transform, advance the game once so that the layout runs, and then read local positions or
 * sizes. The tests of requests and events use a Rotation component merely as an owner that can be
 * destroyed.
 */
using System.Collections;

namespace Hexbanner.Tests;

public class KitLayoutTests : GameTest
{
    private readonly Transform at;

    /// <summary>Created in the constructor, because the world must exist first.</summary>
    public KitLayoutTests() => at = new GameObject("screen").transform;

    private static float[] Places(Transform group) =>
        [.. Enumerable.Range(0, group.childCount).Select(i => group.GetChild(i).localPosition.X)];

    [Fact]
    public void ARowIsCentredAndClosesGapsOfHiddenChildren()
    {
        var row = Kit.Row(at, gap: 10);
        Kit.Cell(row, 100, 40);
        var hidden = Kit.Node(Kit.Cell(row, 60, 40));
        Kit.Cell(row, 100, 40);
        Run(1);
        // The row is 100 + 10 + 60 + 10 + 100 = 280 wide and starts at -140, which puts the
        // centres at -90, 0 and 90. Without the middle cell it is 210 wide, with centres at -55
        // and 55.
        Assert.Equal([-90, 0, 90], Places(row));
        hidden.opacity = 0;
        Run(1);
        // The place of the hidden child, at index 1, has no meaning and is left out.
        Assert.Equal((-55, 55), (Places(row)[0], Places(row)[2]));
    }

    [Fact]
    public void AnIncompleteGridLineIsCentred()
    {
        var grid = Kit.Grid(at, columns: 2, gap: 0);
        for (var i = 0; i < 3; i++)
            Kit.Cell(grid, 50, 20);
        Run(1);
        // The third cell is alone on its line, so it stands at 0 and not below the first column at
        // -25.
        Assert.Equal([-25, 25, 0], Places(grid));
    }

    [Fact]
    public void AWindowGrowsWithItsContent()
    {
        var window = Kit.Window(at, "", WindowStyle.Paper, width: 400);
        Kit.Cell(window.content, 100, 100);
        Run(1);
        var before = window.size.Y;
        Kit.Cell(window.content, 100, 200);
        Run(1);
        Assert.True(window.size.Y >= before + 200);
    }

    [Fact]
    public void AListHasAScrollIndicatorAndScrollsToAnEntry()
    {
        new GameObject("camera").AddComponent<Camera>();
        var list = Kit.List(at, 200, 200);
        list.Fill(Enumerable.Range(0, 20), (entry, _) => Kit.Cell(entry, 100, 40));
        Run(1);
        var top = list.mark.transform.localPosition.Y;
        list.ScrollTo(19);
        Run(1);
        var last = list.rows.transform.GetChild(19).position.Y;
        // The view is 200 high around 0, so an entry within 100 of the centre is in sight.
        Assert.InRange(last, -100, 100);
        Assert.True(list.mark.transform.localPosition.Y < top);
        list.Fill([1], (entry, _) => Kit.Cell(entry, 100, 40));
        Run(1);
        // One entry of 40 fits into the view, so there is nothing to scroll and the indicator
        // disappears.
        Assert.Equal(0, list.mark.opacity);
    }

    /// <summary>Each text look with the darkest background on which it is used.</summary>
    public static TheoryData<string, string, string> Texts => new()
    {
        { "paper", TextLook.Paper.color, "#DFC08C" },
        { "note on paper", TextLook.PaperNote.color, "#DFC08C" },
        { "note on a field", TextLook.PaperNote.color, "#CEAC7B" },
        { "error on paper", TextLook.PaperError.color, "#DFC08C" },
        { "gain on paper", "#" + CommonUI.current.positiveColor.ToHex(), "#DFC08C" },
        { "loss on paper", "#" + CommonUI.current.negativeColor.ToHex(), "#DFC08C" },
        { "note in the forge", TextLook.PaperNote.color, "#DFAF78" },
        { "night", TextLook.Night.color, "#4B3F78" },
        { "title at night", TextLook.NightTitle.color, "#4B3F78" },
    };

    [Theory]
    [MemberData(nameof(Texts))]
    public void EveryTextStyleContrastsWithItsBackground(string name, string ink, string ground)
    {
        const double Enough = 4.5;
        var (first, second) = (Luminance(Color.Hex(ink)), Luminance(Color.Hex(ground)));
        // The brighter colour is always divided by the darker one, so the order of ink and ground
        // doesn't matter. Black on white gives 1.05 / 0.05 = 21.
        var contrast = (Math.Max(first, second) + 0.05) / (Math.Min(first, second) + 0.05);
        Assert.True(contrast >= Enough, $"{name}: {contrast:0.0} to 1");
    }

    /// <summary>
    /// Colour parts are stored with a gamma curve and must be made linear before they are weighted;
    /// the weights add up to 1, so white gives 1.
    /// </summary>
    private static double Luminance(Color color)
    {
        return 0.2126 * Linear(color.r) + 0.7152 * Linear(color.g) + 0.0722 * Linear(color.b);

        static double Linear(double part) => part <= 0.04045 ? part / 12.92 : Math.Pow((part + 0.055) / 1.055, 2.4);
    }

    /// <summary>
    /// The body of Send runs only when its iterator is advanced, so a refused request leaves the
    /// counter alone. Of four attempts the second meets a running request and the fourth a
    /// destroyed owner, which leaves two sent.
    /// </summary>
    [Fact]
    public void ASecondRequestIsIgnoredWhileTheFirstIsRunning()
    {
        var owner = at.gameObject.AddComponent<Rotation>();
        var sent = 0;
        Assert.True(owner.StartRequest(Send()));
        Assert.False(owner.StartRequest(Send()));
        Run(3);
        Assert.True(owner.StartRequest(Send()));
        Run(3);
        EngineObject.DestroyImmediate(owner);
        Assert.False(owner.StartRequest(Send()));
        Assert.Equal(2, sent);

        IEnumerator Send()
        {
            sent++;
            yield return null;
        }
    }

    [Fact]
    public void AnEventHandlerIsRemovedWithItsComponent()
    {
        var (news, heard) = (new Event<int>(), 0);
        var owner = at.gameObject.AddComponent<Rotation>();
        owner.Listen(news, number => heard += number);
        news.Fire(1);
        // Destroyed at once and not at the end of the frame, so the handler must be gone before
        // the next event; otherwise the sum would be 2.
        EngineObject.DestroyImmediate(owner);
        news.Fire(1);
        Assert.Equal(1, heard);
    }

    [Fact]
    public void ACountdownCallsBackOnce()
    {
        var ended = 0;
        var left = 2.0;
        var countdown = Kit.Countdown(at, TextLook.Paper);
        // The time left comes from a delegate, so the test ends the countdown by changing a
        // variable. Further steps at zero must not call back again.
        countdown.Follow(() => left, () => ended++);
        Run(1);
        Assert.Equal((Utilities.MakeTime(2), 0), (countdown.label.text, ended));
        left = 0;
        Run(3);
        Assert.Equal((Utilities.MakeTime(0), 1), (countdown.label.text, ended));
    }
}
