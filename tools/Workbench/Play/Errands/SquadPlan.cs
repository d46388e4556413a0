namespace Hexbanner.Workbench;

/// <summary>Chooses a squad for battles with special rules, on a page of its own, so that the main squad stays unchanged.</summary>
internal sealed class SquadPlan(int page)
{
    /// <summary>The number of creatures from which a squad is chosen.</summary>
    private const int MostCandidates = 16;

    private HashSet<string> wanted = [];
    private object? purpose;

    private static Player player => Player.current;

    /// <summary>The next tap to select such a squad. Null when it is selected, or when the player can't form one.</summary>
    /// <param name="rule">Identifies the rules: the squad is chosen again when it changes.</param>
    /// <param name="isFit">Creatures that help to comply with the rules.</param>
    public Component? Prepare(
        SquadPage shown, object rule, Func<CreatureMetadata, bool> isFit, Func<IReadOnlyList<CreatureMetadata>, bool> isAllowed)
    {
        if (!Equals(purpose, rule))
        {
            purpose = rule;
            wanted = Find(isFit, isAllowed);
        }
        if (wanted.Count == 0)
            return null;
        if (shown.page != page)
            return shown.page < page ? shown.rightArrow : shown.leftArrow;
        return wanted.SetEquals(shown.creatures.Select(creature => creature.className)) ? null : shown.units[0];
    }

    /// <summary>Whether there is a squad for the last rule.</summary>
    public bool hasSquad => wanted.Count > 0;

    /// <summary>Chooses the squad again next time.</summary>
    public void Forget() => purpose = null;

    /// <summary>Replaces the creatures in the squad editor one by one, and closes it.</summary>
    public Component? Edit(ArmySelectPopup editor)
    {
        if (!hasSquad)
            return null;
        var stage = editor.GetComponentsInChildren<ArmySelectUnit>().Where(unit => unit.creature != null).ToList();
        if (stage.Find(unit => !wanted.Contains(unit.creature!.className)) is { } leaving)
            return leaving.button;
        var missing = wanted.Except(stage.Select(unit => unit.creature!.className)).FirstOrDefault();
        if (missing is null)
            return editor.closeButton;
        if (editor.GetComponentsInChildren<ArmySelectFactionUnit>().Find(cell => cell.creature != null && cell.creature.className == missing) is { } joining)
            return joining.tile.button;
        var faction = CreatureMetadata.Find(missing)!.faction;
        return editor.GetComponentsInChildren<ArmySelectFactionTab>().Find(tab => tab.faction == faction)!.button;
    }

    /// <summary>The strongest squad that the rules allow.</summary>
    private static HashSet<string> Find(Func<CreatureMetadata, bool> isFit, Func<IReadOnlyList<CreatureMetadata>, bool> isAllowed)
    {
        var owned = player.unitsAvailable.Where(unit => unit.amount > 0)
            .Select(unit => (Creature: CreatureMetadata.Find(unit.name), Worth: WorthOf(unit)))
            .Where(kind => kind.Creature != null).OrderByDescending(kind => kind.Worth).ToList();
        var kinds = owned.Where(kind => isFit(kind.Creature!)).Take(MostCandidates / 2)
            .Union(owned).Take(MostCandidates).ToList();
        var (best, most) = (new List<CreatureMetadata>(), -1f);
        for (var choice = 1; choice < 1 << kinds.Count; choice++)
        {
            if (BitOperations.PopCount((uint)choice) > Player.SquadSize)
                continue;
            var squad = kinds.Where((_, i) => (choice >> i & 1) != 0).ToList();
            var worth = squad.Sum(kind => kind.Worth);
            if (worth <= most || squad.Sum(kind => kind.Creature!.level) > Player.MaxSquadLevel)
                continue;
            List<CreatureMetadata> creatures = [.. squad.Select(kind => kind.Creature!)];
            if (isAllowed(creatures))
            {
                best = creatures;
                most = worth;
            }
        }
        return [.. best.Select(creature => creature.className)];
    }

    private static float WorthOf(PlayerUnitData unit) =>
        unit.GetAmount(0, player.mainEquipPreset) * CreatureMetadata.Find(unit.name)?.leadership ?? 0;
}
