// What battles ask of the player, until the player model lands itself: delete this file then.
namespace Hexbanner;

public sealed partial class BLessing
{
    public bool hasBlessing => false;
    public float GetBonusValue(BlessBonusType type, int points, bool self) => 0;
    public float UpdateItemResources(float count) => count;
    public bool CanUseSubs() => false;
}

/// <summary>
/// Counts free attempts, at most one for each time it is unlocked. Consume sets the lock itself, so
/// a second call changes nothing until other code clears Locking: from 2 attempts, two calls in a
/// row leave 1.
/// </summary>
public sealed class AutobattleFree
{
    public int Attempts = 2;
    public bool Locking;

    public void Consume()
    {
        if (Locking)
            return;
        Locking = true;
        Attempts = Math.Max(0, Attempts - 1);
    }
}

public sealed partial class PlayerFactionData
{
    public int faction;
    public QvSpriteBundle? GetSpriteBundle(string name) => null;
}

public sealed partial class Player : IPlayerProvider, ISpellProvider, IItemProvider
{
    public bool isLoaded = true;
    /// <summary>
    /// SaveManager.Save returns NotSaved while this is false, which it is until other code sets it.
    /// </summary>
    public bool isOnline;
    public int xp;
    public int seasonId;
    public int runes = 10;
    public string skinId = "";
    public CreatureFaction faction = CreatureFaction.Knights;
    /// <summary>
    /// While this is null, UpdateMorale has no faction to compare the creatures with and calculates
    /// no morale.
    /// </summary>
    public PlayerFactionData? currentFaction;
    public readonly AutobattleFree autobattleFree = new();
    public readonly List<string> seenUnits = [];
    public readonly PlayerDuelSettings duelSettings = new();
    public readonly Event<FieldTile> onHelpArrowSend = new();
    public readonly Event<BattleScene> onBattleEnd = new();

    /// <summary>
    /// Implemented explicitly, because a field can't implement a property of an interface and these
    /// names are already taken by the player's own members.
    /// </summary>
    int IPlayerProvider.level => level;
    string IPlayerProvider.skinId => skinId;
    CreatureFaction IPlayerProvider.faction => faction;
    IEnumerable<IEnumerable<string>>? ISpellProvider.GetSpellNames() => null;
    IPlayerSpellData? ISpellProvider.GetAvailableSpell(string name) => null;
    IPlayerItemData? IItemProvider.GetEquippedItem(PlayerItemSlot slot, int preset) => GetEquippedItem(slot, preset);

    /// <summary>
    /// A negative amount counts as 0, so adding can't lower the balance.
    /// </summary>
    public void AddRunes(int amount) => runes += Math.Max(0, amount);
    /// <summary>
    /// Unlike SpendDiamonds, this doesn't refuse a price that is too high, but stops at 0: spending
    /// 15 of 10 runes leaves 0. Callers that need the full price must compare it with the balance
    /// first.
    /// </summary>
    public void SpendRunes(int amount) => runes = Math.Max(0, runes - amount);
    public void AddXP(int amount) => xp += Math.Max(0, amount);
    public void TryRevertFaction() { }
    public void ReportBattleFinish(BattleScene scene) => onBattleEnd.Fire(scene);
    public void ReportAdditionalContent(string type, string node, bool win, int percent) { }

    public void ReportMainEvent(
        string[] killed, int healed, string[] army, string[]? teamStat, int onlinePoints, string[]? patrolStat, int battleTime) { }
}

public sealed partial class PlayerUnitData { public int GetAmount(int morale, int equipPreset) => amount; }
