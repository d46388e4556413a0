namespace Hexbanner;

/// <summary>What the plate of a stack shows.</summary>
public enum CreatureStackIndicationType { None, Count, Boss }

/// <summary>Called with a dead stack, after its death was carried out.</summary>
public delegate void AfterDeathHandler(CreatureStack stack);

/// <summary>
/// A number of identical creatures that move, act and die as one. It stands on one tile, takes turns, and
/// holds all that changes during a battle; what the creatures are like is in <see cref="creature"/>.
/// </summary>
public sealed partial class CreatureStack : FieldObject, IBattleSceneActor
{
    /// <summary>Key of per-action data: the target doesn't strike back at this action.</summary>
    public const string DontRetaliateKey = "DontRetaliate";

    /// <summary>Writes how each damage came about to the log.</summary>
    public static bool debugDamage;

    /// <summary>Creatures left.</summary>
    public int count;

    /// <summary>Creatures at the start: as many can be brought back.</summary>
    public int startCount;

    /// <summary>Hit points of the top creature; the others are whole.</summary>
    public int hitPoints;

    public Creature creature;

    /// <summary>The side on which the stack started.</summary>
    public BattlePlayerBase? startPlayer;

    /// <summary>The army slot that the stack came from, or null.</summary>
    public int? originalIndex;

    public bool initialized;

    // The turn.
    public int actionPointsSpent;
    public bool hasFinishedTurn;
    public bool isWaiting;

    /// <summary>The turn ends after the decision in progress.</summary>
    public bool skipTurn;

    /// <summary>Somebody else moves the stack: a trap on its way doesn't take its turn.</summary>
    public bool ignoreSkipTurn;

    /// <summary>Retaliations since the stack's last turn began.</summary>
    public int retaliated;

    /// <summary>Decides between stacks that are equal in all else that counts for the order.</summary>
    public int randomSort;

    // Life, death and origin.
    public bool isDead;
    public bool diedOfMagic;
    public bool isSummoned;
    public bool isPhantom;

    /// <summary>Fliers may pass over the stack, as over a summoned stone.</summary>
    public bool isFlyable;

    /// <summary>The stack that summoned or protects this one.</summary>
    public CreatureStack? patron;

    /// <summary>The enemy that a mechanic of its creature makes this stack look for.</summary>
    public CreatureStack? initialEnemy;

    /// <summary>An ally's faction feature works on the stack, so that a second one passes it over.</summary>
    public bool isAlliesDamageAffected;

    // What the battle did to it.
    public int totalDamaged;
    public int totalHealed;
    public int lastRoundDamaged;

    /// <summary>Hits in rounds that followed one another.</summary>
    public int consequentDamagesTaken;

    /// <summary>No rule reads it, but its draws have their place in the battle's random numbers.</summary>
    public int specialsAIDelay;

    /// <summary>In the order in which they were added.</summary>
    public List<CreatureStackEffect> effects = new(3);

    public override FieldObjectType type => FieldObjectType.Creature;
    public override bool isPassable => isDead;

    /// <summary>The side for which the stack fights now.</summary>
    public BattlePlayerBase? player => effectivePlayer != null ? effectivePlayer : startPlayer;

    public int power => count * creature.metadata.leadership;

    public int totalHitPoints => health.total;

    public bool hasEffects => effects.Count > 0;
}
