using System.Collections;

namespace Hexbanner;

/// <summary>
/// An ability of a stack or a spell of a hero. Whoever asks about availability or targets calls
/// <see cref="UpdateState"/> first. An action answers and never fails: what is impossible is unavailable, no
/// target, or out of reach (-1).
/// </summary>
public abstract partial class ActionBase : Component
{
    /// <summary>Names texts and decisions.</summary>
    public string _className = "";

    public QvSpriteBundle? iconSpriteBundle;
    public string iconSprite = "";
    public bool isLocked;

    /// <summary>The stack that acts; a hero's spell has none.</summary>
    public CreatureStack? owner { get; private set; }

    private BattlePlayerBase? _player;

    /// <summary>The side that acts.</summary>
    public BattlePlayerBase? player => _player != null ? _player : owner != null ? owner.player : null;

    public virtual string className => _className;

    /// <summary>A hit by contact, against which some stacks strike back at once.</summary>
    public virtual bool isTouchAttack => false;

    /// <summary>Renews what depends on the field.</summary>
    public virtual void UpdateState() { }

    public virtual void Initialize() { }
    public virtual void SetOwner(CreatureStack? owner) => this.owner = owner;
    public virtual void SetPlayer(BattlePlayerBase? player) => _player = player;

    /// <summary>Performs the action.</summary>
    public abstract IEnumerator Logic(FieldTile? target);

    public abstract ActionTargetType GetTargetType();
    public abstract bool IsAvailable();

    /// <summary>Whether there is a reason to tell why the action can't be used.</summary>
    public virtual bool HasAvailabilityDescription() => false;

    public virtual string? GetAvailabilityDescription() => null;

    /// <summary>The action's own answer about a tile; ask <see cref="CheckTarget"/>.</summary>
    public abstract ActionTargetCheckInfo MarkTarget(FieldTile target, bool retaliation);

    /// <summary>-1 without a limit.</summary>
    public abstract int GetChargesLeft();

    /// <summary>The share of the cooldown that is still to run.</summary>
    public abstract float GetCooldown();

    /// <summary>Counts a use. True when it ends the owner's turn.</summary>
    public abstract bool Consume();

    /// <summary>Asked of a stack's default action when the stack is attacked.</summary>
    public virtual bool CanRetaliate() => false;

    /// <summary>Whether the target may strike back at this action.</summary>
    public virtual bool CanProvokeRetaliation(CreatureStack retaliator) => false;

    public virtual ActionFilterTargetReason FilterTarget(FieldTile target) => ActionFilterTargetReason.None;

    /// <summary>True when the action highlights the tile in its own way.</summary>
    public virtual bool ModifyTileAccent(FieldTile tile, ActionTargetCheckInfo check, ref FieldTileAccent accent) =>
        Refusal.Mark(FindRefusal(tile), ref accent);

    /// <summary>True when the touch was answered, with the reason why the target is refused.</summary>
    public virtual bool ProcessTouch(FieldTile tile) => Refusal.Explain(FindRefusal(tile));

    /// <summary>What speaks against the stack on a tile, if people are to know.</summary>
    protected virtual Refusal? FindRefusal(FieldTile tile) => null;

    /// <summary>Damage that the owner takes meanwhile may play its hit animation.</summary>
    public virtual bool InterruptAnimation() => true;

    /// <summary>What the computer expects the action to take off an enemy.</summary>
    public virtual Fix64 GetAverageDamage(CreatureStack enemy) => Fix64.Zero;

    public virtual ActionBase GetEffectiveAction() => this;

    /// <summary>
    /// Steps to walk before the action can be used on a tile, and where it is used from: 0 from here,
    /// -1 when it is out of reach. Most actions are used from where the owner stands, whatever the tile.
    /// </summary>
    public virtual int GetDistanceToAct(FieldTile tile, out FieldTile? from)
    {
        from = owner != null ? owner.tile : null;
        return 0;
    }

    public virtual ActionDamage GetDamageDisplayInfo() => default;
    public virtual DamageInput GetDamageInput(FieldTile target) => new() { damageFactor = Fix64.One };
    public virtual HealingInput GetHealingValue(FieldTile target) => default;

    /// <summary>The stacks that the action can be used on in this turn.</summary>
    public virtual IEnumerable<ActionTarget> EnumerateCreatureTargets() =>
        ActionTarget.Enumerate(GetTargetType(), owner, player, GetDistanceToAct);

    /// <summary>
    /// Whom an action that strikes more than its target would hit, aimed at a tile from another. Asking changes
    /// nothing; whom chance picks isn't named.
    /// </summary>
    public virtual IEnumerable<CreatureStack> FindVictims(FieldTile from, FieldTile target) => [];

    // Around the choice of a person.
    public virtual void StartWaitingState(WaitingForPlayerActionState state) { }
    public virtual void FinishWaitingState(WaitingForPlayerActionState state) { }

    /// <summary>The tile at which the action really ends; asked right before it starts.</summary>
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
