/*
 * Three immutable number classes sit behind the factory methods, and each implements all the
 * conversions, so a reader needn't know which kind was stored. ToString gives the invariant JSON
 * text, not one for the user's language.
 */
using System.Globalization;

namespace Hexbanner;

/// <summary>An integer, a floating-point number or a boolean: each can be read as any of them.</summary>
public abstract class JNumber : JValue
{
    public abstract float ToFloat();
    public abstract double ToDouble();
    public abstract int ToInt();
    public abstract long ToLong();
    public abstract bool ToBool();

    /// <summary>
    /// Int and Long both make an IntNumber, so the original width isn't kept.
    /// </summary>
    public static JNumber Int(int value) => new IntNumber(value);
    public static JNumber Long(long value) => new IntNumber(value);
    /// <summary>
    /// Widening keeps the float's exact value, so 0.1f is stored as about 0.100000001490116.
    /// </summary>
    public static JNumber Float(float value) => new FloatNumber(value);
    public static JNumber Double(double value) => new FloatNumber(value);
    public static JNumber Bool(bool value) => new BoolNumber(value);

    public sealed class IntNumber(long value) : JNumber
    {
        private readonly long _value = value;

        public override JValueType ValueType => JValueType.Int;
        /// <summary>
        /// Large integers are rounded: 16777217 becomes 16777216.
        /// </summary>
        public override float ToFloat() => _value;
        public override double ToDouble() => _value;
        /// <summary>
        /// Outside a checked context only the low 32 bits remain: 4294967297 becomes 1.
        /// </summary>
        public override int ToInt() => (int)_value;
        public override long ToLong() => _value;
        public override bool ToBool() => _value != 0;
        public override string ToString() => _value.ToString(CultureInfo.InvariantCulture);
    }

    public sealed class FloatNumber(double value) : JNumber
    {
        private readonly double _value = value;

        public override JValueType ValueType => JValueType.Float;

        /// <summary>Clamped to finite values, because JSON has no infinity.</summary>
        public override float ToFloat() => (float)Math.Clamp(_value, float.MinValue, float.MaxValue);

        /// <summary>
        /// Not clamped, unlike ToFloat: 1e300 stays as it is here, but becomes float.MaxValue
        /// there.
        /// </summary>
        public override double ToDouble() => _value;
        /// <summary>
        /// Cuts off the fraction towards zero: -2.7 becomes -2.
        /// </summary>
        public override int ToInt() => (int)_value;
        public override long ToLong() => (long)_value;
        /// <summary>
        /// Tests the unrounded value, so 0.5 is true although ToInt gives 0.
        /// </summary>
        public override bool ToBool() => _value != 0;
        public override string ToString() => JsonWriter.Format(_value);
    }

    public sealed class BoolNumber(bool value) : JNumber
    {
        private readonly bool _value = value;

        public override JValueType ValueType => JValueType.Bool;
        public override float ToFloat() => _value ? 1 : 0;
        public override double ToDouble() => _value ? 1 : 0;
        public override int ToInt() => _value ? 1 : 0;
        public override long ToLong() => _value ? 1 : 0;
        public override bool ToBool() => _value;
        /// <summary>
        /// Written out because bool.ToString gives "True" and "False", which aren't valid JSON.
        /// </summary>
        public override string ToString() => _value ? "true" : "false";
    }
}
