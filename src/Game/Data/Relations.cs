/*
 * Answers how one faction feels about another, from two fixed tables: one for creatures among
 * themselves, one for a hero towards creatures. Each table starts with 1 for a faction towards
 * itself and 0 towards the others, then chained Add calls overwrite the hostile pairs with
 * negative values. Both are built once, when the class is initialized, and only read through the
 * two public getters.
 */
namespace Hexbanner;

/// <summary>The relations between the factions, which determine morale.</summary>
public sealed class Relations
{
    /// <summary>
    /// Relations have a direction, so each side needs its own entry: Knights to Rogues is -0.8, but
    /// Rogues to Knights -0.4. Undead are disliked by Knights and Pirates, yet dislike nobody here.
    /// </summary>
    private static readonly Relations _relationsUnits = FriendsOfTheirOwn()
        .Add(CreatureFaction.Knights, CreatureFaction.Rogues, -0.8f)
        .Add(CreatureFaction.Knights, CreatureFaction.Undead, -0.4f)
        .Add(CreatureFaction.Academy, CreatureFaction.Northern, -0.8f)
        .Add(CreatureFaction.Academy, CreatureFaction.Dwarf, -0.4f)
        .Add(CreatureFaction.Pirates, CreatureFaction.Undead, -0.8f)
        .Add(CreatureFaction.Pirates, CreatureFaction.Orcs, -0.4f)
        .Add(CreatureFaction.Rogues, CreatureFaction.Knights, -0.4f)
        .Add(CreatureFaction.Rogues, CreatureFaction.Northern, -0.4f)
        .Add(CreatureFaction.Orcs, CreatureFaction.Pirates, -0.4f)
        .Add(CreatureFaction.Orcs, CreatureFaction.Elves, -0.4f)
        .Add(CreatureFaction.Northern, CreatureFaction.Academy, -0.8f)
        .Add(CreatureFaction.Northern, CreatureFaction.Rogues, -0.4f)
        .Add(CreatureFaction.Elves, CreatureFaction.Orcs, -0.4f)
        .Add(CreatureFaction.Elves, CreatureFaction.Demons, -0.4f)
        .Add(CreatureFaction.Demons, CreatureFaction.Elves, -0.4f)
        .Add(CreatureFaction.Demons, CreatureFaction.Dwarf, -0.4f)
        .Add(CreatureFaction.Dwarf, CreatureFaction.Academy, -0.4f)
        .Add(CreatureFaction.Dwarf, CreatureFaction.Demons, -0.4f);

    /// <summary>
    /// Here each faction has exactly one disliked faction, at the full -1.
    /// </summary>
    private static readonly Relations _relationsFactionAndUnits = FriendsOfTheirOwn()
        .Add(CreatureFaction.Knights, CreatureFaction.Rogues, -1)
        .Add(CreatureFaction.Academy, CreatureFaction.Northern, -1)
        .Add(CreatureFaction.Pirates, CreatureFaction.Orcs, -1)
        .Add(CreatureFaction.Rogues, CreatureFaction.Knights, -1)
        .Add(CreatureFaction.Undead, CreatureFaction.Pirates, -1)
        .Add(CreatureFaction.Orcs, CreatureFaction.Elves, -1)
        .Add(CreatureFaction.Northern, CreatureFaction.Academy, -1)
        .Add(CreatureFaction.Elves, CreatureFaction.Undead, -1)
        .Add(CreatureFaction.Demons, CreatureFaction.Dwarf, -1)
        .Add(CreatureFaction.Dwarf, CreatureFaction.Demons, -1);

    private readonly Dictionary<uint, float> _storage = [];

    /// <summary>
    /// Packs the pair into one number, the second faction in the upper 16 bits. Values 2 and 3 give
    /// 196610, swapped 131075, so the order of arguments matters.
    /// </summary>
    public static uint MakeKey(CreatureFaction faction1, CreatureFaction faction2) =>
        ((uint)faction2 << 16) | ((uint)faction1 & 0xFFFF);

    public Relations Add(CreatureFaction faction1, CreatureFaction faction2, float value)
    {
        // The indexer replaces the 0 that FriendsOfTheirOwn has already stored; Dictionary.Add
        // would throw on the existing key.
        _storage[MakeKey(faction1, faction2)] = value;
        return this;
    }

    /// <summary>The relation of a creature of the first faction to one of the second.</summary>
    public static float GetValueOfRelation(CreatureFaction f1, CreatureFaction f2) => _relationsUnits.Get(f1, f2);

    /// <summary>The relation of a hero of the first faction to a creature of the second.</summary>
    public static float GetValueOfRelationFactionAndCreature(CreatureFaction f1, CreatureFaction f2) =>
        _relationsFactionAndUnits.Get(f1, f2);

    /// <summary>
    /// A pair that was never stored counts as neutral, 0. That includes a faction missing from
    /// AvailableFactions, even towards itself.
    /// </summary>
    private float Get(CreatureFaction f1, CreatureFaction f2) => _storage.GetValueOrDefault(MakeKey(f1, f2));

    /// <summary>
    /// Stores all 100 ordered pairs of the ten available factions.
    /// </summary>
    private static Relations FriendsOfTheirOwn()
    {
        var relations = new Relations();
        foreach (var faction in CreatureMetadata.AvailableFactions)
            foreach (var other in CreatureMetadata.AvailableFactions)
                relations.Add(faction, other, faction == other ? 1 : 0);
        return relations;
    }
}
