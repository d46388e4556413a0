/*
 * Proves that ScreenFaults finds the faults it is meant to find. Each row of Faults pairs a piece
 * of the expected message with an action that builds the fault below a given transform. The test
 * opens a popup, makes sure that nothing is reported yet, runs the action and searches the new
 * reports for that piece.
 */
namespace Hexbanner.Tests;

public class ScreenFaultTests : GameTest
{
    /// <summary>
    /// The text needs to be only a part of the report, and it may occur twice: "lies under" is
    /// tried with a button and with a label. For "overlap" the second label is set 4 units from
    /// where the first one really ended up, so its position is read back.
    /// </summary>
    public static TheoryData<string, Action<Transform>> Faults => new()
    {
        { "is cut off", at => AddButton(at, x: 660) },
        { "has no tooltip", at => Kit.PictureButton(at, "button_hint", 0, 0).Tap = static _ => { } },
        { "does nothing", at => AddButton(at, x: 0).Tap = null },
        { "has neither text nor icon", at => ((TextButton)AddButton(at, x: 0)).text = "" },
        { "has no picture", at => AddButton(at, x: 0).ChangeSprite("unknown") },
        { "lies under", at => Cover(at, AddButton(at, x: 0).transform) },
        { "lies under", at => Cover(at, Kit.Label(at, "Hidden", 0, 0, TextLook.Paper).transform) },
        { "loses clicks", at => TakeClicks(AddButton(at, x: 0).transform) },
        { "overlap", at => Kit.Label(at, "Above", 0, Kit.Label(at, "Below", 0, 0, TextLook.Paper).transform.localPosition.Y + 4, TextLook.Paper) },
        { "leaves the picture", at => Kit.Label(Kit.Inset(at, 0, 0, 60, 40).transform, "Much too long", 0, 0, TextLook.Paper) },
    };

    private static QvSpriteButton AddButton(Transform at, float x)
    {
        // The empty handler keeps the button from being reported as doing nothing; the row for
        // that fault sets Tap back to null.
        var button = Kit.Button(at, "Go", x, 0, 120);
        button.Tap = _ => { };
        return button;
    }

    /// <summary>
    /// Only X is taken from the covered element, since both callers create theirs with a Y of 0.
    /// </summary>
    private static void Cover(Transform at, Transform shown) => Kit.Panel(at, shown.localPosition.X, 0, 150, 80);

    /// <summary>
    /// The area starts 40 units to the right of the element's origin, so a touch at the origin
    /// still gets through and only one further right is lost.
    /// </summary>
    private static void TakeClicks(Transform shown) =>
        Kit.Group(shown, "area", z: -1).gameObject.AddComponent<TouchLayerArea>(it => it.TouchArea = new Rect(40, -40, 80, 80));

    /// <summary>The check of all examples would report nothing if it were blind.</summary>
    [Theory]
    [MemberData(nameof(Faults))]
    public void AFaultIsReportedOnlyOnTheScreenThatHasIt(string fault, Action<Transform> add)
    {
        ExampleGround.Show();
        var popup = AlertPopup.Create("Hello");
        RunSeconds(1);
        // Without this check a report about the popup itself could pass for the fault added below.
        Assert.Empty(new ScreenFaults().Find());
        var at = Kit.Group(popup.transform, "faulty", 0, 250, -1);
        at.gameObject.AddComponent<QvOpacityController>();
        add(at);
        Run(3);
        Assert.Contains(new ScreenFaults().Find(), found => found.Contains(fault));
    }
}
