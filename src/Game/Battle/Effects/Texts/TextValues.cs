using System.Globalization;

namespace Hexbanner;

/// <summary>Formats numbers for the descriptions of abilities, passive abilities and spells.</summary>
internal static class TextValues
{
    /// <summary>Replaces all occurrences of a token. The text isn't changed when the token or the value is missing.</summary>
    public static string Put(this string text, string token, string? value) =>
        string.IsNullOrEmpty(token) || value is null ? text : text.Replace(token, value, StringComparison.Ordinal);

    public static string Put(this string text, string token, int? value) => text.Put(token, value is { } number ? Tables.FormatAmount(number) : null);

    /// <summary>Outside a battle there is no stack, and a single creature is described.</summary>
    public static int CountOf(CreatureStack? stack) => stack != null ? stack.count : 1;

    /// <summary>"5" or "5–7".</summary>
    public static string Span(int from, int to) =>
        from == to ? Tables.FormatAmount(from) : $"{Tables.FormatAmount(from)}–{Tables.FormatAmount(to)}";

    /// <summary>The damage of the whole stack with its current attributes, ignoring the target's defence.</summary>
    public static string Damage(ActionDamage damage, CreatureStack? stack) =>
        Span(Damage(damage.minValue, stack), Damage(damage.maxValue, stack));

    /// <summary>The same, or null (which keeps the token) for abilities that deal no damage.</summary>
    public static string? DamageIfAny(ActionDamage damage, CreatureStack? stack) =>
        damage.maxValue > 0 ? Damage(damage, stack) : null;

    public static int Damage(int value, CreatureStack? stack)
    {
        var factor = stack != null ? (float)stack.GetEffectiveAttributes().damageFactor.RawValue / 4294967296f : 1f;
        return (int)MathF.Floor((float)(factor * (float)(CountOf(stack) * value)));
    }

    /// <summary>The damage of a number of creatures, without attributes.</summary>
    public static string PlainDamage(ActionDamage damage, int count) =>
        Span(count * damage.minValue, count * damage.maxValue);

    /// <summary>Rounds half a percent to the nearest even number.</summary>
    public static int Percent(float share) => (int)MathF.Round((float)(share * 100));

    /// <summary>The change caused by a factor, in percent.</summary>
    public static int ExcessPercent(float factor) => (int)MathF.Round(MathF.Abs((float)((float)(factor * 100) - 100)));

    public static string Decimal(float value) => value.ToString("G7", CultureInfo.CurrentCulture);

    /// <summary>A share in percent, with decimals.</summary>
    public static string Hundredfold(float share) => Decimal((float)(share * 100));

    /// <summary>"3 turns": effects last for so many turns of their own stack.</summary>
    public static string Turns(int turns) => Localization.GetMessageFormat("Common.TurnCount", turns);

    /// <summary>The first effect of this type that an attack may put on its target.</summary>
    public static TBuilder? Find<TBuilder>(this ActionEffect[]? effects, out int successPercent)
        where TBuilder : CreatureStackEffectBuilder
    {
        foreach (var entry in effects ?? [])
            if (entry.effect is TBuilder builder)
            {
                successPercent = entry.successPercent;
                return builder;
            }
        successPercent = 0;
        return null;
    }
}
