/*
 * Fills the slots of the market one after another from the creatures that the player owns. Each
 * slot lists its rarenesses, and its candidates are narrowed by one wish after another before one
 * is picked. The random numbers are seeded with the account and the order's timestamp.
 */
namespace Hexbanner.Server;

/// <summary>Draws the creatures that the market sells: kinds that the player owns, preferring stacks that aren't full.</summary>
[Operation(9)]
internal sealed class TavernOrder : Operation
{
    public override JObject Confirm(Call call, JObject order)
    {
        var rules = call.Server.Rules["chests"].Object("tavern");
        var random = call.Random("tavern", call.Account.Id, order.Long("timestamp"));
        var player = call.Account.Belongings;
        var offered = new List<CreatureEntry>();
        // A slot without any candidate is left out, so the reply can be shorter than the list of
        // slots.
        foreach (var slot in rules.Array("slots")!)
            if (Draw([.. slot.Array()!.Select(name => Enum.Parse<CreatureRareness>(name.String()!))]) is { } creature)
                offered.Add(creature);
        return new() { ["refill"] = offered.Select(creature => (JValue)creature.Name).ToJArray() };

        // Each preference is ignored when no creature meets it.
        CreatureEntry? Draw(CreatureRareness[] rareness)
        {
            // The list starts afresh for each slot, without the creatures already offered, so none
            // appears twice.
            var owned = call.Server.Catalogue.Creatures.Values
                .Where(creature => player.Units.GetValueOrDefault(creature.Name) > 0 && !offered.Contains(creature)).ToList();
            Prefer(creature => rareness.Contains(creature.Rareness));
            Prefer(creature => !player.IsFull(creature));
            if (random.Chance(rules.Double("ofOwnSquads")))
                Prefer(creature => player.Squads.Contains(creature.Name));
            return owned.Count == 0 ? null : random.Pick(owned);

            // Earlier wishes weigh more: if all creatures of the right rareness are full, they
            // stay and the wish for room is dropped.
            void Prefer(Predicate<CreatureEntry> wish)
            {
                if (owned.Exists(wish))
                    owned = owned.FindAll(wish);
            }
        }
    }
}
