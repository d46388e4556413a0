namespace Hexbanner;

/// <summary>A kind of creature that a side has lost.</summary>
public sealed class BattleEndPopupSlot : Component
{
    public QvOpacityController opacityController;
    public QvSprite frame;
    public QvSprite unit;
    public TextMesh shadingText;

    /// <summary>Marks the creatures as healed.</summary>
    public QvSprite icon;

    public CreatureMetadata? creature;
    public int count;

    /// <summary>The moment at which they are healed, as a share of the animation from 0 to 1.</summary>
    public float healPosition;

    public GameObject? particlePrototype;

    private ParticleReference? _particle;

    protected override void WhenStarted()
    {
        if (creature == null || count == 0)
            return;
        unit.ChangeBundle(creature.iconSpriteBundle, creature.iconSprite);
        shadingText.text = Tables.FormatAmount(count);
        if (particlePrototype != null)
            _particle = icon.gameObject.AddComponent<ParticleReference>(it => it.reference = particlePrototype);
    }

    public void Heal()
    {
        icon.Play("heart");
        if (_particle != null)
            _particle.Play();
    }
}
