namespace Hexbanner;

public sealed partial class BattleScene
{
    private bool _isHelpArrowEnabled;

    public BattleTutorialMessage ShowTutorialMessage(FieldTile tile, string text, bool follow) =>
        throw new NotImplementedException();

    public BattleTutorialMessageArrow ShowTutorialMessageArrow(FieldTile tile, string text, bool follow) =>
        throw new NotImplementedException();

    public BattleTutorialMessageCorner ShowTutorialMessageWait(FieldTile tile, string text, bool follow) =>
        throw new NotImplementedException();

    public BattleTutorialMessageCorner ShowTutorialMessageCenter(FieldTile tile, string text, bool follow) =>
        throw new NotImplementedException();

    public BattleTutorialMessageArrow ShowArrow(FieldTile tile) => throw new NotImplementedException();

    /// <summary>An ally points at a tile.</summary>
    public void ShowHelpArrow(FieldTile tile) => throw new NotImplementedException();

    public UnitInfoShortPopup ShowUnitInfo(CreatureMetadata metadata) => throw new NotImplementedException();
    public UnitInfoFullPopup ShowUnitInfoFull(CreatureMetadata metadata) => throw new NotImplementedException();

    public InfoPopup ShowInfo(string title, string text, QvSpriteBundle? iconSpriteBundle, string iconSprite) =>
        throw new NotImplementedException();

    public InfoPopup ShowInfo(string title, string text, string creatureSwf, string assetName) =>
        throw new NotImplementedException();

    public Chat OpenChat() => throw new NotImplementedException();
    public void OnButtonSettingsTap() => throw new NotImplementedException();
    public void SetHelpArrowEnabled(bool flag) => _isHelpArrowEnabled = flag;
}
