namespace Hexbanner;

public readonly struct Fraction(int n, int d)
{
    public readonly int numerator = n;
    public readonly int denominator = d;

    public bool isValid => denominator != 0;

    /// <summary>Rounds to the nearest integer, halves away from zero; 0 for an invalid fraction.</summary>
    public int Round()
    {
        if (!isValid)
            return 0;
        var (quotient, rest) = Math.DivRem((long)numerator, denominator);
        return (int)(quotient + 2 * rest / denominator);
    }

    public static Fraction operator *(int factor, Fraction fraction) =>
        new(factor * fraction.numerator, fraction.denominator);
}
