namespace Hexbanner;

/// <summary>
/// The positions of an arena where infernal creatures may appear: one of several sets, chosen randomly once per battle.
/// </summary>
public sealed class InfernalPoints : Component
{
    private InfernalPointsSet? _set;

    /// <summary>Chooses the set on the first call. False when the arena has none.</summary>
    public bool EnsureSet(IRandom random)
    {
        if (_set != null)
            return true;
        var sets = GetComponents<InfernalPointsSet>();
        if (sets.Count == 0)
            return false;
        _set = sets[random.Range(0, sets.Count)];
        return true;
    }

    /// <summary>Appends up to <paramref name="maxCount"/> free tiles.</summary>
    public void FillTilesFor(Creature? creature, int maxCount, List<FieldTile> target)
    {
        if (EnsureSet(BattleScene.current.random))
            _set!.FillTilesFor(creature, maxCount, target);
    }
}
