namespace Hexbanner;

public partial class BattleTutorialLogic : Component
{
    public BattleScene? scene;
}
