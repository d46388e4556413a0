namespace Hexbanner;

/// <summary>The plate below a stack: its count, health, position in the turn order and effects.</summary>
public sealed partial class CreatureStackIndication : Component
{
    public QvTextMesh creatureCountText;
    public QvOpacityController? creatureCountOpacity;

    /// <summary>Shown instead of the count.</summary>
    public QvOpacityController? bossOpacity;

    public QvSprite background;

    /// <summary>The arrows that indicate the stack's effects.</summary>
    public QvSprite? effect;

    public CreatureHealthBar? healthBar;
    public CreatureDamageIndicator? damageIndicator;
    public QvTextLabel? order;

    /// <summary>The parent of <see cref="order"/> and its background.</summary>
    public QvOpacityController? orderBadge;
    public QvOpacityController? helpVisual;
    public QvButtonBase? helpButton;

    private CreatureStackEffectIndication _effectIndication;

    /// <summary>The background sprite for the counts of a side.</summary>
    internal static string BackgroundOf(bool red) => red ? "fight_units_red" : "fight_units_blue";

    /// <summary>Without a background, red plates are on the other side of the centre.</summary>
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
        creatureCountText.text = Tables.FormatAmount(stack.count);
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
