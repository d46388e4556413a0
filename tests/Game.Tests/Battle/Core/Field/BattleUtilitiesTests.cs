/*
 * Covers helpers of the battle that don't depend on each other: finding the tile or stack for a
 * touched object, waiting for a popup or an animation, and fitting text into a width. The waiting
 * helpers are stepped by hand with MoveNext, so no loop has to run.
 */
using Hexbanner.Engine.Tests.Text;

namespace Hexbanner.Tests;

public class BattleUtilitiesTests : BattleTest
{
    [Fact]
    public void TilesAndStacksAreFoundForTouchedObjects()
    {
        var (tile, stack) = (Tile(2, 1), Stack(2, 1));
        Assert.All(new object[] { tile, stack }, touched => Assert.Same(tile, Utilities.AsFieldTile(touched)));
        Assert.All(new object[] { tile, stack }, touched => Assert.Same(stack, Utilities.AsCreatureStack(touched)));
        Assert.Null(Utilities.AsCreatureStack(Tile(1, 1)));
        Assert.Null(Utilities.AsFieldTile("text"));
        // The variable still refers to the destroyed stack, and both lookups have to treat it as
        // nothing instead of returning the old tile.
        EngineObject.DestroyImmediate(stack.gameObject);
        Assert.Null(Utilities.AsFieldTile(stack));
        Assert.Null(Utilities.AsCreatureStack(stack));
    }

    [Fact]
    public void WaitingEndsWithThePopupOrAnimation()
    {
        var sequence = AnimationSequence.Acquire();
        // An empty sequence has nothing to wait for, so the first step ends the wait and releases
        // the sequence. The exception on a second release proves that.
        Assert.False(Utilities.WaitForAnimationAndRelease(sequence).MoveNext());
        Assert.Throws<InvalidOperationException>(sequence.Release);

        var popup = AlertPopup.Create("");
        var wait = Utilities.WaitForPopup(popup);
        Assert.True(wait.MoveNext());
        EngineObject.DestroyImmediate(popup.gameObject);
        Assert.False(wait.MoveNext());
    }

    /// <summary>An "i" is 2 units wide, an "A" 6, and what the font lacks, such as a point, 5.</summary>
    [Theory]
    [InlineData("iiii", 8, "iiii", "iiii")]
    [InlineData("AAAAAA", 30, "AA...", "AAAAAA")]
    [InlineData("AAAAAA", 1, "A...", "A\nA\nA\nA\nA\nA")]
    [InlineData("", 1, "", "")]
    public void LabelsAreShortenedOrWrappedToAWidth(string text, float width, string shortened, string divided)
    {
        var label = Label(text);
        // Six letters are 36 wide. For a limit of 30, "AA..." takes 12 + 15 = 27, and one more
        // letter would make 33. With a limit of 1, one letter is kept although it doesn't fit.
        Utilities.ScaleTextWidth(label, width);
        Assert.Equal(shortened, label.text);
        // The shortening has overwritten the text, so it is restored before the wrapping is tried.
        label.text = text;
        Utilities.DivideTextWidth(label, width);
        Assert.Equal(divided, label.text);
    }

    private static QvTextMesh Label(string text)
    {
        var label = new GameObject("Label");
        // Twice as large in the world; the widths are those of the label itself.
        label.transform.localScale = new Vector3(2);
        label.AddComponent<TextMesh>(mesh =>
        {
            mesh.font = TestFont.Latin;
            mesh.fontSize = 10;
            mesh.text = text;
        });
        return label.AddComponent<QvTextMesh>();
    }
}
