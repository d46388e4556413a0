/*
 * Builds the battle UI in code, on a new game object.
 */
namespace Hexbanner;

public partial class BattleSceneUI
{
    [Template("Battle/UI")]
    private static BattleSceneUI Template() => new GameObject("UI").AddComponent<BattleSceneUI>();
}
