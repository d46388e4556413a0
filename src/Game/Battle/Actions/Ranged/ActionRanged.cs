namespace Hexbanner;

/// <summary>
/// A ranged attack. Far targets take half the damage, and a shooter next to an enemy is restricted. The subclasses in this folder
/// change single rules.
/// </summary>
public class ActionRanged : LegacyCreatureAction
{
    /// <summary>Targets farther away than this take half the damage; 0 switches the rule off.</summary>
    public int rangeAccurate;

    public ActionRangedProximity proximity;
    public ActionDamage damage;
    public ActionEffect[]? effects;

    /// <summary>Replaces the action's animation when an enemy stands next to the shooter.</summary>
    public AnimationBase? proximityAnimation;

    /// <summary>Multiplies the damage of every shot next to an enemy, instead of the rule for far targets.</summary>
    public float proximityDamageFactor = 1;

    public bool canRetailate = true;
    public bool canProvokeRetaliation = true;
    public bool _isTouchAttack;

    /// <summary>An enemy stood next to the shooter at the last <see cref="UpdateState"/>.</summary>
    public bool inProximity { get; protected set; }

    private bool isHindered => inProximity && proximity == ActionRangedProximity.Disallowed;

    private ShotRule shotRule => new(owner, player, targetRule)
    {
        rangeAccurate = rangeAccurate,
        proximity = proximity,
    };

    public override bool isTouchAttack => _isTouchAttack;
    public override bool CanRetaliate() => canRetailate;
    public override bool CanProvokeRetaliation(CreatureStack retaliator) => canProvokeRetaliation;

    public override void UpdateState() =>
        inProximity = this.IsRetaliation() || (owner != null && HasHostileNeighbour(owner));

    /// <summary>Checks both directions: a berserk friend counts as an enemy too.</summary>
    private static bool HasHostileNeighbour(CreatureStack owner)
    {
        foreach (var tile in owner.tile)
            if (tile.creature != null && !owner.creature.CanIgnoreProximity(tile.creature)
                && (BattleScene.IsEnemy(tile.creature, owner) || BattleScene.IsEnemy(owner, tile.creature)))
                return true;
        return false;
    }

    public override bool IsAvailable() => base.IsAvailable() && !isHindered;

    public override bool HasAvailabilityDescription() => isHindered || base.HasAvailabilityDescription();

    public override string? GetAvailabilityDescription() =>
        base.GetAvailabilityDescription() ?? Localization.GetMessage("Actions.RangedNotAvailable");

    public override ActionTargetCheckInfo MarkTarget(FieldTile target, bool retaliation)
    {
        var isWeakStrike = proximityDamageFactor < 1;
        if (!retaliation)
            return shotRule.Mark(target, this.StrikesAsMelee(), isWeakStrike);
        if (!target.IsNextTo(requiredOwner.tile))
            return ActionTargetCheckInfo.None;
        return isWeakStrike ? ActionTargetCheckInfo.ActionHalf : ActionTargetCheckInfo.Action;
    }

    /// <summary>With a bonus at close range, even the weaker shots next to an enemy can deal the full damage.</summary>
    public override bool ModifyTileAccent(FieldTile tile, ActionTargetCheckInfo check, ref FieldTileAccent accent)
    {
        if (accent == FieldTileAccent.EnemyHalf && inProximity && this == owner?.creature.defaultAction
            && owner.effects.OfType<ProximityDamageFeature.Effect>().Any(bonus => proximityDamageFactor * (1 + bonus.data.factor) >= 1))
            accent = FieldTileAccent.Enemy;
        return base.ModifyTileAccent(tile, check, ref accent);
    }

    public override int GetDistanceToAct(FieldTile tile, out FieldTile? from) =>
        shotRule.GetDistanceToAct(tile, out from);

    public override List<ActionTarget> EnumerateCreatureTargets()
    {
        if (isHindered)
            return [];
        return this.StrikesAsMelee() ? shotRule.EnumerateProximityCreatureTargets() : base.EnumerateCreatureTargets();
    }

    public override void StartWaitingState(WaitingForPlayerActionState state) => targetRule.ShowRange(owner, state);

    public override ActionDamage GetDamageDisplayInfo() => damage.maxValue > 0 ? damage : default;

    protected override IEnumerable<ActionEffect> targetEffects => effects ?? [];

    public override DamageInput GetDamageInput(FieldTile target) => GetDamageInput(target, damage);

    protected DamageInput GetDamageInput(FieldTile target, ActionDamage damage) => damage.CreateDamageInput(
        damage.maxValue > 0 && target.creature != null ? GetDamageFactor(target) : Fix64.One);

    /// <summary>The factor of the damage, which distance and adjacent enemies reduce.</summary>
    protected virtual Fix64 GetDamageFactor(FieldTile? target)
    {
        if (inProximity)
            return Utilities.ToFix64(proximityDamageFactor);
        return shotRule.IsFar(target) ? Fix64.One / 2 : Fix64.One;
    }

    public override IAnimation? ResolveAnimation() =>
        inProximity && proximityAnimation != null
            ? AnimationBase.GetAnimation(proximityAnimation)
            : base.ResolveAnimation();

    public override void Apply(FieldTile? target) => Shoot(target, GetDamageFactor(target));

    /// <summary>Hits the stack on a tile. Effects are rolled before the damage and added after it.</summary>
    protected void Shoot(FieldTile? target, Fix64 factor)
    {
        if (StackOn(target) is not { } stack)
            return;
        var rolled = effects.PreAnimate(stack, animationSequence);
        Hit(stack, damage, factor);
        rolled.Apply(player, stack, casterCount, animationSequence);
    }
}
