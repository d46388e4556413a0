/*
 * Takes whether the battle was won, in one case for a given node.
 */
namespace Hexbanner;

public sealed partial class BattleScene
{
    public void TryUpdateMaineventData(bool win) => throw new NotImplementedException();
    public void TryUpdateAdditionalContent(string type, string node, bool win) => throw new NotImplementedException();
}
