/*
 * Holds one side of a battle and tells which stack stands at which arena slot. An army comes from
 * text through Parse or from random numbers through Draw; both end in the constructor, which
 * checks the number of stacks and picks the matching placement.
 */
using System.Globalization;

namespace Hexbanner;

/// <summary>The stacks of an army, and its hero if it has one, written as "Knights@15,Footman:48,Archer:30".</summary>
public sealed class BattleArmy
{
    private readonly BattleSlotConfiguration[] stacks;
    /// <summary>
    /// Parallel to stacks: places[i] is the arena slot of stacks[i].
    /// </summary>
    private readonly int[] places;

    public ArmyHero? hero { get; init; }

    public BattleArmy(params BattleSlotConfiguration[] stacks)
    {
        // Empty text also ends here, since Parse then passes no stacks.
        if (stacks.Length is 0 or > 7)
            throw new FormatException($"An army has 1 to 7 stacks, not {stacks.Length}.");
        this.stacks = stacks;
        places = Tables.UnitPlacement[stacks.Length - 1];
    }

    public static BattleArmy Parse(string text)
    {
        var parts = text.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries).ToList();
        // The hero may stand anywhere in the list. He is removed before the stacks are parsed; a
        // second part with "@" fails there as an invalid stack.
        var hero = parts.FindIndex(part => part.Contains('@'));
        if (hero < 0)
            return new([.. parts.Select(ParseStack)]);
        var leader = ArmyHero.Parse(parts[hero]);
        parts.RemoveAt(hero);
        return new([.. parts.Select(ParseStack)]) { hero = leader };
    }

    /// <summary>A random army: five stacks of equal leadership of creatures that players can own, and a random hero.</summary>
    public static BattleArmy Draw(IRandom random, int leadership, int heroLevel = 15)
    {
        var choice = CreatureMetadata.EnsurePalette().Where(creature => creature.CheckAvailableForPlayer()).ToList();
        var stacks = new BattleSlotConfiguration[5];
        for (var i = 0; i < stacks.Length; i++)
        {
            var drawn = random.Range(0, choice.Count);
            var creature = choice[drawn];
            // Removal keeps a creature from being drawn twice, so at least five must be available.
            choice.RemoveAt(drawn);
            // With a leadership of 1000, a creature that needs 30 gets 33; one that needs 1200
            // still gets 1.
            stacks[i] = new() { creature = creature, count = Math.Max(1, leadership / creature.leadership) };
        }
        var faction = (CreatureFaction)random.Range(1, Tables.Factions.Length);
        return new(stacks) { hero = new(faction, heroLevel) };
    }

    private static BattleSlotConfiguration ParseStack(string text)
    {
        var parts = text.Split(':');
        // NumberStyles.None accepts digits only, so signs and spaces around the number are
        // refused.
        if (parts.Length != 2 || !int.TryParse(parts[1], NumberStyles.None, null, out var count) || count == 0)
            throw new FormatException($"\"{text}\" is no stack: write a creature and a number, like Footman:48.");
        return new BattleSlotConfiguration
        {
            creature = CreatureMetadata.Find(parts[0]) ?? throw new FormatException($"There is no creature \"{parts[0]}\"."),
            count = count,
        };
    }

    /// <summary>The stack that stands at an arena's slot.</summary>
    public bool GetSlot(int index, out BattleSlotConfiguration slot)
    {
        // IndexOf gives -1 for a slot that this size of army leaves empty; the result is then
        // false.
        var place = Array.IndexOf(places, index);
        slot = place < 0 ? default : stacks[place];
        return place >= 0;
    }

    public override string ToString()
    {
        var text = string.Join(',', stacks.Select(slot => $"{slot.creature!.className}:{slot.count}"));
        return hero is null ? text : $"{hero},{text}";
    }
}
