namespace Hexbanner;

/// <summary>A stack of somebody else's army.</summary>
public sealed class ArmyProfileUnit : Component
{
    public QvOpacityController opacityController;
    public ThingTile portrait;
    public QvSprite moraleSprite;
    public CreatureMetadata? creature;

    public static ArmyProfileUnit Add(Transform parent)
    {
        const float Size = 104;
        var at = Kit.Cell(parent, Size + 16, Size + 30);
        var node = Kit.Node(at);
        var tile = Kit.Tile(at, Size).At(0, 15);
        var morale = Kit.Picture(at, "moral_zero", 8 - Size / 2, Size / 2 + 8, 38);
        return at.gameObject.AddComponent<ArmyProfileUnit>(
            it => (it.opacityController, it.portrait, it.moraleSprite) = (node, tile, morale));
    }

    /// <summary>Null leaves the place empty.</summary>
    public void Set(CreatureMetadata? creature)
    {
        this.creature = creature;
        opacityController.opacity = creature != null ? 1 : 0;
        if (creature == null)
            return;
        portrait.Show(creature);
        portrait.stars = Math.Min(creature.level, 5);
        portrait.Tap = () => CommonUI.current.MakeUnitInfoPopup(creature);
    }

    /// <summary>Who doesn't like his company leaves some friends at home; in a battle they are gone already.</summary>
    public void SetMorale(int morale, int count)
    {
        moraleSprite.Play(CreatureMetadata.MoraleIcons[morale + CreatureMetadata.MoraleMax]);
        portrait.count = (BattleScene.current is null ? CreatureMetadata.ApplyMoralePenalty(count, morale) : count).ToString();
    }
}
