/*
 * Keeps the factions that the player owns, at most one entry for each added here, and the one he
 * plays now. AddFaction creates an entry, lets it hand out its gifts and makes it current if there
 * was none; RefreshFactions does this for all that the level unlocks, and runs after each level
 * gained. FreezeFaction and TryRevertFaction work as a pair around a temporary change, and
 * freezing needs a current faction.
 */
namespace Hexbanner;

public sealed partial class Player
{
    public CreatureFaction faction => currentFaction?.faction ?? CreatureFaction.Unknown;

    public string? skinId => currentFaction?.currentSkinId;

    public PlayerFactionData? GetFaction(CreatureFaction faction) => _factions.Find(owned => owned.faction == faction);

    /// <summary>Gives the player a faction; with <paramref name="forceAvailable"/> its hero too.</summary>
    public PlayerFactionData? AddFaction(CreatureFaction faction, bool forceAvailable)
    {
        if (faction == CreatureFaction.Unknown)
            return null;
        if (forceAvailable)
            foreach (var known in _factions)
                known.isBought |= known.faction == faction;
        // An owned faction is returned as it is, so repeated refreshes add no duplicates.
        if (GetFaction(faction) is { } owned)
            return owned;
        var added = new PlayerFactionData(faction);
        // The constructor has already set isBought for a hero that costs no diamonds; the |= keeps
        // that when forceAvailable is false.
        added.isBought |= forceAvailable;
        // The entry must be in the list before Activate, which adds the first skin through the
        // player and finds the faction there. isBought must be set by then too, as it decides
        // whether the hero's spells are taught.
        _factions.Add(added);
        added.Activate();
        if (currentFaction is null)
        {
            currentFaction = added;
            UpdateMorale();
        }
        return added;
    }

    /// <summary>Adds the factions that are unlocked by the player's level and the server.</summary>
    public void RefreshFactions()
    {
        foreach (var row in Tables.Factions.AsSpan(1))
            if (level >= row.MinLevel && Tables.IsFactionUnlockedForPlayer(row.Id))
                AddFaction(row.Id, false);
        // Reaches entries that were in the list before but not activated; the others return at
        // once.
        foreach (var owned in _factions)
            owned.Activate();
    }

    public void ChangeFaction(CreatureFaction faction)
    {
        if (GetFaction(faction) is not { } owned)
            return;
        currentFaction = owned;
        UpdateMorale();
        UpdateRunes();
    }

    /// <summary>Stores the player's own faction before a battle that temporarily gives him another.</summary>
    public void FreezeFaction() => freezedFaction = currentFaction!.faction;

    public void TryRevertFaction()
    {
        if (freezedFaction == CreatureFaction.Unknown)
            return;
        ChangeFaction(freezedFaction);
        // Unknown means that nothing is stored, so a second call changes nothing.
        freezedFaction = CreatureFaction.Unknown;
    }

    public bool AddSkin(SkinMetadata? skin) => skin != null && GetFaction(skin.faction)?.AddSkin(skin) == true;

    public bool HasSkin(SkinMetadata? skin) =>
        skin != null && _factions.Exists(owned => owned.faction == skin.faction && owned.HasSkin(skin));

    public void ChangeCurrentSkin(SkinMetadata? skin)
    {
        // A skin of another faction is ignored, even if the player owns it.
        if (skin != null && currentFaction?.faction == skin.faction)
            currentFaction.ChangeSkin(skin);
    }
}
