/*
 * Opens a practice battle and fills its duel HUD with sample values. Show sets the raw flags
 * before it opens the battle, then leaves a helper object that checks each frame until the
 * battle's UI is active, configures it once and destroys itself.
 */
namespace Hexbanner;

/// <summary>The HUD of a duel, with the opponent on either side.</summary>
internal sealed class DuelExamples : Component
{
    private PlayerLocation location;

    [Example("duel")]
    private static void Right() => Show(PlayerLocation.Right);

    [Example("duel-left")]
    private static void Left() => Show(PlayerLocation.Left);

    private static void Show(PlayerLocation location)
    {
        Player.current.cache.vars.raw = new JObject { ["showEnemyRunes"] = true, ["showEnemyRating"] = true };
        PracticeBattle.Open();
        // Has to survive a scene load, so that it is still there when the battle's UI appears.
        DontDestroyOnLoad(new GameObject("Duel").AddComponent<DuelExamples>(it => it.location = location).gameObject);
    }

    protected override void EachFrame()
    {
        if (BattleScene.current is not { ui: { } ui } || !ui.gameObject.activeInHierarchy)
            return;
        ui.ConfigureDuelUI(location);
        ui.duelController.opacity = 1;
        ui.duelEnemyName.text = "Brunhilda";
        ui.duelEnemyRating.text = "1240";
        ui.duelOnlineStatus.Play("lamp_on");
        Destroy(gameObject);
    }
}
