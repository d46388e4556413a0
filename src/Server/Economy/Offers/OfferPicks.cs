namespace Hexbanner.Server;

/// <summary>
/// Fills in the values of an offer that depend on the player: amounts that grow with his level, and placeholders such as
/// "$squadCreature".
/// </summary>
internal sealed class OfferPicks(Call call, OpenOffer offer)
{
    private readonly Belongings player = call.Account.Belongings;
    private readonly SeededRandom random = call.Random("offer", call.Account.Id, offer.Id);

    /// <summary>Whether a placeholder has no value for this player, who then doesn't get the offer.</summary>
    public bool IsEmpty { get; private set; }

    public JValue? Resolve(JValue? value)
    {
        switch (value)
        {
            case JObject rule when rule.ContainsKey("goldUnits"):
                return Growth.Resolve(call, rule);
            case JObject map:
                var filled = new JObject(map.Count);
                foreach (var (key, inner) in map)
                    filled[key] = Resolve(inner);
                return filled;
            case JArray list:
                return list.Select(Resolve).ToJArray();
            case JString text when text.ToString().StartsWith('$'):
                var pick = Pick(text.ToString());
                IsEmpty |= pick is null;
                return pick;
            default:
                return value;
        }
    }

    private JValue? Pick(string name) => name switch
    {
        "$day" => offer.Turn,
        "$forgeKind" => random.Between(1, 4),
        "$wornAmulet" => player.FindWorn("amulet"),
        "$squadCreature" => (FindSmallestStack(player.CurrentSquad) ?? FindSmallestStack(player.Squads) ?? FindSmallestStack(player.Units.Keys))?.Name,
        "$missingCreature" => PickMissing(call.Server.Rules["offers"].Object("picks").Array(name)!),
        "$missingSkin" => call.Server.Rules["offers"].Object("picks").Array(name)!.FirstOrDefault(skin => !player.Skins.Contains(skin.String()!)),
        "$heroSpell" => PickSpell(),
        "$weapon" or "$armor" or "$belt" or "$boots" => FindKind(name[1..]),
        "$diamondItem" => FindBetterItems(GameCurrency.Diamonds).Where(item => item.Slot != "Amulet")
            .OrderByDescending(item => item.MinLevel).ThenBy(item => item.Name, StringComparer.Ordinal).FirstOrDefault()?.Name,
        _ => throw new InvalidDataException($"offers.json asks for \"{name}\"."),
    };

    /// <summary>The creature whose stack is the least full; null if all are full.</summary>
    private CreatureEntry? FindSmallestStack(IEnumerable<string> names) => names
        .Select(name => call.Server.Catalogue.Creatures.GetValueOrDefault(name)).OfType<CreatureEntry>()
        .Where(creature => !player.IsFull(creature))
        .MinBy(creature => player.Units.GetValueOrDefault(creature.Name) / (double)Math.Max(1, player.FullStack(creature)));

    private string? PickMissing(JArray names)
    {
        var rewards = new Rewards(call, random);
        string[] missing = [.. names.Select(name => name.String()!).Where(name =>
            !player.Units.ContainsKey(name) && call.Server.Catalogue.Creatures.TryGetValue(name, out var creature) && rewards.CanDraw(creature))];
        return missing.Length == 0 ? null : random.Pick(missing);
    }

    private string? PickSpell()
    {
        var spells = new Rewards(call, random).FindUnfinishedSpells([player.CurrentFaction]);
        return spells.Length == 0 ? null : spells[random.Weighted([.. spells.Select(spell => (double)spell.Weight)])].Name;
    }

    /// <summary>A kind of equipment of which the player doesn't have the best common piece for his level, or a better one.</summary>
    private string? FindKind(string slot) => FindBetterItems(GameCurrency.Gold)
        .FirstOrDefault(item => item.Tier != "None" && item.Slot.Equals(slot, StringComparison.OrdinalIgnoreCase))?.Slot;

    /// <summary>What the smith makes for this currency, if the player can wear it and has nothing as good in the same slot.</summary>
    private IEnumerable<ItemEntry> FindBetterItems(GameCurrency currency)
    {
        var catalogue = call.Server.Catalogue;
        var top = call.Server.Rules["vars"].Array("topEquipment")!;
        var owned = player.Items.Keys.Select(name => catalogue.Items[name]).ToLookup(item => item.Slot, item => item.MinLevel);
        return catalogue.Recipes.Values
            .Where(recipe => recipe.Cost.currency == currency && top.All(name => name.String() != recipe.Name))
            .Select(recipe => catalogue.Items.GetValueOrDefault(recipe.Item)).OfType<ItemEntry>()
            .Where(item => item.MinLevel <= player.Level && owned[item.Slot].All(level => level < item.MinLevel));
    }
}
