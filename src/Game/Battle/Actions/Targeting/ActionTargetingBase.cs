namespace Hexbanner;

/// <summary>
/// Chooses the targets of an ability or a spell: which tiles, how far the stack must walk first, how they
/// are highlighted, and what a person is told who touches a refused one.
/// </summary>
public abstract class ActionTargetingBase : Component
{
    public ActionBase action { get; protected set; }

    /// <summary>The side that acts.</summary>
    public BattlePlayerBase? player { get; protected set; }

    /// <summary>The stack that acts; a hero's spell has none.</summary>
    public CreatureStack? owner { get; protected set; }

    /// <summary>How its targets are highlighted, when not in the usual way.</summary>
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

    /// <summary>Appends the tiles that can be chosen, where the strategy can tell them all.</summary>
    public virtual void FillTargets(List<FieldTile> targets) { }

    public virtual void UpdateState() { }
    public abstract ActionTargetType GetTargetType();
    public abstract ActionTargetCheckInfo CheckTarget(FieldTile target);

    /// <summary>As <see cref="ActionBase.GetDistanceToAct"/>.</summary>
    public virtual int GetDistanceToAct(FieldTile tile, out FieldTile? from)
    {
        from = owner != null ? owner.tile : null;
        return 0;
    }

    public virtual bool ModifyTileAccent(FieldTile tile, ActionTargetCheckInfo check, ref FieldTileAccent accent)
    {
        if (check != ActionTargetCheckInfo.Action || targetAccent is not { } own)
            return Refusal.Mark(FindRefusal(tile), ref accent);
        accent = own;
        return true;
    }

    public virtual void StartWaitingState(WaitingForPlayerActionState state) { }
    public virtual void FinishWaitingState(WaitingForPlayerActionState state) { }

    /// <summary>The stacks that can be chosen in this turn.</summary>
    public virtual IEnumerable<ActionTarget> EnumerateCreatureTargets() =>
        ActionTarget.Enumerate(GetTargetType(), owner, player, GetDistanceToAct);

    public virtual bool ProcessTouch(FieldTile tile) => Refusal.Explain(FindRefusal(tile));

    /// <summary>What speaks against the stack on a tile, if people are to know.</summary>
    protected virtual Refusal? FindRefusal(FieldTile tile) => null;
}
