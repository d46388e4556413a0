namespace Hexbanner;

/// <summary>The plate of a stack: its count, health, place in the order and effects.</summary>
public partial class CreatureStackIndication : Component
{
    public QvOpacityController? creatureCountOpacity;
    public QvOpacityController? bossOpacity;
    public CreatureHealthBar? healthBar;
    public QvTextLabel? order;
    public QvSprite? effect;
    public CreatureDamageIndicator? damageIndicator;
    public QvOpacityController? helpVisual;
    public QvButtonBase? helpButton;

    public void SetRedIndication(bool red) { }
    public void SetCreatureInfo(CreatureStack stack) { }
    public void SetEffect(CreatureStackEffectIndication indication) { }
}
