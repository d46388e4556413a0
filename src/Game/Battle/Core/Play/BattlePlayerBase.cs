namespace Hexbanner;

/// <summary>The role of a side, as the person at this device sees it.</summary>
public enum PlayerSide { Player, Enemy, Neutral, Ally, EnemyAlly }

/// <summary>Where a side stands. Devices send each other the names.</summary>
public enum PlayerLocation { Left, Right, Center, LeftBottom, RightBottom }

/// <summary>One side of a battle, on the object that holds its army. Without more it is the neutral side.</summary>
public partial class BattlePlayerBase : Component
{
    public PlayerSide side;
    public PlayerSide additionalSide;
    public PlayerLocation location;

    /// <summary>The hero's owner: faction, skin, level, spells and equipment.</summary>
    public IPlayerProvider? player;

    /// <summary>Every stack that the side ever had in this battle.</summary>
    public List<CreatureStack> totalArmy = [];

    public List<CreatureStack> aliveArmy = [];

    public bool lookLeft => location is not (PlayerLocation.Left or PlayerLocation.LeftBottom);

    /// <summary>Its stacks have the colour of an enemy.</summary>
    public bool redIndication => side is not (PlayerSide.Player or PlayerSide.Ally);

    public virtual int level => player?.level ?? 1;
    public virtual ISpellProvider? spellProvider => player as ISpellProvider;
    public virtual IItemProvider? itemsProvider => player as IItemProvider;

    public virtual void Configure() { }

    /// <summary>Makes the stacks that the arena has places for below this object.</summary>
    public void LoadArmy()
    {
        totalArmy.Clear();
        foreach (var builder in GetComponentsInChildren<CreatureStackBuilderBase>())
            if (builder.gameObject.activeInHierarchy && builder.Configure(this))
                totalArmy.Add(MakeStack(builder));
        ProcessLoadedArmy(totalArmy);
        aliveArmy = [.. totalArmy];
        foreach (var stack in totalArmy)
            Enlist(stack);
    }

    private CreatureStack MakeStack(CreatureStackBuilderBase builder)
    {
        var made = new GameObject("Stack", builder.transform.parent);
        made.transform.position = builder.transform.position;
        var stack = made.AddComponent<CreatureStack>();
        var creature = builder.ConfigureStack(stack, this);
        made.name = creature.metadata.className;
        creature.transform.SetParent(made.transform);
        creature.transform.position = made.transform.position;
        stack.creature = creature;
        return stack;
    }

    private void Enlist(CreatureStack stack)
    {
        stack.Initialize(this);
        stack.randomSort = BattleScene.current.random.Range(int.MinValue, int.MaxValue);
    }

    /// <summary>Takes in a stack that joins during the battle.</summary>
    public void AddCreature(CreatureStack stack)
    {
        stack.transform.SetParent(transform);
        totalArmy.Add(stack);
        aliveArmy.Add(stack);
        Enlist(stack);
    }

    /// <summary>The army is complete, but not in the battle yet.</summary>
    public virtual void ProcessLoadedArmy(List<CreatureStack> army) { }

    public virtual int GetPreset() => -1;
}
