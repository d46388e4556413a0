namespace Hexbanner;

// How the edited squads reach the player's data, and when the popup may be left.
public sealed partial class ArmySelectPopup
{
    private bool EmptyPreset => Array.TrueForAll(squad, creature => creature == null);

    /// <summary>Whether an edited squad differs from a stored one.</summary>
    private static bool CheckDiff(CreatureMetadata?[] preset, int playerPreset)
    {
        for (var slot = 0; slot < Player.SquadSize; slot++)
            if ((preset[slot] != null ? preset[slot]!.className : null) != player.GetPickedUnit(slot, out _, playerPreset)?.name)
                return true;
        return false;
    }

    private void TrySave(bool forceSave)
    {
        var changed = CheckDiff(squad, player.currentPreset);
        if (!changed && !forceSave)
            return;
        if (hasDefense)
        {
            FillDefense(_creatureSet[Player.DefensePreset]);
            changed |= CheckDiff(_creatureSet[Player.DefensePreset], Player.DefensePreset);
        }
        player.SetSquad(_creatureSet[Player.DefensePreset], Player.DefensePreset);
        // SetSquad also selects the preset, so the page on show comes last.
        player.SetSquad(squad, _currentPage);
        player.Save(changed);
    }

    /// <summary>Fills the free slots of the defense squad from the first squad, and then with random owned creatures.</summary>
    private void FillDefense(CreatureMetadata?[] defense)
    {
        Join(defense, _creatureSet[0]);
        if (!HasRoom(defense))
            return;
        var others = player.unitsAvailable.Select(unit => CreatureMetadata.Find(unit.name)).Where(creature => Fits(defense, creature)).ToList();
        Utilities.Shuffle(others);
        Join(defense, others);
    }

    private static void Join(CreatureMetadata?[] defense, IEnumerable<CreatureMetadata?> candidates)
    {
        foreach (var creature in candidates)
            if (HasRoom(defense) && Fits(defense, creature))
                defense[Array.IndexOf(defense, null)] = creature;
    }

    private static bool HasRoom(CreatureMetadata?[] defense) =>
        Array.IndexOf(defense, null) >= 0 && CountStars(defense) < Player.MaxSquadLevel;

    private static bool Fits(CreatureMetadata?[] defense, CreatureMetadata? creature) =>
        creature != null && !defense.Contains(creature) && CountStars(defense) + creature.level <= Player.MaxSquadLevel;

    private void OnRefillTap() => Leave(() => Spawn(Prototype<Shop2Popup>()));

    /// <summary>Saves and closes the popup. Refused while there is no squad to attack with.</summary>
    /// <param name="next">Runs after the popup was closed, to open another one.</param>
    private void Leave(Action? next)
    {
        if (!canEdit)
            return;
        if (EmptyPreset || (_currentPage == Player.DefensePreset && !FindFirstNonEmptyPreset()))
        {
            AlertPopup.Create(Localization.GetMessage("ArmySelectPopup.EmptyPreset"));
            return;
        }
        TrySave(true);
        Close();
        next?.Invoke();
    }

    /// <summary>Selects the first attack preset that isn't empty.</summary>
    private bool FindFirstNonEmptyPreset()
    {
        var found = Array.FindIndex(_creatureSet, preset => Array.Exists(preset, creature => creature != null));
        if (found is < 0 or Player.DefensePreset)
            return false;
        _currentPage = found;
        ChoosePreset(found);
        return true;
    }
}
