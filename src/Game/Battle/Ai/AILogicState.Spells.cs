namespace Hexbanner;

public partial class AILogicState
{
    private void DecideSpell(BattleCpuPlayer player, FieldTile? mainTarget) { }
}
