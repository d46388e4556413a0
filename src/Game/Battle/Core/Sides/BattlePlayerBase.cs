namespace Hexbanner;

/// <summary>The role of a side, from the point of view of this device.</summary>
public enum PlayerSide { Player, Enemy, Neutral, Ally, EnemyAlly }

/// <summary>The position of a side on the field. The names are part of the network protocol.</summary>
public enum PlayerLocation { Left, Right, Center, LeftBottom, RightBottom }

/// <summary>One side of a battle; a component of the army's object. The base class itself is the neutral side.</summary>
public partial class BattlePlayerBase : Component
{
    public PlayerSide side;
    public PlayerSide additionalSide;
    public PlayerLocation location;

    /// <summary>The hero's owner: faction, skin, level, spells and equipment.</summary>
    public IPlayerProvider? player;

    /// <summary>All stacks that the side has had in this battle.</summary>
    public List<CreatureStack> totalArmy = [];

    public List<CreatureStack> aliveArmy = [];

    public bool lookLeft => location is not (PlayerLocation.Left or PlayerLocation.LeftBottom);

    /// <summary>Its stacks are shown in the colours of an enemy.</summary>
    public bool redIndication => side is not (PlayerSide.Player or PlayerSide.Ally);

    public virtual int level => player?.level ?? 1;
    public virtual ISpellProvider? spellProvider => player as ISpellProvider;
    public virtual IItemProvider? itemsProvider => player as IItemProvider;

    public virtual void Configure() { }

    /// <summary>Creates the stacks that the arena defines below this object.</summary>
    public void LoadArmy()
    {
        totalArmy.Clear();
        foreach (var builder in GetComponentsInChildren<CreatureStackBuilderBase>())
            if (builder.gameObject.activeInHierarchy && builder.Configure(this))
                totalArmy.Add(MakeStack(builder));
        ProcessLoadedArmy(totalArmy);
        aliveArmy = [.. totalArmy];
        foreach (var stack in totalArmy)
            InitializeStack(stack);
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

    private void InitializeStack(CreatureStack stack)
    {
        stack.Initialize(this);
        stack.randomSort = BattleScene.current.random.Range(int.MinValue, int.MaxValue);
    }

    /// <summary>Adds a stack that joins during the battle.</summary>
    public void AddCreature(CreatureStack stack)
    {
        stack.transform.SetParent(transform);
        totalArmy.Add(stack);
        aliveArmy.Add(stack);
        InitializeStack(stack);
    }

    /// <summary>Called when the army is complete, before its stacks join the battle.</summary>
    public virtual void ProcessLoadedArmy(List<CreatureStack> army) { }

    public virtual int GetPreset() => -1;
}
