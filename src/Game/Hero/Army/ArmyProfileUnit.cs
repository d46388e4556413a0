namespace Hexbanner;

/// <summary>A stack of another player's army.</summary>
public sealed class ArmyProfileUnit : Component
{
    public ArmySelectUnit slot;

    public CreatureMetadata? creature => slot.creature;

    public static ArmyProfileUnit Add(Transform parent, float x)
    {
        var slot = ArmySelectUnit.Add(Kit.Group(parent, "slot", x));
        return slot.gameObject.AddComponent<ArmyProfileUnit>(it => it.slot = slot);
    }

    /// <summary>Null empties the slot.</summary>
    public void Set(CreatureMetadata? creature)
    {
        slot.Set(creature);
        slot.selected = _ => CommonUI.current.MakeUnitInfoPopup(creature!);
    }

    /// <summary>Bad morale reduces the number. Numbers from a battle are already reduced.</summary>
    public void SetMorale(int morale, int count) =>
        slot.Show(morale, BattleScene.current is null ? CreatureMetadata.ApplyMoralePenalty(count, morale) : count);
}
