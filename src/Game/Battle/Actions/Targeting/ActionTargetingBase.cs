namespace Hexbanner;

/// <summary>
/// Chooses the targets of an ability or a spell: the valid tiles, how far the stack must walk first, how tiles are highlighted,
/// and which message explains a refused one.
/// </summary>
public abstract class ActionTargetingBase : Component, IActionReach
{
    public ActionBase action { get; protected set; }

    /// <summary>The side that acts.</summary>
    public BattlePlayerBase? player { get; protected set; }

    /// <summary>The stack that acts; null for a hero's spell.</summary>
    public CreatureStack? owner { get; protected set; }

    /// <summary>The highlight of its targets, when it differs from the default.</summary>
    protected virtual FieldTileAccent? targetAccent => null;

    public virtual void Initialize(ActionBase action)
    {
        this.action = action;
        owner = action.owner;
        player = action.player;
    }

    public virtual void SetOwner(CreatureStack? owner)
    {
        this.owner = owner;
        if (owner != null && owner.startPlayer != null)
            player = owner.startPlayer;
    }

    /// <summary>Appends the valid target tiles, if the component can enumerate them.</summary>
    public virtual void FillTargets(List<FieldTile> targets) { }

    public virtual void UpdateState() { }
    public abstract ActionTargetType GetTargetType();
    public abstract ActionTargetCheckInfo CheckTarget(FieldTile target);

    /// <inheritdoc/>
    public virtual int GetDistanceToAct(FieldTile tile, out FieldTile? from)
    {
        from = owner != null ? owner.tile : null;
        return 0;
    }

    public virtual bool ModifyTileAccent(FieldTile tile, ActionTargetCheckInfo check, ref FieldTileAccent accent)
    {
        if (check != ActionTargetCheckInfo.Action || targetAccent is not { } own)
            return Refusal.Mark(FindShownRefusal(tile), ref accent);
        accent = own;
        return true;
    }

    public virtual void StartWaitingState(WaitingForPlayerActionState state) { }
    public virtual void FinishWaitingState(WaitingForPlayerActionState state) { }

    /// <summary>The stacks that can be targeted in this turn.</summary>
    public virtual List<ActionTarget> EnumerateCreatureTargets() =>
        ActionTarget.Find(GetTargetType(), owner, player, this);

    public virtual bool ProcessTouch(FieldTile tile) => Refusal.Explain(FindShownRefusal(tile));

    private Refusal? FindShownRefusal(FieldTile tile) =>
        TargetRule.CanMean(GetTargetType(), owner, player, tile) ? FindRefusal(tile) : null;

    /// <summary>The reason why the stack on a tile can't be targeted, or null when there is none to show.</summary>
    protected virtual Refusal? FindRefusal(FieldTile tile) => null;
}
