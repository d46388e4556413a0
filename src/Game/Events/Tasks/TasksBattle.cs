/*
 * Defines the tasks that advance when a battle ends. TasksBattle creates a Progress that listens
 * to the player's onBattleEnd while its task is in a slot, and adds what the definition's Count
 * returns for the two armies. Below it, TasksWonBattle turns a win with a fitting army into 1, and
 * TasksKilling sums a value over the dead enemy stacks, so most concrete tasks only supply Fits or
 * the Count of a single stack.
 */
namespace Hexbanner;

/// <summary>A task that counts something at the end of each battle, except those with <see cref="BattleScene.disableTasks"/>.</summary>
public abstract class TasksBattle : TasksLevelCondition
{
    protected abstract int goal { get; }

    /// <summary>Returns how much a battle that has just ended adds to the task's count.</summary>
    protected abstract int Count(BattleScene scene, List<CreatureStack> own, List<CreatureStack> enemies);

    public override TasksProgress CreateProgress() => new Progress(this);

    /// <summary>
    /// The goal is read once, when the progress is created, and passed to the base class; Count is
    /// asked of the definition after each battle.
    /// </summary>
    private sealed class Progress(TasksBattle definition) : TasksCountProgress(definition.goal)
    {
        public override TasksBase task => definition;

        /// <summary>
        /// Task.Put calls this when the task enters a slot.
        /// </summary>
        public override void Initialize(Player player) => player.onBattleEnd.AddListener(OnBattleEnd);

        /// <summary>
        /// Has to undo Initialize exactly; otherwise a task that was changed or rewarded would go
        /// on counting battles.
        /// </summary>
        public override void Deactivate(Player player) => player.onBattleEnd.RemoveListener(OnBattleEnd);

        private void OnBattleEnd(BattleScene scene)
        {
            // Without both armies there is nothing to count, so such a battle leaves the progress
            // as it is.
            if (scene != null && !scene.disableTasks
                && scene.userPlayer is { totalArmy: { } own } && scene.cpuPlayer is { totalArmy: { } enemies })
                Add(definition.Count(scene, own, enemies));
        }
    }
}

/// <summary>A task that counts won battles in which the player's army fulfils a condition.</summary>
public abstract class TasksWonBattle : TasksBattle
{
    public int countWin;

    protected override int goal => countWin;

    /// <summary>
    /// Asked only after a win, as Count tests the result first.
    /// </summary>
    protected abstract bool Fits(List<CreatureStack> army);

    protected override int Count(BattleScene scene, List<CreatureStack> own, List<CreatureStack> enemies) =>
        BattleResult.win && Fits(own) ? 1 : 0;

    /// <summary>The creatures with which the army began, without summoned ones.</summary>
    protected static IEnumerable<CreatureMetadata> GetOwnCreatures(List<CreatureStack> army) =>
        army.Where(stack => !stack.isSummoned).Select(stack => stack.creature.metadata);
}

public sealed class TasksAllUnitAlive : TasksBattle
{
    public int target;

    protected override int goal => target;

    /// <summary>
    /// One lost stack spoils the battle, but a dead summoned one doesn't. The test for an empty
    /// army is needed because Exists finds no dead stack there and the win would count.
    /// </summary>
    protected override int Count(BattleScene scene, List<CreatureStack> own, List<CreatureStack> enemies) =>
        BattleResult.win && own.Count > 0 && !own.Exists(stack => stack is { isDead: true, isSummoned: false }) ? 1 : 0;
}

public sealed class TasksArmySize : TasksWonBattle
{
    public int armySize;

    /// <summary>
    /// The number must match exactly. Dead stacks are included: an army of three that wins with one
    /// left still has size 3.
    /// </summary>
    protected override bool Fits(List<CreatureStack> army) => GetOwnCreatures(army).Count() == armySize;
}

public sealed class TasksFaction : TasksWonBattle
{
    public CreatureFaction faction;

    /// <summary>
    /// A single own stack of another faction spoils the win; summoned ones are left out before the
    /// test.
    /// </summary>
    protected override bool Fits(List<CreatureStack> army) => GetOwnCreatures(army).All(creature => creature.faction == faction);
}

public sealed class TasksProfession : TasksWonBattle
{
    public CreatureProfession profession;

    protected override bool Fits(List<CreatureStack> army) => GetOwnCreatures(army).All(creature => creature.profession == profession);
}

public sealed class TasksStars : TasksWonBattle
{
    /// <summary>The most stars that the creatures may have together.</summary>
    public int countStar;

    /// <summary>
    /// Each stack adds its creature's level once, however many creatures it has. With countStar 5,
    /// levels 2 and 3 fit, while three stacks of level 2 make 6 and don't.
    /// </summary>
    protected override bool Fits(List<CreatureStack> army) => GetOwnCreatures(army).Sum(creature => creature.level) <= countStar;
}

/// <summary>A task that counts dead enemy stacks, in lost battles too.</summary>
public abstract class TasksKilling : TasksBattle
{
    public int target;

    protected override int goal => target;

    /// <summary>Returns how much a dead enemy stack adds to the task's count.</summary>
    protected abstract int Count(CreatureStack enemy);

    /// <summary>
    /// Sum uses the overload for a single stack. Neither the result of the battle nor isSummoned is
    /// tested, so summoned enemies count as well.
    /// </summary>
    protected override int Count(BattleScene scene, List<CreatureStack> own, List<CreatureStack> enemies) =>
        enemies.Where(enemy => enemy.isDead).Sum(Count);
}

public sealed class TasksKillingCreatureSquads : TasksKilling
{
    /// <summary>
    /// A stack adds 1 whatever its size.
    /// </summary>
    protected override int Count(CreatureStack enemy) => 1;
}

public sealed class TasksKillingCreature : TasksKilling
{
    public CreatureName[] creature = [];

    /// <summary>
    /// Counts the entries of the list that name this creature, so it gives 0 or 1 as long as no
    /// name is listed twice. An empty list matches nothing.
    /// </summary>
    protected override int Count(CreatureStack enemy) => creature.Count(kind => kind.name == enemy.creature.metadata.className);
}

public sealed class TasksKillingCreatureFactions : TasksKilling
{
    public CreatureFaction faction;

    protected override int Count(CreatureStack enemy) => enemy.creature.metadata.faction == faction ? 1 : 0;
}

public sealed class TasksKillingCreatureProfessions : TasksKilling
{
    public CreatureProfession profession;

    protected override int Count(CreatureStack enemy) => enemy.creature.metadata.profession == profession ? 1 : 0;
}

public sealed class TasksKillingCreaturePassives : TasksKilling
{
    public CreaturePassive passive;

    /// <summary>
    /// Compared by id alone, so other differences between two passives don't matter.
    /// </summary>
    protected override int Count(CreatureStack enemy) => enemy.creature.metadata.passives.Count(one => one.id == passive.id);
}

public sealed class TasksKillMagic : TasksKilling
{
    protected override int Count(CreatureStack enemy) => enemy.diedOfMagic ? 1 : 0;
}

/// <summary>Counts the hero's spells by the side on which they were cast.</summary>
public sealed class TasksSpells : TasksBattle
{
    public int target;
    public ActionTargetType targetType;

    protected override int goal => target;

    /// <summary>
    /// Takes the totals that the scene has kept, not the armies, and counts in lost battles too.
    /// With 3 spells on enemies and 2 on allies, AnyCreature gives 5; a target type not listed here
    /// adds nothing.
    /// </summary>
    protected override int Count(BattleScene scene, List<CreatureStack> own, List<CreatureStack> enemies) => targetType switch
    {
        ActionTargetType.Enemy => scene.spellsAppliedEnemy,
        ActionTargetType.Ally => scene.spellsAppliedAlly,
        ActionTargetType.AnyCreature => scene.spellsAppliedEnemy + scene.spellsAppliedAlly,
        _ => 0,
    };
}
