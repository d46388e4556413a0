/*
 * Opens free scrolls in two ways. The instance methods order the contents from the server, and
 * only a scroll without a price may be replaced by a local one when offline. The static Consume
 * draws spells on the spot and grants them, counting the slices in the player's variables so that
 * the first ones come from the hero's own faction.
 */
using System.Collections;

namespace Hexbanner;

public sealed partial class ScrollFree
{
    private const string OpenedSlices = "countOpenedScrollSlice";

    /// <summary>The first slices are spells of the player's own hero.</summary>
    private const int BeginnerSlices = 4;

    public static bool SpellsOnlyBeginner => Player.current.variables.Int(OpenedSlices) < BeginnerSlices;

    /// <summary>Takes a scroll that was opened.</summary>
    public void RefreshCount()
    {
        if (count == 0)
            return;
        // Checked before the count drops: a full store restarts its timer, any other keeps the
        // time gathered so far.
        if (count == MaxStored)
            _timeSinceChest = 0;
        count--;
        onUpdateScroll.Fire();
    }

    public IEnumerator Consume()
    {
        if (count == 0)
            yield break;
        var flag = new ValueRef<bool>();
        yield return Run(GenerateRemoteChestResult(free, flag, -1));
        // The scroll leaves the store only on success, so unlike a free chest it needn't be put
        // back.
        if (flag.Value)
            RefreshCount();
    }

    public IEnumerator ConsumeForOffer(GameCost extraCost, ValueRef<bool> flag, int offerId)
    {
        if (Player.current.Check(extraCost))
            yield return Run(GenerateRemoteChestResult(extraCost, flag, offerId));
    }

    /// <summary>Without the server a free scroll holds one of the simpler spells.</summary>
    private IEnumerator GenerateRemoteChestResult(GameCost cost, ValueRef<bool> flag, int offerId) =>
        Order(ChestType.ScrollFree, cost, flag, offerId, whenOffline: cost.value > 0 ? null : () => flag.Value = GrantOffline());

    private bool GrantOffline()
    {
        var spells = Tables.OfflineSpells.Where(Tables.IsSpellAvailableForPlayer).Select(Spell.Find).OfType<Spell>()
            .OrderByDescending(spell => spell.weight).ToList();
        // False leaves the flag unset, so the scroll isn't used up.
        if (spells.Count == 0)
            return false;
        // The spells here have equal chances; the weight only sorts them.
        List<ChestResult> results = [new ChestResultScroll(spells[Draw(0, spells.Count)], 1)];
        Grant(results, null);
        CommonUI.current.MakeChestResultPopup(results, ChestResultType.Spells);
        Player.current.Save(false);
        return true;
    }

    /// <summary>Draws spells and gives them at once.</summary>
    public static List<ChestResult> Consume(int countScroll)
    {
        var own = Tables.GetFaction(Player.current.currentFaction?.faction ?? CreatureFaction.Knights);
        var beginner = Spell.FindFilterSort(spell => own.HasSpells(spell.name), ByWeight);
        var (results, drawn) = (new List<ChestResult>(countScroll), new HashSet<string>());
        for (var i = 0; i < countScroll; i++)
        {
            // Asked again for each slice, because the counter rises in the loop: from 3, one slice
            // is a beginner's and the next comes from FindSpells.
            var candidates = SpellsOnlyBeginner ? beginner : FindSpells(drawn);
            if (candidates.Count == 0)
                candidates = beginner;
            if (candidates.Count == 0)
                break;
            var spell = DrawSpell(candidates);
            // Keeps the spell out of the shared beginner list, while drawn keeps it out of the
            // lists FindSpells builds later.
            candidates.Remove(spell);
            drawn.Add(spell.name);
            Player.current.variables[OpenedSlices] = Player.current.variables.Int(OpenedSlices) + 1;
            results.Add(new ChestResultScroll(spell, 1));
        }
        Utilities.Shuffle(results);
        ApplyChestResult(results);
        return results;
    }

    private static int ByWeight(Spell one, Spell other) => other.weight.CompareTo(one.weight);

    /// <summary>
    /// A limited spell at its highest level is skipped; for one the player doesn't have, the
    /// comparison with null is false and it stays in.
    /// </summary>
    private static List<Spell> FindSpells(HashSet<string> drawn) => Spell.FindFilterSort(
        spell => !drawn.Contains(spell.name) && Tables.IsSpellAvailableForPlayer(spell.name)
            && !(spell.hasLimit && Player.current.GetAvailableSpellNew(spell.name)?.level >= spell.maxLevel),
        ByWeight);

    private static Spell DrawSpell(List<Spell> candidates)
    {
        // For weights 5, 3 and 2 the draw is 0 to 9: a 6 passes the first, leaves 1 and takes the
        // second.
        var left = Draw(0, candidates.Sum(spell => spell.weight));
        foreach (var spell in candidates)
        {
            if (left < spell.weight)
                return spell;
            left -= spell.weight;
        }
        return candidates[0];
    }
}
