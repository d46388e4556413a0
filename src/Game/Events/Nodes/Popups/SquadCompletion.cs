namespace Hexbanner;

/// <summary>
/// Finds a squad with enough stacks of a profession: adds unused creatures of the player, and replaces those of other
/// professions, weakest first. The player's actual squad isn't changed.
/// </summary>
internal sealed class SquadCompletion
{
    private const int MaxStars = BattleStartPopup.MaxStars;

    /// <summary>The minimum strength of a replacement, relative to the stack that it replaces.</summary>
    private const float WeakestExchange = 0.65f;

    private readonly CreatureProfession profession;
    private readonly List<BattleSlotConfiguration> candidates;

    /// <summary>The resulting squad, by slot.</summary>
    public readonly BattleSlotConfiguration[] squad;

    private int stars;

    private SquadCompletion(Player player, CreatureProfession profession, bool savesStars)
    {
        this.profession = profession;
        squad = [.. Enumerable.Range(0, Player.SquadSize).Select(slot => Read(player.GetPickedUnit(slot)))];
        stars = CountStars();
        candidates = [.. player.unitsAvailable.Select(Read)
            .Where(unit => Fits(unit) && unit.creature!.faction != CreatureFaction.Unknown)
            .Where(unit => !Array.Exists(squad, picked => picked.creature == unit.creature))
            .OrderBy(unit => savesStars ? unit.creature!.level : 0).ThenByDescending(unit => Worth(unit) * unit.count)];
    }

    /// <summary>
    /// Prefers strong creatures. If they have too many stars together, those with few stars come first. Returns null if there is no
    /// such squad.
    /// </summary>
    /// <param name="need">The number of stacks that the player's squad lacks.</param>
    public static SquadCompletion? Find(Player player, CreatureProfession profession, int need) =>
        Find(player, profession, need, savesStars: false) ?? Find(player, profession, need, savesStars: true);

    private static SquadCompletion? Find(Player player, CreatureProfession profession, int need, bool savesStars)
    {
        var found = new SquadCompletion(player, profession, savesStars);
        found.Fill(ref need);
        while (need > 0 && found.SendWeakestAway())
            found.Fill(ref need);
        return need <= 0 ? found : null;
    }

    private static BattleSlotConfiguration Read(PlayerUnitData? unit) =>
        CreatureMetadata.Find(unit?.name) is { } creature ? new() { creature = creature, count = unit!.amount } : default;

    private static float Worth(BattleSlotConfiguration slot) => slot.creature!.coolness * slot.creature.leadership;

    private bool Fits(BattleSlotConfiguration slot) => slot.creature?.profession == profession;

    private bool IsOther(BattleSlotConfiguration slot) => slot.creature is { } creature && creature.profession != profession;

    private int CountStars() => squad.Sum(slot => slot.creature?.level ?? 0);

    /// <summary>Puts each candidate into the first slot that keeps the squad within the limit of stars.</summary>
    private void Fill(ref int need)
    {
        for (var i = 0; i < candidates.Count && need > 0;)
        {
            var level = candidates[i].creature!.level;
            var place = Array.FindIndex(squad, slot =>
                !Fits(slot) && stars + level - (slot.creature?.level ?? 0) <= MaxStars);
            if (place < 0)
            {
                i++;
                continue;
            }
            squad[place] = candidates[i];
            candidates.RemoveAt(i);
            stars = CountStars();
            need--;
        }
    }

    private bool SendWeakestAway()
    {
        if (!Array.Exists(squad, IsOther))
            return false;
        squad[Array.IndexOf(squad, squad.Where(IsOther).MinBy(Worth))] = default;
        stars = CountStars();
        return true;
    }

    /// <summary>Replaces a random stack of the profession by another one of similar strength, for variety.</summary>
    public void ExchangeRandomly()
    {
        int[] places = [.. Enumerable.Range(0, squad.Length).Where(slot => Fits(squad[slot]))];
        if (places.Length == 0)
            return;
        var place = places[GlobalRandom.Range(0, places.Length)];
        for (var attempt = 0; attempt < candidates.Count; attempt++)
        {
            var drawn = GlobalRandom.Range(0, candidates.Count);
            var (leaves, comes) = (squad[place], candidates[drawn]);
            if (Worth(leaves) * WeakestExchange > Worth(comes)
                || stars + comes.creature!.level - leaves.creature!.level > MaxStars)
                continue;
            squad[place] = comes;
            candidates[drawn] = leaves;
            stars = CountStars();
            return;
        }
    }
}
