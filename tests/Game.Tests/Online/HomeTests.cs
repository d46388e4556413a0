namespace Hexbanner.Tests;

public class HomeTests : OnlineTest
{
    /// <summary>Waits until the player can tap in the city and nothing is left to be saved. He reads about his gifts first.</summary>
    private static void Rest() => Assert.True(HeadlessHost.RunUntil(() =>
    {
        EngineObject.FindObjectsOfType<Popup>().Find(open => open.isAppeared)?.Close();
        return PopupBase.popupsCount == 0 && !player.shouldSave
            && CityScreen.current is { controlsLocked: false, adventuresButton.Tap: not null };
    }, 3000));

    [Fact]
    public void ASquadArrangedInTheCityReachesTheServerAndIsThereAfterARestart()
    {
        GameConfig.isConfigured = true;
        Begin();
        player.level = 3;
        player.AddUnits(CreatureMetadata.Find("Monk"), 3);
        Scenes.Load("main");
        Rest();
        CityScreen.current!.armyButton.DoTap();
        WaitFor<Shop2Popup>().armySelectButton.DoTap();
        var editor = WaitFor<ArmySelectPopup>();
        editor.GetComponentsInChildren<ArmySelectFactionUnit>().Single(cell => cell.creature is { className: "Monk" }).tile.button.DoTap();
        Run(1);
        editor.closeButton.DoTap();
        Rest();
        Restart();
        Assert.Contains(player.GetPickedList(), unit => unit.name == "Monk");
        GameConfig.isConfigured = false;
    }
}
