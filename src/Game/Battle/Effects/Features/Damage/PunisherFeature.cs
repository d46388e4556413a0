/*
 * Multiplies the damage factor of hits on targets that a subclass picks out. The nested effect
 * holds the shared rule and asks its feature at each hit, through IsPunished for the choice and
 * GetFactor for the size. A new kind of punisher therefore needs only these two overrides.
 */
namespace Hexbanner;

/// <summary>Deals more damage to certain kinds of targets.</summary>
public abstract class PunisherFeature : CreatureFeature
{
    /// <summary>
    /// Called only with a target that isn't null.
    /// </summary>
    protected abstract bool IsPunished(CreatureStack target);
    /// <summary>
    /// The whole multiplier, not the added share: 1.2 means a fifth more damage, and 1 changes
    /// nothing.
    /// </summary>
    protected abstract float GetFactor();

    public override CreatureStackEffect CreateEffect() => new Effect(this);

    public sealed class Effect(PunisherFeature data) : CreatureFeatureEffect<PunisherFeature>(data)
    {
        public override void AffectDealtDamage(ActionBase? action, CreatureStack? target, ref DamageInput damage)
        {
            // Multiplied, so it compounds with a factor set before: 1.2 and then 1.5 give 1.8.
            if (target != null && data.IsPunished(target))
                damage.damageFactor *= Utilities.ToFix64(data.GetFactor());
        }
    }
}

/// <summary>
/// Goes by group, not by faction or profession.
/// </summary>
public sealed class BeastsPunisherFeature : PunisherFeature
{
    public float factor => 1.5f;

    protected override float GetFactor() => factor;
    protected override bool IsPunished(CreatureStack target) => target.IsInGroup("animals");
}

public sealed class StonePunisherFeature : PunisherFeature
{
    /// <summary>
    /// A field, so it can be set for each creature, unlike a factor that is a read-only property.
    /// </summary>
    public float factor = 1.5f;

    protected override float GetFactor() => factor;
    protected override bool IsPunished(CreatureStack target) => target.IsInGroup("stoned");
}

public sealed class MagePunisherFeature : PunisherFeature
{
    public float factor => 1.2f;

    protected override float GetFactor() => factor;
    protected override bool IsPunished(CreatureStack target) =>
        target.creature.metadata.profession == CreatureProfession.Mage;
}

public sealed class WarriorPunisherFeature : PunisherFeature
{
    public float factor = 1.1f;

    protected override float GetFactor() => factor;
    protected override bool IsPunished(CreatureStack target) =>
        target.creature.metadata.profession == CreatureProfession.Warrior;
}

public sealed class UndeadPunisherFeature : PunisherFeature
{
    /// <summary>
    /// Fixed in code, with no member to configure it.
    /// </summary>
    protected override float GetFactor() => 1.2f;
    protected override bool IsPunished(CreatureStack target) =>
        target.creature.metadata.faction == CreatureFaction.Undead;
}
