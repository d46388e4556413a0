namespace Hexbanner;

public sealed partial class Player
{
    /// <summary>The index of the squad that defends the player against attacks while he is offline.</summary>
    public const int DefensePreset = 19;

    /// <summary>The sum of the creatures' levels (stars) in a squad.</summary>
    public const int MaxSquadLevel = 15;

    private PlayerUnitData?[] squad => _unitsPicked[currentPreset];

    public int GetPickedUnitCount() => squad.Count(unit => unit is not null);

    public PlayerUnitData[] GetPickedList() => [.. squad.OfType<PlayerUnitData>()];

    public PlayerUnitData? GetPickedUnit(int slot) => GetPickedUnit(slot, out _);

    /// <summary>The creatures in a slot of a squad, or of the current one, and their morale.</summary>
    public PlayerUnitData? GetPickedUnit(int slot, out int morale, int preset = -1)
    {
        morale = 0;
        if ((uint)slot >= SquadSize)
            return null;
        if (preset == -1)
            preset = currentPreset;
        morale = _unitsMorale[preset][slot];
        return _unitsPicked[preset][slot];
    }

    /// <summary>The creatures that could join the current squad; none if it has no free slot.</summary>
    public List<CreatureMetadata> FindWaitingUnits() => Array.IndexOf(squad, null) < 0 ? [] :
    [
        .. unitsAvailable.Where(unit => unit.amount > 0 && !Array.Exists(squad, picked => picked?.name == unit.name))
            .Select(unit => CreatureMetadata.Find(unit.name)).OfType<CreatureMetadata>(),
    ];

    /// <summary>Adds a creature to the first free slot, if the squad can take it.</summary>
    public bool AddUnitToSquad(CreatureMetadata unit)
    {
        var slot = Array.IndexOf(squad, null);
        if (slot < 0 || squad.Any(picked => picked?.name == unit.className)
            || squad.Sum(GetLevel) + unit.level > MaxSquadLevel || GetAvaliableUnit(unit.className) is not { } owned)
            return false;
        squad[slot] = owned;
        ReportSquad();
        return true;
    }

    private static int GetLevel(PlayerUnitData? unit) => CreatureMetadata.Find(unit?.name)?.level ?? 0;

    public void RemoveUnitFromSquad(string name)
    {
        var slot = Array.FindIndex(squad, unit => unit?.name == name);
        if (slot < 0)
            return;
        squad[slot] = null;
        ReportSquad();
    }

    /// <summary>
    /// Replaces a squad and makes it the current one. Null empties a slot. Creatures that can't join are left out, and the
    /// following ones move up.
    /// </summary>
    public void SetSquad(IReadOnlyList<CreatureMetadata?>? units, int preset)
    {
        currentPreset = preset;
        if (units is null)
            Array.Clear(squad);
        else
            FillSquad(units);
        ReportSquad();
    }

    private void FillSquad(IReadOnlyList<CreatureMetadata?> units)
    {
        var (slot, stars) = (0, 0);
        foreach (var unit in units)
        {
            if (slot == SquadSize)
                return;
            if (unit == null)
                squad[slot++] = null;
            else if (stars + unit.level <= MaxSquadLevel && GetAvaliableUnit(unit.className) is { } owned
                && !squad.AsSpan(0, slot).Contains(owned))
            {
                squad[slot++] = owned;
                stars += unit.level;
            }
        }
        // The remaining slots keep their creatures, unless these were moved to another slot.
        for (var i = slot; i < SquadSize; i++)
            if (squad.AsSpan(0, slot).Contains(squad[i]))
                squad[i] = null;
    }

    private void ReportSquad()
    {
        UpdateMorale();
        onUnitsPickedChanged.Fire(this);
    }

    /// <summary>Updates the morale of all squads, which depends on the factions of the hero and the creatures.</summary>
    public void UpdateMorale()
    {
        if (currentFaction is null)
        {
            Array.Clear(_unitsMorale[0]);
            return;
        }
        for (var preset = 0; preset < PresetCount; preset++)
            CreatureMetadata.CalculateMorale(
                currentFaction.faction, _unitsPicked[preset],
                static (slot, units) => CreatureMetadata.Find(units[slot]?.name), _unitsMorale[preset]);
    }

    /// <summary>The index of the equipment for a squad: always 0 without the blessing that allows several.</summary>
    public int GetPresetEquip(int preset) =>
        (uint)preset < PresetCount && blessing.GetBonusAvailable(BlessBonusType.ExtraEquip, -1) ? _presetsEquip[preset] : 0;

    public void SetPresetEquip(int preset, int equip)
    {
        if ((uint)preset < PresetCount)
            _presetsEquip[preset] = equip;
    }
}
