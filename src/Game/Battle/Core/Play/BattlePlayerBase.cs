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

    public virtual int level => throw new NotImplementedException();
    public virtual ISpellProvider? spellProvider => player as ISpellProvider;
    public virtual IItemProvider? itemsProvider => player as IItemProvider;

    public virtual void Configure() { }

    public void LoadArmy() => throw new NotImplementedException();

    /// <summary>Takes in a stack that joins during the battle.</summary>
    public void AddCreature(CreatureStack stack) => throw new NotImplementedException();

    public virtual void ProcessLoadedArmy(List<CreatureStack> army) { }

    public virtual void AddCreatureEffects(CreatureStack stack) => throw new NotImplementedException();

    public virtual void AddOwnCreatureEffects(CreatureStack stack) => throw new NotImplementedException();

    public virtual int GetPreset() => -1;
}
