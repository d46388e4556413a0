namespace Hexbanner;

// Spells that the client draws by itself.
public sealed partial class ScrollFree
{
    private const string CountKey = "countOpenedScrollSlice";
    private const int SlicesOfBeginner = 4;

    /// <summary>Whether the player only gets spells of his hero's faction, because he has drawn few so far.</summary>
    public static bool SpellsOnlyBeginner => Player.current.variables.Int(CountKey) < SlicesOfBeginner;

    /// <summary>Removes one of the stored scrolls.</summary>
    public void RefreshCount() => Take();

    /// <summary>Draws a number of spells by their weights, and gives one slice of each to the player.</summary>
    public static List<ChestResult> Consume(int countScroll)
    {
        var player = Player.current;
        var faction = Tables.GetFaction(player.currentFaction?.faction ?? CreatureFaction.Knights);
        var ofFaction = FindSpells(spell => faction.HasSpells(spell.className));
        var drawn = new List<Spell>();
        for (var i = 0; i < countScroll; i++)
        {
            var candidates = SpellsOnlyBeginner ? ofFaction : FindSpells(spell => !drawn.Contains(spell) && IsUseful(spell));
            if (candidates.Count == 0)
                candidates = ofFaction;
            if (candidates.Count == 0)
                break;
            var spell = Draw(candidates);
            candidates.Remove(spell);
            drawn.Add(spell);
            player.variables[CountKey] = player.variables.Int(CountKey) + 1;
        }
        var results = drawn.ConvertAll<ChestResult>(spell => new ChestResultScroll(spell, 1));
        Utilities.Shuffle(results);
        foreach (var result in results)
            result.Apply();
        return results;
    }

    private static List<Spell> FindSpells(Predicate<Spell> filter) =>
        Spell.FindFilterSort(filter, (one, other) => other.weight.CompareTo(one.weight));

    private static bool IsUseful(Spell spell) =>
        Tables.IsSpellAvailableForPlayer(spell.className)
        && !(spell.hasLimit && Player.current.GetAvailableSpellNew(spell.className)?.level == spell.maxLevel);

    private static Spell Draw(List<Spell> candidates) =>
        candidates[Math.Max(0, Utilities.PickByWeight(candidates.Select(spell => spell.weight), Draw))];
}
