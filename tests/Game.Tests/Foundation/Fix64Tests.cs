/*
 * Checks the arithmetic, rounding and text of Fix64, a signed fixed-point number with 32 bits
 * after the point. Raw values go in through FromRaw and come out through RawValue, so they can be
 * compared exactly. Pairs supplies the operands, and BigInteger, which can't overflow, computes
 * the expected results before Clamp limits them to a long.
 */
namespace Hexbanner.Tests;

public class Fix64Tests
{
    /// <summary>
    /// The raw value of the number 1.
    /// </summary>
    private static readonly BigInteger one = BigInteger.One << 32;

    private static readonly long[] corners =
    [
        0, 1, -1, 2, -3, 1L << 31, -(1L << 31), (1L << 31) + 1, 1L << 32, -(1L << 32), 3L << 32, 1000L << 32, (1L << 32) + 1,
        0x5555_5555_5555, -0x7777_7777_7777, long.MaxValue, long.MinValue, long.MinValue + 1, long.MaxValue - 1,
    ];

    /// <summary>Compares edge cases and random numbers with exact arithmetic.</summary>
    [Fact]
    public void ProductsAreFlooredAndQuotientsRoundedHalvesAwayFromZero()
    {
        foreach (var (a, b) in Pairs())
        {
            var (x, y) = (Fix64.FromRaw(a), Fix64.FromRaw(b));
            // Results out of range saturate instead of wrapping: long.MaxValue + 1 stays
            // long.MaxValue.
            Assert.Equal(Clamp((BigInteger)a + b), (x + y).RawValue);
            Assert.Equal(Clamp((BigInteger)a - b), (x - y).RawValue);
            // The product of two raw values carries the factor 2^32 twice, so one is divided out.
            // Flooring makes raw -1 times raw 1 give -1, not 0.
            Assert.Equal(Clamp(FloorDivide((BigInteger)a * b, one)), (x * y).RawValue);
            if (b == 0)
                continue;
            // Adding half the divisor before dividing rounds halves up, and the sign is applied
            // afterwards. Raw 1 divided by the number 2 is half a unit and gives 1; raw -1 gives
            // -1.
            var magnitude = (2 * one * BigInteger.Abs(a) + BigInteger.Abs(b)) / (2 * BigInteger.Abs(b));
            var expected = Clamp(Math.Sign(a) * Math.Sign(b) * magnitude);
            Assert.True(expected == (x / y).RawValue, $"{a} / {b}: {(x / y).RawValue}, not {expected}");
        }
    }

    private static IEnumerable<(long, long)> Pairs()
    {
        foreach (var a in corners)
            foreach (var b in corners)
                yield return (a, b);
        // The fixed seed makes a failure repeatable. The random shifts spread the operands over
        // small and large magnitudes and keep their signs.
        var random = new Random(7);
        for (var i = 0; i < 20_000; i++)
            yield return (random.NextInt64(long.MinValue, long.MaxValue) >> random.Next(64),
                random.NextInt64(long.MinValue, long.MaxValue) >> random.Next(64));
    }

    private static BigInteger FloorDivide(BigInteger a, BigInteger b)
    {
        // DivRem truncates towards zero: -7 / 2 gives -3 with a rest of -1, which is corrected to
        // -4. This holds for a positive divisor only.
        var quotient = BigInteger.DivRem(a, b, out var rest);
        return rest.Sign < 0 ? quotient - 1 : quotient;
    }

    private static long Clamp(BigInteger value) => (long)BigInteger.Clamp(value, long.MinValue, long.MaxValue);

    /// <summary>
    /// The cast floors, so -0.25 becomes -1, while Round sends halves to the even neighbour: 2.5 to
    /// 2, but 3.5 to 4.
    /// </summary>
    [Theory]
    [InlineData(2.5, 2, 2)]
    [InlineData(3.5, 3, 4)]
    [InlineData(-2.5, -3, -2)]
    [InlineData(-0.25, -1, 0)]
    [InlineData(-7, -7, -7)]
    public void WholeNumbers(double value, int floor, int rounded)
    {
        var number = Fix64.FromRaw((long)(value * (1L << 32)));
        Assert.Equal(floor, (int)number);
        Assert.Equal(rounded, (int)Fix64.Round(number));
    }

    /// <summary>
    /// The smallest raw step is about 0.00000000023, of which ten digits remain. Trailing zeros are
    /// left out, and so is the point of a whole number.
    /// </summary>
    [Theory]
    [InlineData(0, "0")]
    [InlineData(3L << 32, "3")]
    [InlineData(-(5L << 31), "-2.5")]
    [InlineData(1, "0.0000000002")]
    [InlineData((1L << 32) / 3, "0.3333333333")]
    [InlineData(long.MinValue, "-2147483648")]
    public void TextHasUpToTenDigitsAfterThePoint(long raw, string text) =>
        Assert.Equal(text, Fix64.FromRaw(raw).ToString());

    [Fact]
    public void FloatsAreRoundedToThousandthsForBattles()
    {
        // Both floats lie at about half a thousandth, and each must give the even neighbour, 2 and
        // 4.
        Assert.Equal((Fix64)2 / 1000, Utilities.ToFix64(0.0025f));
        Assert.Equal((Fix64)4 / 1000, Utilities.ToFix64(0.0035f));
        Assert.Equal("0.3", Utilities.ToJson(Utilities.ToFix64(0.3f)).ToString());
        Assert.Equal("1.5", Global.CriticalFactor.ToString());
    }
}
