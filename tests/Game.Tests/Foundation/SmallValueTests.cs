/*
 * Checks small value types, for amounts, fractions, colours and grid positions, and a queue shared
 * by threads. The class doesn't derive from GameTest, so the tests get by without a game world and
 * build what they need themselves. Most compare results with numbers worked out by hand.
 */
namespace Hexbanner.Tests;

using Task = System.Threading.Tasks.Task;

public class SmallValueTests
{
    [Fact]
    public void AmountsCountWhatWasEarnedAndSpent()
    {
        // The arguments are the amount, the earned and the spent sum. Return lowers spent from 5
        // to 4 and Add raises earned from 5 to 7, which leaves 3. An amount spent down to 0 is
        // still not empty.
        var amount = new SecurityAmount(5, 5, 0);
        amount.Spend(5);
        Assert.Equal((0, false), ((int)amount, amount.isEmpty));
        amount.Return(1);
        amount.Add(2);
        Assert.Equal((3, 7, 4), ((int)amount, amount.earned, amount.spent));
    }

    /// <summary>
    /// 7/2 is 3.5 and gives 4, and -3.5 gives -4. The pair near two billion would overflow an int
    /// if the numerator were doubled or half the denominator added. A zero denominator gives 0.
    /// </summary>
    [Theory]
    [InlineData(7, 2, 4)]
    [InlineData(-7, 2, -4)]
    [InlineData(5, 3, 2)]
    [InlineData(4, 3, 1)]
    [InlineData(2000000000, 2000000001, 1)]
    [InlineData(1, 0, 0)]
    public void FractionsRoundHalvesAwayFromZero(int numerator, int denominator, int rounded) =>
        Assert.Equal(rounded, new Fraction(numerator, denominator).Round());

    /// <summary>
    /// Hue is a fraction of the full circle, and grey gets hue 0. In the last case the largest part
    /// is 0.4 and the smallest 0.2, so saturation is 0.2 / 0.4 = 0.5 and hue is (2 + 0.1 / 0.2) / 6
    /// = 5/12.
    /// </summary>
    [Theory]
    [InlineData(1, 0, 0, 0, 1, 1)]
    [InlineData(0, 1, 0, 1 / 3f, 1, 1)]
    [InlineData(0, 0, 1, 2 / 3f, 1, 1)]
    [InlineData(1, 1, 0, 1 / 6f, 1, 1)]
    [InlineData(1, 0, 0.5f, 11 / 12f, 1, 1)]
    [InlineData(0.5f, 0.5f, 0.5f, 0, 0, 0.5f)]
    [InlineData(0.2f, 0.4f, 0.3f, 5 / 12f, 0.5f, 0.4f)]
    public void ColoursConvertToHsbAndBack(float red, float green, float blue, float h, float s, float b)
    {
        var color = HSBColor.FromColor(new Color(red, green, blue, 0.7f));
        Assert.Equal(h, color.h, 5);
        Assert.Equal(s, color.s, 5);
        Assert.Equal(b, color.b, 5);
        var back = color.ToColor();
        Assert.Equal(red, back.r, 5);
        Assert.Equal(green, back.g, 5);
        Assert.Equal(blue, back.b, 5);
        Assert.Equal(0.7f, back.a);
    }

    [Fact]
    public void HuesAreInterpolatedTheShorterWayRound()
    {
        var middle = HSBColor.Lerp(new(0.9f, 1, 1, 0), new(0.1f, 1, 1, 1), 0.5f);
        Assert.Equal(0, Math.Sin(middle.h * 2 * Math.PI), 4);
        Assert.Equal(0.5f, middle.a);
        // Black, and white on the next line, have no hue of their own, so the other colour's hue
        // counts in full even at a tenth of the way.
        Assert.Equal(0.3f, HSBColor.Lerp(new(0, 0, 0, 1), new(0.3f, 1, 1, 1), 0.1f).h);
        Assert.Equal(0.3f, HSBColor.Lerp(new(0, 0, 1, 1), new(0.3f, 1, 1, 1), 0.1f).h);
    }

    [Fact]
    public void GridPositionsCanBeAddedAndCompared()
    {
        Assert.Equal(new IntVector2(1, 4), new IntVector2(2, 3) + new IntVector2(-1, 1));
        Assert.Equal(new IntVector2(3, -6), 3 * new IntVector2(1, -2));
        Assert.True(new IntVector2(5, 5) != IntVector2.zero);
        Assert.Equal("(3, -2)", new IntVector2(3, -2).ToString());
    }

    [Fact]
    public async Task TheQueueCarriesEveryItemOnceFromManyThreads()
    {
        const int each = 20_000;
        var queue = new LockFreeQueue<(int Thread, int Number)>();
        Assert.False(queue.Dequeue(out _));
        var producers = Enumerable.Range(0, 4)
            .Select(thread => Task.Run(() =>
            {
                for (var i = 0; i < each; i++)
                    queue.Enqueue((thread, i));
            }))
            .ToArray();
        // Holds the number expected next from each producer. The threads mix freely, but the items
        // of one thread must arrive in order and without gaps.
        var next = new int[4];
        // An empty queue just means that the producers are behind, so the loop asks again until
        // all 80,000 items have come.
        while (next.Sum() < 4 * each)
            if (queue.Dequeue(out var item))
                Assert.Equal(next[item.Thread]++, item.Number);
        await Task.WhenAll(producers);
        Assert.True(queue.IsEmpty);
    }
}
