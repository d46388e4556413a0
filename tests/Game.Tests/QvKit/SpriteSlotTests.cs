/*
 * Checks the slots of an animation, named points that move, turn and hide along with its frames.
 * Fighter packs such slots into the flat arrays of an atlas. The tests play the animation, attach
 * a handler by slot name and compare the positions it receives. Values carry over from frame to
 * frame until the loop begins again.
 */
namespace Hexbanner.Tests;

public class SpriteSlotTests : GameTest
{
    private const QvSpriteSlotData Visible = QvSpriteSlotData.Visible;

    /// <summary>Four frames with a slot "hand": at (1, 5) in the first, at x = 3 in the third, hidden in the last.</summary>
    private static QvSprite Fighter()
    {
        var animation = TestSprites.Animation("hit", 4, loop: true);
        // "hand" uses the entries 0 to 3 of slotData, one for each frame, and "foot" starts behind
        // them at 4.
        animation.slots = [new() { name = "hand" }, new() { name = "foot", dataStart = 4, floatStart = 4 }];
        var bundle = TestSprites.Bundle(animation, TestSprites.Animation("rest"));
        var atlas = bundle.atlases[0]!;
        atlas.slotData =
        [
            Visible | QvSpriteSlotData.X | QvSpriteSlotData.Y, Visible | QvSpriteSlotData.Rotation,
            Visible | QvSpriteSlotData.X, QvSpriteSlotData.None, Visible, Visible, Visible, Visible,
        ];
        // Floats are read in order as the flags ask for them: x = 1 and y = 5 in the first frame,
        // the rotation 30 in the second, x = 3 in the third.
        atlas.slotValuesFloat = [1, 5, 30, 3];
        return TestSprites.Show(bundle);
    }

    [Fact]
    public void ASlotMovesWithTheFrames()
    {
        var sprite = Fighter();
        var heard = new List<string>();
        sprite.Play("hit");
        sprite.SlotHandler("hand", (name, _, in data) => heard.Add(
            $"{data.type} {data.position.X},{data.position.Y} {data.rotation}{(data.visible ? "" : " hidden")}"));
        // The animation has no slot of this name, so the handler must stay silent.
        sprite.SlotHandler("tail", (_, _, in _) => heard.Add("never"));
        Run(6);
        sprite.Play("rest");
        Run(2);
        // The third frame sets only x, so y = 5 and the rotation 30 are kept. The restart of the
        // loop resets the rotation to 0. When "rest" takes over, "Finished" repeats the last
        // values.
        Assert.Equal(
            [
                "Started 1,5 0", "Normal 1,5 30", "Normal 3,5 30", "Normal 3,5 30 hidden", "Normal 1,5 0",
                "Normal 1,5 30", "Finished 1,5 30",
            ],
            heard);
    }

    [Fact]
    public void LateSlotHandlersAreCalledImmediatelyWithMirroredPositions()
    {
        var sprite = Fighter();
        sprite.Play("hit");
        Run(2);
        var places = new List<(Vector2, float)>();
        sprite.SlotHandler("hand", (_, _, in data) => places.Add((data.position, data.rotation)));
        // The new scale triggers another call without a frame: x becomes 1 * -1 + 10 = 9, and
        // mirroring turns the rotation to -30.
        sprite.SetScaleOffset(new Vector2(-1, 1), new Vector2(10, 0));
        Assert.Equal([(new Vector2(1, 5), 30), (new Vector2(9, 5), -30)], places);
    }
}
