using System.Globalization;

namespace Hexbanner;

/// <summary>
/// A fixed-point number with 32 fractional bits. Battles use it because its results are the same on every machine. On overflow
/// the result is the smallest or largest value.
/// </summary>
public readonly struct Fix64 : IEquatable<Fix64>, IComparable<Fix64>
{
    private const int FractionBits = 32;
    private const long RawOne = 1L << FractionBits;
    private const long RawHalf = RawOne / 2;

    public static readonly Fix64 Zero = new(0);
    public static readonly Fix64 One = new(RawOne);
    public static readonly Fix64 MinValue = new(long.MinValue);
    public static readonly Fix64 MaxValue = new(long.MaxValue);

    /// <summary>The value times 2^32.</summary>
    public readonly long RawValue;

    private Fix64(long rawValue) => RawValue = rawValue;

    public static Fix64 FromRaw(long rawValue) => new(rawValue);

    public static implicit operator Fix64(int value) => new((long)value << FractionBits);

    /// <summary>Rounds down.</summary>
    public static explicit operator int(Fix64 value) => (int)(value.RawValue >> FractionBits);

    public static explicit operator float(Fix64 value) => (float)(double)value;

    public static explicit operator double(Fix64 value) => value.RawValue / (double)RawOne;

    public static Fix64 operator -(Fix64 a) => new(a.RawValue == long.MinValue ? long.MaxValue : -a.RawValue);

    public static Fix64 operator +(Fix64 a, Fix64 b)
    {
        var sum = a.RawValue + b.RawValue;
        // Two numbers of the same sign whose sum has the other sign have overflowed.
        var overflowed = ((a.RawValue ^ sum) & (b.RawValue ^ sum)) < 0;
        return overflowed ? Bound(a.RawValue) : new(sum);
    }

    public static Fix64 operator -(Fix64 a, Fix64 b)
    {
        var difference = a.RawValue - b.RawValue;
        var overflowed = ((a.RawValue ^ b.RawValue) & (a.RawValue ^ difference)) < 0;
        return overflowed ? Bound(a.RawValue) : new(difference);
    }

    /// <summary>The exact product, rounded down to the last bit.</summary>
    public static Fix64 operator *(Fix64 a, Fix64 b)
    {
        var high = Math.BigMul(a.RawValue, b.RawValue, out long low);
        var fits = high >> (FractionBits - 1) is 0 or -1;
        return fits ? new((high << FractionBits) | (long)((ulong)low >> FractionBits)) : Bound(high);
    }

    /// <summary>The quotient, rounded to the last bit, halves away from zero.</summary>
    public static Fix64 operator /(Fix64 a, Fix64 b)
    {
        if (b.RawValue == 0)
            throw new DivideByZeroException();
        var sign = a.RawValue ^ b.RawValue;
        var divisor = Magnitude(b.RawValue);
        // Most divisors are whole numbers, for which one step does.
        if ((uint)divisor == 0)
            return Round(Math.DivRem(Magnitude(a.RawValue), divisor >> FractionBits), divisor >> FractionBits, sign);
        var (quotient, rest) = Math.DivRem(Magnitude(a.RawValue), divisor);
        if (quotient >> (63 - FractionBits) != 0)
            return Bound(sign);
        // Long division, with as many bits at a time as the remainder has leading zeros.
        for (var digits = FractionBits; digits > 0;)
        {
            var step = rest == 0 ? digits : Math.Min(digits, BitOperations.LeadingZeroCount(rest));
            (var part, rest) = Math.DivRem(rest << step, divisor);
            quotient = (quotient << step) + part;
            digits -= step;
        }
        return Round((quotient, rest), divisor, sign);
    }

    private static Fix64 Round((ulong, ulong) division, ulong divisor, long sign)
    {
        var (quotient, rest) = division;
        if (rest >= divisor - rest)
            quotient++;
        if (quotient > long.MaxValue)
            return Bound(sign);
        return new(sign < 0 ? -(long)quotient : (long)quotient);
    }

    public static bool operator ==(Fix64 a, Fix64 b) => a.RawValue == b.RawValue;
    public static bool operator !=(Fix64 a, Fix64 b) => a.RawValue != b.RawValue;
    public static bool operator <(Fix64 a, Fix64 b) => a.RawValue < b.RawValue;
    public static bool operator >(Fix64 a, Fix64 b) => a.RawValue > b.RawValue;
    public static bool operator <=(Fix64 a, Fix64 b) => a.RawValue <= b.RawValue;
    public static bool operator >=(Fix64 a, Fix64 b) => a.RawValue >= b.RawValue;

    public static Fix64 Floor(Fix64 value) => new(value.RawValue & -RawOne);

    /// <summary>Rounds to the nearest integer, halves to the even one.</summary>
    public static Fix64 Round(Fix64 value)
    {
        var floor = Floor(value);
        var fraction = value.RawValue - floor.RawValue;
        var isOdd = (floor.RawValue & RawOne) != 0;
        return fraction > RawHalf || (fraction == RawHalf && isOdd) ? floor + One : floor;
    }

    public static Fix64 Min(Fix64 a, Fix64 b) => a < b ? a : b;
    public static Fix64 Max(Fix64 a, Fix64 b) => a > b ? a : b;
    public static int Sign(Fix64 value) => Math.Sign(value.RawValue);

    public int CompareTo(Fix64 other) => RawValue.CompareTo(other.RawValue);
    public bool Equals(Fix64 other) => RawValue == other.RawValue;
    public override bool Equals(object? other) => other is Fix64 value && Equals(value);
    public override int GetHashCode() => RawValue.GetHashCode();

    /// <summary>Up to ten decimal places, without trailing zeros.</summary>
    public override string ToString()
    {
        // A decimal has 28 digits, far more than are written.
        var value = (decimal)RawValue / RawOne;
        return value.ToString("0.##########", CultureInfo.InvariantCulture);
    }

    private static Fix64 Bound(long sign) => sign < 0 ? MinValue : MaxValue;

    private static ulong Magnitude(long value) => value < 0 ? (ulong)-value : (ulong)value;
}
