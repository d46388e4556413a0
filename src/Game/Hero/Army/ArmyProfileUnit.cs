namespace Hexbanner;

/// <summary>A stack of somebody else's army.</summary>
public sealed class ArmyProfileUnit : Component
{
    public ArmySelectUnit slot;

    public CreatureMetadata? creature => slot.creature;

    public static ArmyProfileUnit Add(Transform parent, float x)
    {
        var slot = ArmySelectUnit.Add(Kit.Group(parent, "slot", x));
        return slot.gameObject.AddComponent<ArmyProfileUnit>(it => it.slot = slot);
    }

    /// <summary>Null leaves the place empty.</summary>
    public void Set(CreatureMetadata? creature)
    {
        slot.Set(creature);
        slot.selected = _ => CommonUI.current.MakeUnitInfoPopup(creature!);
    }

    /// <summary>Who doesn't like his company leaves some friends at home; in a battle they are gone already.</summary>
    public void SetMorale(int morale, int count) =>
        slot.Show(morale, BattleScene.current is null ? CreatureMetadata.ApplyMoralePenalty(count, morale) : count);
}
