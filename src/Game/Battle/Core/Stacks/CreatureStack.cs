namespace Hexbanner;

/// <summary>The kind of plate shown at a stack.</summary>
public enum CreatureStackIndicationType { None, Count, Boss }

/// <summary>Called after the death of a stack was processed.</summary>
public delegate void AfterDeathHandler(CreatureStack stack);

/// <summary>
/// A number of identical creatures that move, act and die as one unit. It occupies one tile, takes turns, and holds all state
/// that changes during a battle; the constant data is in <see cref="creature"/>.
/// </summary>
public sealed partial class CreatureStack : FieldObject, IBattleSceneActor
{
    /// <summary>Key of per-action data: the target doesn't retaliate against this action.</summary>
    public const string DontRetaliateKey = "DontRetaliate";

    /// <summary>Logs the details of each damage calculation.</summary>
    public static bool debugDamage;

    /// <summary>The number of living creatures.</summary>
    public int count;

    /// <summary>The number of creatures at the start, which is the limit for resurrection.</summary>
    public int startCount;

    /// <summary>Hit points of the top creature; all others are at their maximum.</summary>
    public int hitPoints;

    public Creature creature;

    /// <summary>The original side of the stack.</summary>
    public BattlePlayerBase? startPlayer;

    /// <summary>The army slot of the stack, or null.</summary>
    public int? originalIndex;

    public bool initialized;

    // The state of the current turn.
    public int actionPointsSpent;
    public bool hasFinishedTurn;
    public bool isWaiting;

    /// <summary>The turn ends after the current decision.</summary>
    public bool skipTurn;

    /// <summary>The stack is being moved by something else: a trap on its way doesn't cost it its turn.</summary>
    public bool ignoreSkipTurn;

    /// <summary>The number of retaliations since the stack's last turn began.</summary>
    public int retaliated;

    /// <summary>The final tie-breaker in the turn order.</summary>
    public int randomSort;

    // Life, death and origin.
    public bool isDead;
    public bool diedOfMagic;
    public bool isSummoned;
    public bool isPhantom;

    /// <summary>Flying stacks may cross this one, for example a summoned stone.</summary>
    public bool isFlyable
    {
        get;
        set
        {
            field = value;
            if (tile != null)
                tile.field.version++;
        }
    }

    /// <summary>The stack that summoned or protects this one.</summary>
    public CreatureStack? patron;

    /// <summary>The enemy that this stack prefers, set by a rule of its creature.</summary>
    public CreatureStack? initialEnemy;

    /// <summary>A faction bonus of an ally already applies, so that a second one is ignored.</summary>
    public bool isAlliesDamageAffected => FindEffect(AttackAllyEffect.Id) is not null;

    // The total damage taken in the battle.
    public int totalDamaged;
    public int totalHealed;
    public int lastRoundDamaged;

    /// <summary>The number of hits in consecutive rounds.</summary>
    public int consequentDamagesTaken;

    /// <summary>Unused by the rules, but its random numbers are part of the battle's sequence.</summary>
    public int specialsAIDelay;

    /// <summary>In the order in which they were added.</summary>
    public List<CreatureStackEffect> effects = new(3);

    public override FieldObjectType type => FieldObjectType.Creature;
    public override bool isPassable => isDead;

    /// <summary>The side that currently controls the stack.</summary>
    public BattlePlayerBase? player => effectivePlayer != null ? effectivePlayer : startPlayer;

    public int power => count * creature.metadata.leadership;

    public int totalHitPoints => health.total;

    public bool hasEffects => effects.Count > 0;
}
