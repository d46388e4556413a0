/*
 * Covers helpers that have little to do with each other: random choice, formatting, rounding,
 * searching and sorting, time, geometry and arrays. Each test stands alone and concentrates on
 * limits, such as zero, empty, overflow and the exact value where a result changes. Where chance
 * is involved, a delegate or CountingRandom takes its place to make the outcome predictable.
 */
namespace Hexbanner.Tests;

public class UtilitiesTests : GameTest
{
    [Fact]
    public void RandomIndexesFollowTheirWeights()
    {
        int[] weights = [0, 2, 0, 1, 3];
        // The weights add up to 6. Draws 0 and 1 fall to index 1, draw 2 to index 3 and draws 3 to
        // 5 to index 4, so an entry of weight 0 can't be chosen.
        var chosen = Enumerable.Range(0, 6).Select(drawn => Utilities.PickByWeight(weights, (_, _) => drawn));
        Assert.Equal([1, 1, 3, 4, 4, 4], chosen);
        // The second argument is the exclusive upper limit, so this is the highest possible draw.
        Assert.Equal(4, Utilities.PickByWeight(weights, (_, below) => below - 1));
        Assert.Equal(-1, Utilities.PickByWeight([0, 0], GlobalRandom.Range));
    }

    /// <summary>
    /// From an hour on, seconds are dropped and a second unit of zero is left out, but minutes keep
    /// their 0s. A negative duration has one sign in front.
    /// </summary>
    [Theory]
    [InlineData(0, "0s")]
    [InlineData(59, "59s")]
    [InlineData(60, "1m 0s")]
    [InlineData(3599, "59m 59s")]
    [InlineData(3600, "1h")]
    [InlineData(3660, "1h 1m")]
    [InlineData(86399, "23h 59m")]
    [InlineData(86400, "1d")]
    [InlineData(90061, "1d 1h")]
    [InlineData(-3660, "-1h 1m")]
    public void DurationsAreWrittenInTheirTwoLargestUnits(long seconds, string text)
    {
        Assert.Equal(text, Utilities.MakeTime(seconds));
        // TruncateTime may take away just what the text doesn't show, so the text must stay the
        // same.
        Assert.Equal(text, Utilities.MakeTime(Utilities.TruncateTime(seconds)));
        Assert.Equal(text.Split(' ')[0], Utilities.MakeTimeOneComponent(seconds));
    }

    /// <summary>
    /// A limit belongs to one side: 0.5 is already Good, while 0.2 is still Low. Values outside 0
    /// to 1 and NaN give an empty text.
    /// </summary>
    [Theory]
    [InlineData(1, "100%")]
    [InlineData(0.999f, "Good")]
    [InlineData(0.5f, "Good")]
    [InlineData(0.4999f, "Average")]
    [InlineData(0.2001f, "Average")]
    [InlineData(0.2f, "Low")]
    [InlineData(0.1f, "VeryLow")]
    [InlineData(0.05f, "VeryVeryLow")]
    [InlineData(0, "VeryVeryLow")]
    [InlineData(-0.01f, "")]
    [InlineData(1.01f, "")]
    [InlineData(float.NaN, "")]
    public void ChancesAreWrittenAsWords(float chance, string word)
    {
        // The words are translated texts, so the expected one is looked up instead of being
        // written here.
        var expected = word is "" or "100%" ? word : Localization.GetMessage("Utilities." + word);
        Assert.Equal(expected, Utilities.ChanceToString(chance));
    }

    /// <summary>
    /// The limit itself is already abbreviated. The length counts significant digits, so 123.456
    /// with two of them turns into the exponent form; 0 sets no such limit.
    /// </summary>
    [Theory]
    [InlineData(999, 1000, 2, "999")]
    [InlineData(1000, 1000, 0, "1K")]
    [InlineData(1500, 1000, 0, "1.5K")]
    [InlineData(12345, 1000, 2, "12K")]
    [InlineData(123456, 1000, 2, "1.2E+02K")]
    public void LargeNumbersAreAbbreviated(int x, int from, int length, string text) =>
        Assert.Equal(text, Utilities.FormatK(x, from, length));

    [Fact]
    public void NumbersTextsAndColoursAreConverted()
    {
        // Rounds up to a multiple of the second argument. A step of 0 gives 0, and int.MinValue
        // with -1 must return, although dividing the two overflows in C#.
        Assert.Equal([300, 300, 400, 0, int.MinValue],
            [Utilities.CeilTo(250, 100), Utilities.CeilTo(300, 100), Utilities.CeilTo(301, 100), Utilities.CeilTo(5, 0),
                Utilities.CeilTo(int.MinValue, -1)]);
        // The dots are added to the three letters and don't count towards the width.
        Assert.Equal("abc...", Utilities.ScaleStringWidth("abcdef", 3));
        Assert.Equal("abcdef", Utilities.ScaleStringWidth("abcdef", 6));
        Assert.Equal("ff0000ff", new Color(1, 0, 0).ToHex());
        // A zero vector has no direction; it stays zero instead of becoming NaN through a division
        // by its length.
        Assert.Equal(0, Vector2.Zero.Normalize(out var none));
        Assert.Equal(Vector2.Zero, none);
        Assert.Equal(135, new Vector2(-1, 1).RotationRight(), 4);
        var (start, length) = (1, 7);
        "x  ab \n y".TrimIndex(ref start, ref length);
        // The range covers indexes 1 to 7 of the text. Trimming the blanks and the line break at
        // both ends leaves "ab" at index 3.
        Assert.Equal((3, 2), (start, length));
    }

    [Fact]
    public void InterpolatedIntegersHaveEqualShares()
    {
        // Four results share the way from 0 to 1, a quarter each, so 0.24 still gives 0 and 0.25
        // gives 1. Plain rounding would give the two ends half a share.
        Assert.Equal([0, 0, 1, 2, 3, 3], new[] { 0, 0.24f, 0.25f, 0.5f, 0.75f, 1 }.Select(t => QvUtilities.LerpInt(0, 3, t)));
        Assert.Equal([3, 2, 0], new[] { 0, 0.25f, 1 }.Select(t => QvUtilities.LerpInt(3, 0, t)));
        // The strict form keeps the end values for exactly 0 and 1: 0.001 already gives 1, and
        // 0.9999 still gives 254.
        Assert.Equal([0, 1, 254, 255],
            new[] { 0, 0.001f, 0.9999f, 1 }.Select(t => QvUtilities.LerpIntStrict(0, 255, t)));
    }

    /// <summary>
    /// Among equal items the first index is returned, here 1 for the three twos. A value that isn't
    /// there gives the complement of the index where it would be inserted: 3 belongs before the 5
    /// at index 4, so the result is ~4.
    /// </summary>
    [Theory]
    [InlineData(2, 1)]
    [InlineData(3, ~4)]
    [InlineData(6, ~5)]
    [InlineData(0, ~0)]
    public void SearchFindsTheFirstMatchOrItsPlace(int wanted, int index)
    {
        int[] sorted = [1, 2, 2, 2, 5];
        Assert.Equal(index, Utilities.BinarySearchFirst(sorted, wanted, (item, value) => item - value));
        // Negated keys with a reversed comparison describe the same order, so this overload must
        // find the same places.
        Assert.Equal(index, QvUtilities.BinarySearchFirst(sorted, -wanted, item => -item, (a, b) => b - a));
    }

    [Fact]
    public void BubbleSortIsStable()
    {
        string[] words = ["bb", "a", "cc", "aa", "b", "c"];
        // Just the length is compared, so words of equal length must keep the order they had.
        QvUtilities.BubbleSort(words, (x, y) => x.Length - y.Length);
        Assert.Equal(["a", "b", "c", "bb", "cc", "aa"], words);
    }

    /// <summary>
    /// Counts the draws and returns the highest value allowed, which leaves no chance in the test.
    /// </summary>
    private sealed class CountingRandom : IRandom
    {
        public int draws;
        public float value => 0;
        public float Range(float min, float max) => min;
        public int Range(int min, int max)
        {
            draws++;
            return max - 1;
        }
    }

    [Fact]
    public void ShuffleDrawsOnceForEachElement()
    {
        var random = new CountingRandom();
        foreach (var count in new[] { 0, 1, 5 })
            Utilities.Shuffle(new int[count], random);
        // 0 + 1 + 5 draws: even a single element costs one. Another number of draws would shift
        // everything that a seeded generator yields afterwards.
        Assert.Equal(6, random.draws);
        var cards = Enumerable.Range(0, 52).ToList();
        Utilities.Shuffle(cards);
        Assert.NotEqual(Enumerable.Range(0, 52), cards);
        Assert.Equal(Enumerable.Range(0, 52), cards.Order());
    }

    [Fact]
    public void StableHashIsAFixedPartOfSavesAndDuels()
    {
        // By hand: (5381 * 33 ^ 'a') + (5381 * 33 ^ 'b') * 1566083941 in 32 bits.
        Assert.Equal(unchecked((177573 ^ 97) + (177573 ^ 98) * 1566083941), Utilities.GetStableHashCode("ab"));
        // The hash ends at the first null character, so what follows it doesn't count.
        Assert.Equal(Utilities.GetStableHashCode("ab"), Utilities.GetStableHashCode("ab\0cd"));
        // With no characters, both halves keep their starting value 5381.
        Assert.Equal(unchecked(5381 + 5381 * 1566083941), Utilities.GetStableHashCode(""));
    }

    /// <summary>
    /// The difference between the clocks is rounded to the nearest half hour, and halves go away
    /// from zero: 14 minutes vanish, -15 become -30, and -200 become -210.
    /// </summary>
    [Theory]
    [InlineData(20, 30)]
    [InlineData(14, 0)]
    [InlineData(-15, -30)]
    [InlineData(-200, -210)]
    public void ServerTimesFollowTheDevicesClock(int minutesAhead, int minutesAdded)
    {
        var server = new DateTime(2024, 5, 1, 12, 0, 0, DateTimeKind.Utc);
        var local = Utilities.GetLocalTime(server, server, server.AddMinutes(minutesAhead));
        Assert.Equal(server.ToLocalTime().AddMinutes(minutesAdded), local);
        Assert.Equal(1714564800, Utilities.ToUnixTime(server));
        // DateTime.MinValue gives 0 and not a large negative number.
        Assert.Equal(0, Utilities.ToUnixTime(DateTime.MinValue));
    }

    [Fact]
    public void DatesAreLimitedToTheirRange()
    {
        var date = new DateTime(2026, 3, 2);
        // Sums beyond the range stop at its ends, where DateTime.AddSeconds would throw. The
        // fraction of -1.5 seconds is kept.
        Assert.Equal(
            [date.AddSeconds(-1.5), DateTime.MaxValue, DateTime.MinValue],
            new[] { -1.5, 1e300, -1e300 }.Select(seconds => Utilities.AddSeconds(date, seconds)));
    }

    [Fact]
    public void BezierCurvesAndTheirDerivatives()
    {
        var (a, b, c) = (new Vector3(0, 0, 0), new Vector3(10, 20, 99), new Vector3(20, 0, 8));
        // In x and y the middle is a/4 + b/2 + c/4, which gives 10 and 10. The depth ignores the
        // 99 of the control point and runs straight from 0 to 8.
        Assert.Equal(new Vector3(10, 10, 4), Utilities.Bezier(0.5f, a, b, c));
        Assert.Equal(new Vector3(20, 0, 0), Utilities.BezierDerivative(0.5f, a, b, c));
    }

    [Fact]
    public void AttachedObjectsKeepTheirWorldRotation()
    {
        var parent = new GameObject("Parent").transform;
        parent.localAngle = 30;
        var child = new GameObject("Child").transform;
        child.localScale = new Vector3(3);
        Utilities.AttachTo(child, parent, new Vector3(1, 2, 3));
        // The given position becomes the local one and the scale goes back to one. The world angle
        // stays 0 although the parent is turned by 30.
        Assert.Equal((new Vector3(1, 2, 3), Vector3.One, 0f), (child.localPosition, child.localScale, child.angle));
    }

    [Fact]
    public void SlicesShareTheirArray()
    {
        string[] storage = ["a", "b", "c", "d", "e"];
        // Starts at index 2 and is three elements long. Nothing is copied, so writing to the slice
        // changes the array, and its indexes count from its own start.
        var slice = new Slice<string>(storage, 2, 3);
        Assert.Equal(["c", "d", "e"], slice);
        slice[0] = "x";
        Assert.Equal("x", storage[2]);
        Assert.Equal(1, slice.IndexOf(storage[3]));
        // A different string with the same letters isn't found: elements are compared by
        // reference.
        Assert.Equal(-1, slice.IndexOf(new string('d', 1)));
        Assert.DoesNotContain("a", slice);
        Assert.Throws<NotSupportedException>(() => ((IList<string>)slice).Add("f"));
    }

    [Fact]
    public void AppendingAndRemovingReplaceTheArray()
    {
        string[]? array = null;
        // A null array counts as empty here. Arrays can't grow, so the variable is passed by
        // reference and gets a new one.
        QvArray.Append(ref array, "a");
        QvArray.Append(ref array, "b");
        QvArray.Append(ref array, "c");
        QvArray.RemoveAt(ref array!, 1, false);
        Assert.Equal(["a", "c"], array!);
        QvArray.RemoveAt(ref array, 0, true);
        // With true, removing the last element leaves null instead of an empty array.
        QvArray.RemoveAt(ref array, 0, true);
        Assert.Null(array);
        var filled = new int[7];
        // Writes the value 1 from index 2 on, five times.
        QvArray.Fill(filled, 1, 2, 5);
        Assert.Equal([0, 0, 1, 1, 1, 1, 1], filled);
    }
}
