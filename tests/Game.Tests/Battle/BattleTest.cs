/*
 * Builds a field of 4 rows and a battle scene for each test, and offers helpers to fill them. Side
 * adds a player, Stack and Put place creatures and objects on tiles, and Changes describes as text
 * what effects have done to a stack. Stacks are assembled by hand here, without the scene's own
 * way of creating creatures, so Stack has to keep the lists of the scene and of the side in step.
 */
using System.Globalization;

namespace Hexbanner.Tests;

/// <summary>
/// Base of tests on a small field. Stacks are 10 walking creatures with 10 hit points each, unless the test says otherwise.
/// </summary>
public abstract class BattleTest : GameTest
{
    protected readonly Field field;
    protected readonly BattleScene scene;

    // Row 0 has the tiles x = 0 to 3, rows 1 to 3 reach from x = y / 2 to the right.
    protected BattleTest()
    {
        field = new GameObject("Field").AddComponent<Field>(made =>
        {
            made.rows = 4;
            made.columns = 5;
            made.tileWidth = 112;
            made.tileHeight = 84;
            made.tileThickness = 44;
        });
        // The scene needs its field before the maps are allocated.
        scene = new GameObject("Battle").AddComponent<BattleScene>(made => made.field = field);
        scene.AllocateMaps();
    }

    /// <summary>An animation that only takes time.</summary>
    protected sealed class Lasting(float seconds) : IAnimation
    {
        /// <summary>
        /// The time runs from the creation of the object; Play doesn't start it again.
        /// </summary>
        private readonly float end = Time.now + seconds;

        public bool isFinished => Time.now >= end;
        /// <summary>
        /// An action that waits for an event never gets one from this animation and can only go by
        /// its end.
        /// </summary>
        public string? currentEvent => null;
        public void SetAnimationSequence(AnimationSequence sequence) { }
        public void SetOwner(CreatureStack? owner) { }
        public void SetTarget(FieldTile? target) { }
        public void ReleaseAnimationSequence(AnimationSequence sequence) { }
        public void Play() { }
        public void Stop() { }
    }

    /// <summary>
    /// Coordinates outside the field give null in spite of the return type, and the test then fails
    /// where the tile is used.
    /// </summary>
    protected FieldTile Tile(int x, int y) => field.GetTileAtIndex(x, y)!;

    /// <summary>
    /// Each call adds another player to the scene, so a test calls this once per side and keeps the
    /// result.
    /// </summary>
    protected BattlePlayerBase Side(PlayerSide side)
    {
        var made = new GameObject(side.ToString()).AddComponent<BattlePlayerBase>();
        made.side = side;
        made.location = side == PlayerSide.Player ? PlayerLocation.Left : PlayerLocation.Right;
        scene.players.Add(made);
        return made;
    }

    /// <summary>
    /// Puts a stack on a tile, without a side unless one is given. Abilities and scripts are added to the creature.
    /// </summary>
    protected CreatureStack Stack(
        int x, int y, BattlePlayerBase? side = null, MoveType moveType = MoveType.Walk, Action<Creature>? set = null)
    {
        var stack = new GameObject("Stack").AddComponent<CreatureStack>();
        var creature = new GameObject("Creature", stack.transform).AddComponent<HeadlessCreature>();
        creature.moveType = moveType;
        creature.attributes.maxHitPoints = 10;
        creature.attributes.speed = 3;
        creature.gameObject.AddComponent<CreatureMetadata>(made => made.className = "Footman");
        // Runs after the defaults, so that a test can override them, but before the hit points are
        // copied and the creature is initialized. A maximum of 20 set here also gives the stack
        // 20, and added abilities are there in time for Initialize.
        set?.Invoke(creature);
        stack.creature = creature;
        stack.startPlayer = side;
        stack.count = 10;
        stack.startCount = 10;
        stack.hitPoints = creature.attributes.maxHitPoints;
        creature.Initialize(stack);
        Tile(x, y).AttachStack(stack);
        // A stack without a side belongs to no army but still takes part in the scene's lists
        // below.
        if (side != null)
        {
            side.totalArmy.Add(stack);
            side.aliveArmy.Add(stack);
        }
        scene.totalCreatures.Add(stack);
        scene.aliveCreatures.Add(stack);
        return stack;
    }

    /// <summary>Puts an object on a tile.</summary>
    protected T Put<T>(int x, int y, Action<T>? set = null) where T : Placeable, new()
    {
        var placeable = new GameObject(typeof(T).Name).AddComponent<T>(made => set?.Invoke(made));
        field.AssignPlaceable(placeable, Tile(x, y));
        return placeable;
    }

    /// <summary>The attributes that differ from the stack's base values.</summary>
    protected static string Changes(CreatureStack stack)
    {
        // Lists the new values, not the differences: a speed that falls from 3 to 2 appears as
        // "speed 2".
        var (before, after) = (stack.creature.attributes, stack.GetEffectiveAttributes());
        var changes = new List<string>();
        Compare("hit points", before.maxHitPoints, after.maxHitPoints);
        Compare("damage", before.damageFactor, after.damageFactor);
        Compare("physical", before.physicalDefense, after.physicalDefense);
        Compare("magical", before.magicalDefense, after.magicalDefense);
        Compare("physical factor", before.physicalDefenseFactor, after.physicalDefenseFactor);
        Compare("magical factor", before.magicalDefenseFactor, after.magicalDefenseFactor);
        Compare("initiative", before.initiative, after.initiative);
        Compare("speed", before.speed, after.speed);
        // Flags are listed with their counts without a comparison, so one that the creature has
        // from the start appears too.
        foreach (var (flag, count) in after.custom)
            changes.Add($"{flag} {count}");
        return string.Join(", ", changes);

        void Compare(string name, Fix64 was, Fix64 now)
        {
            // At most three decimals and a fixed culture keep the text the same on every machine:
            // a third is "0.333".
            if (was != now)
                changes.Add($"{name} {((double)now).ToString("0.###", CultureInfo.InvariantCulture)}");
        }
    }
}
