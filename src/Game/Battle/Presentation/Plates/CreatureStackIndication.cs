using System.Globalization;

namespace Hexbanner;

/// <summary>The plate below a stack: its count, health, place in the order and effects.</summary>
public sealed partial class CreatureStackIndication : Component
{
    public QvTextMesh creatureCountText;
    public QvOpacityController? creatureCountOpacity;

    /// <summary>Shown instead of the count.</summary>
    public QvOpacityController? bossOpacity;

    public QvSprite background;

    /// <summary>The arrows of the stack's effects.</summary>
    public QvSprite? effect;

    public CreatureHealthBar? healthBar;
    public CreatureDamageIndicator? damageIndicator;
    public QvTextLabel? order;

    /// <summary>Holds <see cref="order"/> and its ground.</summary>
    public QvOpacityController? orderBadge;
    public QvOpacityController? helpVisual;
    public QvButtonBase? helpButton;

    private CreatureStackEffectIndication _effectIndication;

    /// <summary>The background of a side's counts.</summary>
    internal static string BackgroundOf(bool red) => red ? "fight_units_red" : "fight_units_blue";

    /// <summary>Red plates stand on the other side of the middle, if the background isn't there.</summary>
    public void SetRedIndication(bool rightSide)
    {
        var place = background.transform.position;
        var distance = MathF.Abs(place.X - transform.position.X);
        place.X = transform.position.X + (rightSide ? -distance : distance);
        background.transform.position = place;
        background.Play(BackgroundOf(rightSide));
    }

    public void SetCreatureInfo(CreatureStack stack)
    {
        creatureCountText.text = stack.count.ToString(CultureInfo.InvariantCulture);
        if (healthBar != null)
            healthBar.value = (float)stack.hitPoints / stack.knownAttributes.maxHitPoints;
    }

    public void SetEffect(CreatureStackEffectIndication indication)
    {
        if (indication == _effectIndication)
            return;
        _effectIndication = indication;
        if (effect != null)
            effect.Play(indication switch
            {
                CreatureStackEffectIndication.Positive => "arrow_green",
                CreatureStackEffectIndication.Negative => "arrow_red",
                CreatureStackEffectIndication.Both => "arrow_double",
                _ => "",
            });
    }
}
