namespace Hexbanner;

/// <summary>The configuration of the first battle: no armies, because they are part of the scene, and no rewards.</summary>
public sealed class StartTutorialBattleConfiguration : BattleConfiguration
{
    public override string? category => null;
    public override string? FillAutoBattleLog(JObject log) => null;

    public override bool GetPlayerSlot(int index, out BattleSlotConfiguration slot, out int outerMorale) =>
        GetEnemySlot(index, out slot, out outerMorale);

    public override bool GetEnemySlot(int index, out BattleSlotConfiguration slot, out int outerMorale)
    {
        slot = default;
        outerMorale = OwnMorale;
        return false;
    }
}
