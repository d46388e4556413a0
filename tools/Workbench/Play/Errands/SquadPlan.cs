namespace Hexbanner.Workbench;

/// <summary>Chooses a squad for battles with special rules, on a page of its own, so that the main squad stays unchanged.</summary>
internal sealed class SquadPlan(int page)
{
    /// <summary>The number of creatures from which a squad is chosen.</summary>
    private const int MaxCandidates = 16;

    public const int TeamSize = 3;
    private const int MostStarsOfTeam = 9;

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
            var owned = SquadChoice.FindOwned(WorthOf);
            wanted = SquadChoice.FindBest(
                [.. owned.Where(kind => isFit(kind.Creature)).Take(MaxCandidates / 2).Union(owned).Take(MaxCandidates)], isAllowed);
        }
        if (wanted.Count == 0)
            return null;
        if (shown.page != page)
            return shown.page < page ? shown.rightArrow : shown.leftArrow;
        return wanted.SetEquals(shown.creatures.Select(creature => creature.className)) ? null : shown.units[0];
    }

    /// <summary>The rule for battles with allies: three stacks with at most nine stars.</summary>
    public static bool IsTeam(IReadOnlyList<CreatureMetadata> squad) =>
        squad.Count == TeamSize && squad.Sum(creature => creature.level) <= MostStarsOfTeam;

    /// <summary>Whether there is a squad for the last rule.</summary>
    public bool hasSquad => wanted.Count > 0;

    /// <summary>Chooses the squad again next time.</summary>
    public void Forget() => purpose = null;

    /// <summary>The next tap in the squad editor; null if there is no such squad, or if another page is edited.</summary>
    public Component? Edit(ArmySelectPopup editor) => hasSquad && player.currentPreset == page ? SquadChoice.Edit(editor, wanted) : null;

    private static float WorthOf(PlayerUnitData unit) =>
        unit.GetAmount(0, player.mainEquipPreset) * CreatureMetadata.Find(unit.name)?.leadership ?? 0;
}
