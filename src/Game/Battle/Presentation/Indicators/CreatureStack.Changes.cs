/*
 * Shows an icon above the stack when an effect raises or lowers an attribute. ShowChange finds the
 * attribute, books the next free moment in _timeOfLastSign and starts ShowSign, which waits for
 * that moment and then puts the icon on the tile.
 */
using System.Collections;

namespace Hexbanner;

public sealed partial class CreatureStack
{
    /// <summary>
    /// The delay that keeps an icon from overlapping with the number of the same hit or with the previous icon.
    /// </summary>
    private const float SecondsBetweenSigns = 0.55f;

    private float _timeOfLastSign;

    /// <summary>Shows above the stack which attribute an effect has just increased or decreased.</summary>
    internal void ShowChange(ICreatureStackEffectBuilder effect, CreatureStackEffectIndication direction)
    {
        var attribute = AttributeOf(effect);
        if (indication == null || attribute == EffectFieldTileIndicatorType.None || direction == CreatureStackEffectIndication.None)
            return;
        // Even the first sign waits. Two changes at time 10 are booked for 10.55 and 11.1, so they
        // wait 0.55 and 1.1 seconds.
        _timeOfLastSign = Math.Max(Time.now, _timeOfLastSign) + SecondsBetweenSigns;
        StartCoroutine(ShowSign(attribute, direction == CreatureStackEffectIndication.Positive, _timeOfLastSign - Time.now));
    }

    private IEnumerator ShowSign(EffectFieldTileIndicatorType attribute, bool isUp, float delay)
    {
        yield return new WaitSeconds(delay);
        // The stack can die during the delay, and then no sign is made.
        if (isDead)
            yield break;
        var sign = Instantiate(Templates.Load<EffectFieldTileIndicator>("Indicators/Effect")!);
        sign.Configure(isUp, attribute, speed: 1);
        tile.AddIndicator(sign, creature.visualHeight);
    }

    /// <summary>
    /// The magical case has to stand before the general DefenseFactorEffect. Effects that aren't
    /// listed give None, for which ShowChange shows nothing.
    /// </summary>
    private static EffectFieldTileIndicatorType AttributeOf(ICreatureStackEffectBuilder effect) => effect switch
    {
        AttackEffect or BurstEffect or FearEffect => EffectFieldTileIndicatorType.Damage,
        DefenseFactorEffect { type: Defense.Magical } => EffectFieldTileIndicatorType.DefenseMagic,
        DefenseEffect or DefenseFactorEffect or DefensePercentEffect or GolemDefenseEffect => EffectFieldTileIndicatorType.Defense,
        SpeedEffect => EffectFieldTileIndicatorType.Speed,
        InitiativeEffect or InspirationEffect => EffectFieldTileIndicatorType.Initiative,
        _ => EffectFieldTileIndicatorType.None,
    };
}
