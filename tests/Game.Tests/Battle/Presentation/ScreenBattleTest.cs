namespace Hexbanner.Tests;

/// <summary>Base of tests of a battle with its HUD, in which the player controls the left side.</summary>
public abstract class ScreenBattleTest : GameTest
{
    protected static BattleScene scene => BattleScene.current;
    protected static BattleSceneUI ui => scene.hud;

    /// <summary>Opens a battle and waits until the player has to decide.</summary>
    protected static void Open(string left = "Footman:30", string right = "Peasant:20")
    {
        SampleGame.Open(Player.current);
        BattleConfiguration.Await(
            new ArmyBattleConfiguration(seed: 1, BattleArmy.Parse(left), BattleArmy.Parse(right)) { isPlayed = true });
        Scenes.Load("battle");
        Run(2);
        WaitForTurn();
    }

    protected static void WaitForTurn() => Assert.True(HeadlessHost.RunUntil(
        () => scene.processingPlayerInput && scene.currentPlayer == scene.userPlayer && PopupBase.popupsCount == 0));

    protected static void Tap(Component shown) => Click(shown);

    /// <summary>Moves the mouse to an object, or to a point above its centre.</summary>
    protected static void PointAt(Component shown, float above = 0)
    {
        InputFeed.PointAt(Camera.main!.WorldToScreen(shown.transform.position + new Vector3(0, above, 0)));
        Run(25);
    }

    protected static void PressBack()
    {
        InputFeed.KeyDown(KeyCode.Escape);
        InputFeed.KeyUp(KeyCode.Escape);
        RunSeconds(1);
    }
}
