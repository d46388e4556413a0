namespace Hexbanner.Workbench;

/// <summary>How scripted players choose a squad and form it in the editor.</summary>
internal static class SquadChoice
{
    /// <summary>The creatures that the player owns, the most valuable first.</summary>
    public static List<(CreatureMetadata Creature, float Worth)> FindOwned(Func<PlayerUnitData, float> worthOf) =>
    [
        .. Player.current.unitsAvailable.Where(unit => unit.amount > 0 && CreatureMetadata.Find(unit.name) is not null)
            .Select(unit => (Creature: CreatureMetadata.Find(unit.name)!, Worth: worthOf(unit))).OrderByDescending(kind => kind.Worth),
    ];

    /// <summary>The squad with the highest total value within the limits of size and stars; empty if none is allowed.</summary>
    /// <param name="candidates">At most 16: all their combinations are compared.</param>
    /// <param name="isAllowed">Further rules; null for none.</param>
    public static HashSet<string> FindBest(
        List<(CreatureMetadata Creature, float Worth)> candidates, Func<IReadOnlyList<CreatureMetadata>, bool>? isAllowed = null)
    {
        List<CreatureMetadata> best = [];
        var most = -1f;
        for (var choice = 1; choice < 1 << candidates.Count; choice++)
        {
            if (BitOperations.PopCount((uint)choice) > Player.SquadSize)
                continue;
            var stars = 0;
            var worth = 0f;
            for (var i = 0; i < candidates.Count; i++)
                if ((choice >> i & 1) != 0)
                {
                    stars += candidates[i].Creature.level;
                    worth += candidates[i].Worth;
                }
            if (stars > Player.MaxSquadLevel || worth <= most)
                continue;
            List<CreatureMetadata> squad = [.. candidates.Where((_, i) => (choice >> i & 1) != 0).Select(kind => kind.Creature)];
            if (isAllowed?.Invoke(squad) == false)
                continue;
            best = squad;
            most = worth;
        }
        return [.. best.Select(creature => creature.className)];
    }

    /// <summary>The next tap in the squad editor: replaces the creatures one by one, and closes it.</summary>
    public static QvButtonBase Edit(ArmySelectPopup editor, HashSet<string> wanted)
    {
        var squad = editor.GetComponentsInChildren<ArmySelectUnit>().Where(unit => unit.creature != null).ToList();
        if (squad.Find(unit => !wanted.Contains(unit.creature!.className)) is { } leaving)
            return leaving.button;
        var missing = wanted.Except(squad.Select(unit => unit.creature!.className)).FirstOrDefault();
        if (missing is null)
            return editor.closeButton;
        var cells = editor.GetComponentsInChildren<ArmySelectFactionUnit>();
        if (cells.Find(cell => cell.creature != null && cell.creature.className == missing) is { } joining)
            return joining.tile.button;
        var faction = CreatureMetadata.Find(missing)!.faction;
        return editor.GetComponentsInChildren<ArmySelectFactionTab>().Find(tab => tab.faction == faction)!.button;
    }
}
