/*
 * Checks how event labels are read from a motion line, and that the clips of all listed figures
 * give finite part positions.
 */
namespace Hexbanner.Studio.Tests;

public class MotionTests
{
    [Theory]
    [InlineData("!act", "act", "!act")]
    [InlineData("!act1", "act1", "act")]
    [InlineData("!fire2", "!fire2")]
    [InlineData("!jump", "jump")]
    public void HitEventsAreWrittenOnTheirFrameAndTheNextOne(string written, params string[] told)
    {
        var motion = Motion.Read(new RecipeLine("motions.txt", 1, $"biped test 1.5 | 0 | 0.5 torso:10 {written} | 1"));

        Assert.Equal(told, motion.Labels.Select(l => l.Name));
        // The second label is due at about 0.522. Rows with one label leave nothing to check here.
        Assert.All(motion.Labels.Skip(1), l => Assert.Equal(.5f + 1 / 45f, l.Time, 3));
    }

    [Fact]
    public void EveryClipOfEveryFigureCanBeDrawn()
    {
        foreach (var recipe in Creatures.Common.Concat(Creatures.Heroes))
        {
            // Covers both ends of a clip and a point between; NaN or infinity in a part's
            // horizontal position fails.
            var figure = Creatures.Make(recipe);
            foreach (var clip in Clips.Of(recipe))
                foreach (var time in new[] { 0, .37f, 1 })
                    Assert.All(figure.Parts, part => Assert.True(float.IsFinite(part.Placement(clip.At(time, figure)).TransX)));
        }
    }
}
