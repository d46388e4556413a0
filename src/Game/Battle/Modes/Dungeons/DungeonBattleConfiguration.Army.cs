namespace Hexbanner;

// Generates the armies of dungeons. They exist before the battle does, so the global random generator is used.
public partial class DungeonBattleConfiguration
{
    /// <summary>A creature that can be picked, with its weight.</summary>
    public readonly record struct Unit(CreatureMetadata meta, int weight);

    public static void CreateDungeonArmy(DungeonData data, bool repeatUnit, out List<BattleSlotConfiguration> slots)
    {
        slots = [];
        var (count, ranged) = (PickStackCount(data), PickShooterCount(data));
        SelectCreatures(data, out var shooters, out var fighters);
        AddSlots(data, shooters, ranged, slots, repeatUnit);
        AddSlots(data, fighters, count - ranged, slots, repeatUnit);
    }

    public static int PickStackCount(DungeonData data) => PickCount(data.minStacks, data.maxStacks);

    public static int PickShooterCount(DungeonData data) => PickCount(data.minRangedStacks, data.maxRangedStacks);

    private static int PickCount(int fewest, int most) => PickBetween(Math.Max(0, fewest), most);

    /// <summary>A random integer; both bounds are inclusive.</summary>
    private static int PickBetween(int from, int to) => to > from ? GlobalRandom.Range(from, to + 1) : from;

    public static void SelectCreatures(DungeonData data, out List<Unit> ranged, out List<Unit> melee)
    {
        ranged = [];
        melee = [];
        foreach (var entry in data.creatures ?? [])
            if (CreatureMetadata.Find(entry.name) is { } creature)
                (creature.creature.isShooter ? ranged : melee).Add(new(creature, Math.Max(1, entry.weight)));
    }

    /// <summary>Adds stacks until there are enough, or the pool is empty.</summary>
    /// <param name="repeatUnit">Whether a creature can be picked several times.</param>
    public static void AddSlots(
        DungeonData data, List<Unit> pool, int count, List<BattleSlotConfiguration> slots, bool repeatUnit)
    {
        for (; count > 0 && PickUnit(pool, repeatUnit) is { meta: { } creature }; count--)
            slots.Add(new() { creature = creature, count = Math.Max(1, PickLeadership(data) / Math.Max(1, creature.leadership)) });
    }

    public static Unit? PickUnit(List<Unit> pool, bool repeatUnit)
    {
        var drawn = Utilities.PickByWeight(pool.Select(unit => unit.weight), GlobalRandom.Range);
        if (drawn < 0)
            return null;
        var unit = pool[drawn];
        if (!repeatUnit)
            pool.RemoveAt(drawn);
        return unit;
    }

    /// <summary>The random leadership of one stack.</summary>
    public static int PickLeadership(DungeonData data)
    {
        var leadership = PickBetween(data.minStackLeadership, data.maxStackLeadership);
        if (data.leadershipBonus > 0)
            leadership += data.leadershipBonus * Player.current.level;
        if (data.leadershipWin > 0 && data.countWin > 0)
            leadership += data.leadershipWin * data.countWin;
        return Math.Max(1, leadership);
    }

    /// <summary>Maps the slots of the field to the entries of an army.</summary>
    public sealed class Formation(int[] formation)
    {
        /// <summary>Indices into <see cref="formations"/>, by the number of stacks and of ranged stacks.</summary>
        private static readonly int[][] formationsIndex =
        [
            [0], [1, 1], [2, 2, 2], [3, 3, 4, 4], [5, 5, 5, 5, 5], [6, 6, 7, 8, 9, 9], [10, 10, 10, 10, 10, 10, 10],
            [11, 11, 11, 11, 11, 11, 11, 11],
        ];

        private static readonly int[][] formations =
        [
            [], [0], [1, 2], [0, 3, 4], [3, 4, 0], [1, 4, 3, 2], [0, 1, 2, 3, 4], [1, 2, 0, 3, 4], [0, 3, 4, 1, 2], [1, 2, 3, 4, 0],
            [0, 1, 2, 3, 4, 5], [0, 1, 2, 3, 4, 5, 6],
        ];

        public int slotCount => formation.Length;

        /// <summary>The index of the army's entry at a slot, or -1.</summary>
        public int this[int slot] => Array.IndexOf(formation, slot);

        internal static Formation For(int stacks, int ranged) => new(formations[formationsIndex[stacks][ranged]]);
    }

    /// <summary>Arranges the first seven stacks of an army.</summary>
    public static Formation MakeFormation(List<BattleSlotConfiguration> slots)
    {
        var total = Math.Min(slots.Count, EnemySlots);
        var ranged = slots.Count(slot => slot.creature != null && slot.creature.creature.isShooter);
        return Formation.For(total, Math.Min(ranged, total));
    }
}
