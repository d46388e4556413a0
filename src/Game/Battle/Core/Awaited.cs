// What effects call of stacks, actions and animations, until these land themselves: delete this file then.
namespace Hexbanner;

/// <summary>
/// Apply is the zero value, so a new ActionState counts as applied until another result is set.
/// </summary>
public enum ActionResult { Apply, Miss, Evasion }
public struct ActionState { public ActionResult result; }
/// <summary>
/// Unknown is the zero value, which keeps a reason that was not set apart from an explicit None.
/// </summary>
public enum ActionFilterTargetReason { Unknown, None, Immunity }
public enum ActionRangedProximity { Allowed, Melee, Disallowed }
/// <summary>
/// None is -1 and Physical is zero, so a default ActionDamage is physical with a range of 0 to 0,
/// and None has to be assigned.
/// </summary>
public enum ActionDamageType { None = -1, Physical, Magical, Raw }
public delegate void AfterDeathHandler(CreatureStack stack);

/// <summary>
/// As a struct it is copied on assignment, so changing a copy leaves the damage stored in an
/// ActionMelee or ActionRanged as it was.
/// </summary>
public struct ActionDamage { public ActionDamageType type; public int minValue, maxValue; }
public struct DamageInput { public int minValue, maxValue; public Fix64 damageFactor; }

public abstract class ActionBase : Component
{
    public string className = "";
    public bool isTouchAttack;
    /// <summary>
    /// True unless a subclass overrides it, so an action has to opt out.
    /// </summary>
    public virtual bool InterruptAnimation() => true;
}

public abstract class AnimatedActionBase : ActionBase;
public class ActionMelee : ActionBase { public ActionDamage damage; }

public class ActionRanged : ActionBase
{
    public ActionDamage damage;
    public ActionRangedProximity proximity;
    public float proximityDamageFactor;
    public bool _inProximity;
}

public sealed class CreatureAttributes
{
    /// <summary>
    /// These strings are the keys that Has and AddFlag take. Pass the constants, since a misspelt
    /// literal compiles and simply names another flag.
    /// </summary>
    public const string SkipTurn = "skipTurn", CantMove = "cantMove", AlwaysRetaliate = "alwaysRetaliate",
        Silence = "silence", Berserk = "berserk", Soaring = "soaring";
    public int maxHitPoints, initiative, speed, physicalDefense, magicalDefense;
    public Fix64 damageFactor, physicalDefenseFactor, magicalDefenseFactor;
    public bool Has(string flag) => false;
    public void AddFlag(string flag, int sources = 1) { }
}

public abstract class Creature : Component
{
    public CreatureMetadata metadata;
    public ActionBase? defaultAction;
    public bool isShooter;
    public CreatureStack? stack;
    public void SetIdleAnimation(string animation, string rareAnimation) { }
}

public sealed partial class CreatureStack : Component
{
    public FieldTile tile;
    public Creature creature;
    public int count;
    public bool isDead, isWaiting;
    public BattlePlayerBase? player;
    public List<CreatureStackEffect> effects = [];
    public void SetAttributesDirty() { }
    public CreatureAttributes GetEffectiveAttributes() => new();
    public void SetEffectivePlayer(BattlePlayerBase? player) { }
    public int TakeActionDamage(CreatureStack? attacker, int attackerCount, ActionBase? action, ActionDamage damage,
        Fix64 factor, AnimationSequence? sequence) => 0;
    public void TakeRawDamage(CreatureStack? attacker, ActionBase? action, int value, bool runScripts,
        bool animateCreature, AnimationSequence? sequence, GameObject? customIndicator) { }
}

public sealed class FieldTile : Component;
public class BattlePlayerBase : Component;

public sealed partial class BattleScene : Component
{
    /// <summary>
    /// The null! only quiets the compiler: the field is null until a scene is assigned, which is
    /// why ConfigureDeadVisual tests it before it moves a body.
    /// </summary>
    public static BattleScene current = null!;
    public IRandom random;
    public ActionBase? retaliation;
    public int GetDistance(FieldTile from, FieldTile to, CreatureStack? stack) => 0;
}

public abstract class AnimationBase : Component
{
    /// <summary>
    /// Hands back the reference itself, so null gives null and callers with the same reference
    /// share one object.
    /// </summary>
    public static AnimationBase? GetAnimation(AnimationBase? reference) => reference;
}

public sealed class AnimationSequence
{
    public void Play(AnimationBase? animation, CreatureStack? owner, FieldTile? target) { }
}
