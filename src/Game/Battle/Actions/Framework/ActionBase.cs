using System.Collections;

namespace Hexbanner;

/// <summary>
/// An ability of a stack or a spell of a hero. Call <see cref="UpdateState"/> before asking about availability or targets. The
/// queries never throw: what is impossible is unavailable, no target, or out of reach (-1).
/// </summary>
public abstract partial class ActionBase : Component, IActionReach
{
    /// <summary>The key of its localized texts, and its name in recorded decisions.</summary>
    public string _className = "";

    public QvSpriteBundle? iconSpriteBundle;
    public string iconSprite = "";
    public bool isLocked;

    /// <summary>The stack that acts; null for a hero's spell.</summary>
    public CreatureStack? owner { get; private set; }

    /// <summary>The owner, where there must be one.</summary>
    protected CreatureStack requiredOwner => owner ?? throw new InvalidOperationException($"{GetType().Name} has no owner.");

    private BattlePlayerBase? _player;

    /// <summary>The side that acts.</summary>
    public BattlePlayerBase? player => _player != null ? _player : owner != null ? owner.player : null;

    public virtual string className => _className;

    /// <summary>A melee hit, to which some stacks react at once.</summary>
    public virtual bool isTouchAttack => false;

    /// <summary>Refreshes what depends on the state of the field.</summary>
    public virtual void UpdateState() { }

    public virtual void Initialize() { }
    public virtual void SetOwner(CreatureStack? owner) => this.owner = owner;
    public virtual void SetPlayer(BattlePlayerBase? player) => _player = player;

    /// <summary>Performs the action.</summary>
    public abstract IEnumerator Logic(FieldTile? target);

    public abstract ActionTargetType GetTargetType();
    public abstract bool IsAvailable();

    /// <summary>Whether a message can explain why the action is unavailable.</summary>
    public virtual bool HasAvailabilityDescription() => false;

    public virtual string? GetAvailabilityDescription() => null;

    /// <summary>The action's own rule for a tile. Callers use <see cref="CheckTarget"/>.</summary>
    public abstract ActionTargetCheckInfo MarkTarget(FieldTile target, bool retaliation);

    /// <summary>-1 when unlimited.</summary>
    public abstract int GetChargesLeft();

    /// <summary>The remaining share of the cooldown, from 0 to 1.</summary>
    public abstract float GetCooldown();

    /// <summary>Counts one use. True when it ends the owner's turn.</summary>
    public abstract bool Consume();

    /// <summary>Whether the owner can retaliate with this action. Asked of the default action of an attacked stack.</summary>
    public virtual bool CanRetaliate() => false;

    /// <summary>Whether the target may retaliate against this action.</summary>
    public virtual bool CanProvokeRetaliation(CreatureStack retaliator) => false;

    public virtual ActionFilterTargetReason FilterTarget(FieldTile target) => ActionFilterTargetReason.None;

    /// <summary>True when the action highlights the tile in its own way.</summary>
    public virtual bool ModifyTileAccent(FieldTile tile, ActionTargetCheckInfo check, ref FieldTileAccent accent) =>
        Refusal.Mark(FindShownRefusal(tile), ref accent);

    /// <summary>Explains to the player why the touched target is refused. False when there is nothing to explain.</summary>
    public virtual bool ProcessTouch(FieldTile tile) => Refusal.Explain(FindShownRefusal(tile));

    private Refusal? FindShownRefusal(FieldTile tile) =>
        TargetRule.CanMean(GetTargetType(), owner, player, tile) ? FindRefusal(tile) : null;

    /// <summary>The reason why the stack on a tile can't be targeted, or null when there is none to show.</summary>
    protected virtual Refusal? FindRefusal(FieldTile tile) => null;

    /// <summary>Whether damage taken by the owner during the action may interrupt its animation with the hit animation.</summary>
    public virtual bool InterruptAnimation() => true;

    /// <summary>The damage that the AI expects: the average of what a preview shows, including critical hits.</summary>
    public virtual Fix64 GetAverageDamage(CreatureStack enemy)
    {
        if (owner == null || Spares(enemy))
            return Fix64.Zero;
        return CreatureStack.CalculateDamageDataWithEffects(enemy, owner, owner.count, this, GetDamageInput(enemy.tile)).expected;
    }

    public virtual ActionBase GetEffectiveAction() => this;

    /// <summary>
    /// The number of steps to walk before the action can be used on a tile, and the tile where the walk ends: 0 without walking,
    /// -1 when out of reach. Most actions are used from the owner's own tile, whatever the target.
    /// </summary>
    public virtual int GetDistanceToAct(FieldTile tile, out FieldTile? from)
    {
        from = owner != null ? owner.tile : null;
        return 0;
    }

    /// <summary>The damage that descriptions of the creature show.</summary>
    public virtual ActionDamage GetDamageDisplayInfo() => default;

    public virtual DamageInput GetDamageInput(FieldTile target) => new() { damageFactor = Fix64.One };
    public virtual HealingInput GetHealingValue(FieldTile target) => default;

    /// <summary>The stacks that can be targeted in this turn.</summary>
    public virtual List<ActionTarget> EnumerateCreatureTargets() =>
        ActionTarget.Find(GetTargetType(), owner, player, this);

    /// <summary>The effects that a use tries to put on its target.</summary>
    protected virtual IEnumerable<ActionEffect> targetEffects => [];

    /// <summary>The names of those effects of the action to which a stack is immune.</summary>
    public IEnumerable<string> FindResisted(CreatureStack stack) => targetEffects
        .Where(entry => entry.effect != null && !entry.CanApply(stack))
        .Select(static entry => entry.effect!.Describe()?.title).OfType<string>().Distinct();

    /// <summary>Whether it has an effect for several turns, of which the acting stack's current one is the first.</summary>
    public bool CountsCurrentTurn() => targetEffects.Any(static entry =>
    {
        if (entry.effect?.CreateEffectCookie() is not { } use || entry.effect.CreateEffect() is not { activateBeforeTurn: false })
            return false;
        use.OnNewTurn();
        return !use.IsOver();
    });

    /// <summary>Whether the action never harms a stack of this kind.</summary>
    public virtual bool Spares(CreatureStack stack) => false;

    /// <summary>
    /// All hits of one use on a tile, made from the tile where the owner then stands. Previews, the AI and area actions
    /// themselves use it, so it has no side effects.
    /// </summary>
    public virtual IEnumerable<ActionHit> FindHits(FieldTile from, FieldTile target) =>
        target.creature != null && !Spares(target.creature) ? [new(target.creature, GetDamageInput(target))] : [];

    // Called when a player begins to choose the target of this action.
    public virtual void StartWaitingState(WaitingForPlayerActionState state) { }
    public virtual void FinishWaitingState(WaitingForPlayerActionState state) { }

    /// <summary>The tile at which the action really ends. Called right before it starts.</summary>
    public virtual FieldTile? TileCorrection(FieldTile? target) => target;

    /// <summary>Whether and how the tile can be targeted.</summary>
    public ActionTargetCheckInfo CheckTarget(FieldTile target, bool retaliation)
    {
        var mark = MarkTarget(target, retaliation);
        var isTarget = mark is ActionTargetCheckInfo.Action or ActionTargetCheckInfo.ActionHalf;
        return !isTarget || FilterTarget(target) == ActionFilterTargetReason.None ? mark : ActionTargetCheckInfo.None;
    }

    /// <summary>Whether the action can be used on the tile from here.</summary>
    public bool CanTarget(FieldTile target, bool retaliation) =>
        CheckTarget(target, retaliation) is ActionTargetCheckInfo.Action or ActionTargetCheckInfo.ActionHalf;
}
