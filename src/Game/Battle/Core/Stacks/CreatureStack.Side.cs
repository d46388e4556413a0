namespace Hexbanner;

public sealed partial class CreatureStack
{
    /// <summary>The side that controls the stack, when it isn't the original one.</summary>
    public BattlePlayerBase? effectivePlayer { get; private set; }

    /// <summary>Initializes the stack for its side. Called once.</summary>
    public void Initialize(BattlePlayerBase player)
    {
        if (initialized)
            return;
        initialized = true;
        startPlayer = player;
        startCount = count;
        specialsAIDelay = BattleScene.current.random.Range(0, 2);
        if (creature == null)
            creature = GetComponentInChildren<Creature>()!;
        if (creature != null)
        {
            creature.Initialize(this);
            creature.LookDefault();
            creature.SetIdle();
            hitPoints = GetEffectiveAttributes().maxHitPoints;
        }
        MakePlate();
    }

    /// <summary>Gives control of the stack to another side; null, or its original side, restores it.</summary>
    public void SetEffectivePlayer(BattlePlayerBase? player)
    {
        if (player == startPlayer)
            player = null;
        if (player == effectivePlayer)
            return;
        var former = this.player;
        effectivePlayer = player;
        if (former != null && this.player is { } next)
        {
            Move(former.totalArmy, next.totalArmy);
            Move(former.aliveArmy, next.aliveArmy);
            if (former.redIndication != next.redIndication)
                ShowSide(next);
        }
        BattleScene.current.RefreshExtraAffected();
    }

    private void Move(List<CreatureStack> from, List<CreatureStack> to)
    {
        if (from.Remove(this))
            to.Add(this);
    }

    /// <summary>Moves the visuals, including the z coordinate of the new row.</summary>
    public void SetPosition(float x, float y)
    {
        transform.position = new Vector3(x, y, transform.position.Z);
        creature.SetZ(BattleScene.current.field.GetZForY(y), false);
    }
}
