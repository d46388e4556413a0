namespace Hexbanner;

public partial class AILogicState
{
    private void DecideSpecial(FieldTile? mainTarget) { }
}
