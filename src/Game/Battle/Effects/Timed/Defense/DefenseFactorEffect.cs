/*
 * Scales the defence factors of a stack and leaves its defence points alone. Affect runs through
 * the cookies and multiplies the factor of each into the physical value, the magical value or
 * both.
 */
namespace Hexbanner;

/// <summary>The type of defence that an effect changes.</summary>
public enum Defense { All, Physical, Magical }

/// <summary>Multiplies the effect of a stack's defence; all applications are multiplied.</summary>
public sealed class DefenseFactorEffect : DescribedEffectBuilder
{
    public const string Id = "DefenseFactor";

    public Defense type;
    public float factor = 1;
    public int turns = 2;

    protected internal override string defaultId => Id;

    public override CreatureStackEffect CreateEffect() => new Effect(this);

    /// <summary>
    /// A factor of exactly 1 is shown as negative, as only larger ones count as positive.
    /// </summary>
    public override CreatureStackEffectCookie CreateEffectCookie() => new Cookie(this)
    {
        turnsLeft = turns,
        indication = factor > 1 ? CreatureStackEffectIndication.Positive : CreatureStackEffectIndication.Negative,
    };

    public sealed class Cookie(DefenseFactorEffect data) : CumulativeCookie<DefenseFactorEffect>(data);

    public sealed class Effect(DefenseFactorEffect builder) : QuietEffect<DefenseFactorEffect, Cookie>(builder)
    {
        public override void Affect(CreatureAttributes attributes)
        {
            // Factors of 1.5 and 2 together multiply the defence factor by 3. The order of the
            // cookies doesn't matter for the rule.
            foreach (var cookie in cookies)
            {
                var factor = Utilities.ToFix64(cookie.data.factor);
                // Each test excludes the opposite type, so All passes both of them.
                if (builder.type != Defense.Physical)
                    attributes.magicalDefenseFactor *= factor;
                if (builder.type != Defense.Magical)
                    attributes.physicalDefenseFactor *= factor;
            }
        }
    }
}
