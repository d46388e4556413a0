/*
 * Narrows the base dungeon's slot lookup, so that a slot of the squad takes part only if the base
 * accepts it and the event's data leaves it unlocked.
 */
namespace Hexbanner;

/// <summary>A dungeon battle in which some slots of the player's squad are locked.</summary>
public sealed class RestrictedSquadDungeonBattleConfiguration(
    DungeonData data, RestrictedSquadDungeonEvent source, List<BattleSlotConfiguration>? savedEnemy)
    : DungeonBattleConfiguration(data, source, savedEnemy)
{
    private readonly RestrictedSquadDungeonData _restrictedSquadDungeonData = source.restrictedSquadData;

    protected override float goldFactor => _restrictedSquadDungeonData.coeffBonusGold;
    protected override string logName => "restrictedSquad_dungeon";

    public override bool GetPlayerSlot(int index, out BattleSlotConfiguration slot, out int outerMorale)
    {
        if (base.GetPlayerSlot(index, out slot, out outerMorale) && _restrictedSquadDungeonData.IsAvailableSlot(index))
            return true;
        // The base call may already have filled the slot, so a locked one is emptied here, while
        // outerMorale keeps the value from the base.
        slot = default;
        return false;
    }
}
