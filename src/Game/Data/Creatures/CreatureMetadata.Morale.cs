namespace Hexbanner;

public sealed partial class CreatureMetadata
{
    /// <summary>
    /// The morale of each slot of an army under a hero of <paramref name="faction"/>. It depends on the relations between hero
    /// and creature, and between the creatures.
    /// </summary>
    public static void CalculateMorale<TSet>(
        CreatureFaction faction, TSet creatureSet, Func<int, TSet, CreatureMetadata?> creatureResolver, int[] target)
    {
        for (var slot = 0; slot < target.Length; slot++)
        {
            target[slot] = 0;
            if (creatureResolver(slot, creatureSet) is not { } creature)
                continue;
            var morale = MoraleForHero * Relations.GetValueOfRelationFactionAndCreature(faction, creature.faction);
            for (var other = 0; other < target.Length; other++)
                if (other != slot && creatureResolver(other, creatureSet) is { } comrade)
                {
                    var relation = Relations.GetValueOfRelation(creature.faction, comrade.faction);
                    morale += relation * (relation < 0 ? MoralePerEnemy : MoralePerFriend);
                }
            target[slot] = Math.Clamp((int)morale, -MoraleMax, MoraleMax);
        }
    }

    /// <summary>The number of creatures of a stack that take part in the battle.</summary>
    public static int ApplyMoralePenalty(int amount, int morale) =>
        Math.Min(amount, Math.Max(1, (int)((MoraleAmountPenalty[morale + MoraleMax] + 1) * amount)));
}
