/*
 * Lets the player fight a dungeon with a squad supplied from outside. After construction,
 * slotsPlayer is set and GenerateMorale called, and only then should the battle read its slots,
 * since GetPlayerSlot computes the stack sizes from that morale. While slotsPlayer is null, the
 * base class supplies the player's own army.
 */
namespace Hexbanner;

/// <summary>A dungeon battle that requires a number of stacks of one profession.</summary>
public sealed class DungeonLimitedBattleConfiguration(
    DungeonData dataEnemy, DungeonLimitedData data, DungeonEvent source, List<BattleSlotConfiguration>? savedArmy)
    : DungeonBattleConfiguration(dataEnemy, source, savedArmy)
{
    public readonly DungeonLimitedData data = data;

    /// <summary>The squad that the start popup has generated, or null to use the player's own.</summary>
    public BattleSlotConfiguration[]? slotsPlayer;

    private int[] _unitsMorale = [];

    public override string? category => null;
    /// <summary>
    /// Also keeps isAutoBattleAllowed false for a dungeon that is already cleared.
    /// </summary>
    public override bool allowsAutoBattleLater => false;
    protected override float goldFactor => data.goldCoeff;
    protected override string logName => "dungeonLimited";

    public override bool GetPlayerSlot(int index, out BattleSlotConfiguration slot, out int outerMorale)
    {
        if (slotsPlayer is null)
            return base.GetPlayerSlot(index, out slot, out outerMorale);
        slot = default;
        outerMorale = OwnMorale;
        // The index addresses the squad directly, without a Formation, so gaps in the array remain
        // gaps on the field.
        if (index < 0 || index >= slotsPlayer.Length || slotsPlayer[index] is not { creature: { } creature } picked)
            return false;
        // Until GenerateMorale has run, the array is empty and each stack counts with morale 0.
        var morale = index < _unitsMorale.Length ? _unitsMorale[index] : 0;
        var amount = new PlayerUnitData(creature.className, picked.count).GetAmount(morale, Player.current.currentEquipPreset);
        slot = new() { creature = creature, count = amount };
        return slot.isUsable;
    }

    /// <summary>Call this after setting <see cref="slotsPlayer"/>.</summary>
    public void GenerateMorale()
    {
        // Runs parallel to slotsPlayer, so a new squad needs a new call; otherwise it would fight
        // with the old morale.
        _unitsMorale = new int[slotsPlayer?.Length ?? 0];
        CreatureMetadata.CalculateMorale(
            Player.current.faction, slotsPlayer!, (slot, squad) => squad[slot].creature, _unitsMorale);
    }
}
