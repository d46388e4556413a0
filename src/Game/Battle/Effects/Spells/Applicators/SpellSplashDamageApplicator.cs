/*
 * Hits the stacks around the target with a share of the damage, then the target with all of it.
 * Configure sets the damage first; Apply deals it, while FindHits lists the same hits without
 * dealing them, so a change to the selection, order or factors of one must be made in the other.
 */
namespace Hexbanner;

/// <summary>Damages the neighbours of the target, then the target.</summary>
public sealed class SpellSplashDamageApplicator : SpellApplicatorBase
{
    public ActionDamageType damageType;

    /// <summary>The share of the damage that the neighbours take.</summary>
    public float percentToNeighbours = 1;

    public AnimationBase? anim;

    /// <summary>Has no effect: neither the caster's stacks nor those that his side controls are ever hit.</summary>
    public bool friendlyFire;

    public SpellLevelDamageValue[] levels = [];

    private ActionDamage _damage;

    public override void Configure(int level, BattlePlayerBase player)
    {
        var value = levels.AtLevel(level).At(player.level);
        _damage = new() { type = damageType, minValue = value, maxValue = value };
    }

    public override void Apply(FieldTile? tile)
    {
        if (FindLiving(tile) is not { } target)
            return;
        foreach (var neighbour in FindNeighbours(tile!))
        {
            // Read before the hit, so the animation keeps its tile whatever the hit does to the
            // stack.
            var place = neighbour.tile;
            Hit(neighbour, shareOfNeighbours);
            Show(place);
        }
        Show(tile!);
        // The target doesn't pass through IsHit: a living stack there is hit whichever side it is
        // on.
        Hit(target, Fix64.One);
    }

    public override IEnumerable<ActionHit> FindHits(FieldTile tile) => FindLiving(tile) is not { } target ? [] :
        FindNeighbours(tile).Select(stack => new ActionHit(stack, _damage.CreateDamageInput(shareOfNeighbours)))
            .Append(new(target, _damage.CreateDamageInput(Fix64.One)));

    private Fix64 shareOfNeighbours => Utilities.ToFix64(percentToNeighbours);

    /// <summary>
    /// Evaluated lazily: each neighbour is checked when the loop reaches it, so in Apply one that
    /// died from an earlier hit is skipped.
    /// </summary>
    private IEnumerable<CreatureStack> FindNeighbours(FieldTile tile)
    {
        foreach (var neighbour in tile)
            if (FindLiving(neighbour) is { } stack && IsHit(stack))
                yield return stack;
    }

    private bool IsHit(CreatureStack stack) =>
        (friendlyFire || stack.player != spell.player)
        && !BattleScene.IsAlly(spell.owner, spell.player, stack, null);

    private void Hit(CreatureStack stack, Fix64 factor) =>
        stack.TakeActionDamage(null, spell, _damage, factor, spell.animationSequence);

    private void Show(FieldTile tile) =>
        spell.animationSequence?.Play(AnimationBase.GetAnimation(anim), spell.owner, tile);

    /// <summary>
    /// Covers the target only; the neighbours' reduced damage appears in FindHits.
    /// </summary>
    public override void SetDamageInput(ref DamageInput input) => input = _damage.CreateDamageInput(Fix64.One);
}
