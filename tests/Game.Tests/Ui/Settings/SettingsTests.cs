/*
 * Tests the settings popups for volume, gameplay, display and languages, and the main one with its
 * buttons for quitting, the account and the developer tools. Most tests store a value, open the
 * popup, tap its buttons and compare what is stored or loaded afterwards. Questions to the player
 * are answered through Reply, which touches the button of the one prompt without a result; Answer
 * taps the exit button first. Several of the values are static and outlive a test, so some tests
 * put them back.
 */
namespace Hexbanner.Tests;

public class SettingsTests : PopupTest
{
    /// <summary>
    /// The permission is static, and a test that allowed the tools would otherwise leave them
    /// allowed for the tests after it.
    /// </summary>
    public override void Dispose()
    {
        GameServerConfig.allowsDeveloperTools = false;
        base.Dispose();
    }

    /// <summary>
    /// The lights show whole tenths, rounded down, but at least one while there is any sound: 0.99
    /// gives 9 and 0.01 gives 1. The left button stores one light less than is shown, so 0.99
    /// becomes 0.8 and not 0.89.
    /// </summary>
    [Theory]
    [InlineData(0.01f, 1, 0f)]
    [InlineData(0.5f, 5, 0.4f)]
    [InlineData(0.99f, 9, 0.8f)]
    [InlineData(1f, 10, 0.9f)]
    public void TheVolumeIsShownByLightsAndChangedOnlyByTaps(float stored, int lights, float quieter)
    {
        QvSoundManager.current.musicVolumePersistent = stored;
        var popup = Open<SettingsVolumePopup>();
        // Opening the popup must not write the rounded value back: 0.99 stays stored although 9
        // lights are lit.
        Assert.Equal((lights, stored), (popup._musicControl.value, QvSoundManager.current.musicVolumePersistent));
        Tap(popup._musicControl._leftButton);
        Assert.Equal(quieter, QvSoundManager.current.musicVolumePersistent, 0.001f);
    }

    [Fact]
    public void ALightSetsTheVolumeAndTheIconSilencesIt()
    {
        QvSoundManager.current.musicVolumePersistent = 1;
        var control = Open<SettingsVolumePopup>()._musicControl;
        // Index 2 is the third light, which stands for 0.3.
        Tap(control._indicatorButtons[2]);
        Assert.Equal(0.3f, QvSoundManager.current.musicVolumePersistent, 0.001f);
        Tap(control._muteButton);
        Assert.Equal(0, QvSoundManager.current.musicVolumePersistent);
        // The second tap on the icon brings back the three lights from before the silence.
        Tap(control._muteButton);
        Assert.Equal(3, control.value);
    }

    [Fact]
    public void AutoBattleNeedsABlessing()
    {
        // The option is stored as on, yet opening the popup without a blessing turns it off. The
        // tap after that only brings the alert and leaves it at 0.
        Preferences.SetInt("OtherOptions.Autobattle", 1);
        var popup = Open<SettingsGameplayPopup>();
        Assert.Equal(0, Preferences.GetInt("OtherOptions.Autobattle"));
        Tap(popup._autoButton);
        Assert.Equal((0, Text("SettingsGameplayPopup.BlessOnly")), (Preferences.GetInt("OtherOptions.Autobattle"), TakeAlert()));
        Tap(popup._vButton);
        Assert.Equal((1, 1f), (Preferences.GetInt("OtherOptions.Vibro"), popup._vTick.opacity));
    }

    [Fact]
    public void QuittingAsksAgainWhenSavingHasFailed()
    {
        var popup = Open<SettingsPopup>();
        Answer(popup, PromptPopupResult.Yes);
        Assert.Equal(Text("SettingsPopup.SaveNotAvailable"), TakeAlert());
        // Until here no game was open, and the exit button ended in an alert. With a game and a
        // server, the Yes to the first prompt leads to a second one.
        SampleGame.Open(Player.current);
        TestScreen.Open();
        FakeServer.Start();
        Answer(popup, PromptPopupResult.Yes);
        // No at the second prompt keeps the game running, and the whole sequence has to be gone
        // through again to quit.
        Reply(PromptPopupResult.No);
        Assert.False(App.isQuitting);
        Answer(popup, PromptPopupResult.Yes);
        Reply(PromptPopupResult.Yes);
        Assert.True(App.isQuitting);
    }

    [Fact]
    public void ChangingTheLanguageInABattleShowsAWarning()
    {
        var (left, right) = (BattleArmy.Parse("Footman:10"), BattleArmy.Parse("Wulf:10"));
        BattleExamples.Play("battle", 1, left, right);
        RunSeconds(2);
        var languages = Open<LanguagesPopup>();
        Assert.Equal(Text("LanguagesPopup.EndsBattle"), languages.battleWarning.text);
        languages.Close();
        // During a battle one Yes is enough; no second prompt follows as in the test above.
        Answer(Open<SettingsPopup>(), PromptPopupResult.Yes);
        Assert.True(App.isQuitting);
    }

    [Fact]
    public void TheAccountButtonLeavesABattleOnlyAfterAConfirmation()
    {
        var loads = 0;
        // The counter takes the place of the lobby, so the test sees how often the scene would be
        // loaded without building it.
        Scenes.Replace("lobby", () => loads++);
        BattleExamples.Play("battle", 1, BattleArmy.Parse("Footman:10"), BattleArmy.Parse("Wulf:10"));
        RunSeconds(2);
        var popup = Open<SettingsPopup>();
        Tap(popup._profileButton);
        Reply(PromptPopupResult.No);
        RunSeconds(2);
        // Two seconds have passed since the No, so a load that was merely delayed would have been
        // counted.
        Assert.Equal(0, loads);
        Tap(popup._profileButton);
        Reply(PromptPopupResult.Yes);
        RunSeconds(2);
        Assert.Equal((1, true), (loads, LobbyScreen.sOfferRegistration));
    }

    [Fact]
    public void TheSupportEmailContainsPlayerAndDevice()
    {
        Player.current.cache.name = "Aldwin";
        Assert.Contains("Name: Aldwin\r\nUser ID: 0\r\n", SettingsPopup.SupportBody());
        Assert.False(SettingsPopup.OpenSupport());
    }

    [Fact]
    public void DisplaySettingsAreAppliedOnlyOnRequest()
    {
        // The test starts from a window, so that the change to full screen can be seen.
        Screen.SetResolution(Screen.width, Screen.height, false);
        var popup = Open<SettingsDisplayPopup>();
        Tap(popup._windowModeButton);
        // The mode button changes only the choice within the popup; the screen follows with the
        // apply button.
        Assert.False(Screen.isFullScreen);
        Tap(popup._applyButton);
        Assert.True(Screen.isFullScreen);
        // The screen is shared by the tests, so the window is restored for those that follow.
        Screen.isFullScreen = false;
    }

    [Theory]
    [InlineData(true, 1)]
    [InlineData(false, 0)]
    public void FiveTapsOpenTheDeveloperToolsWhereAllowed(bool areAllowed, int expected)
    {
        var loads = 0;
        GameServerConfig.allowsDeveloperTools = areAllowed;
        Scenes.Replace("dev_tools", () => loads++);
        // The preference is on in both rows, so the different results come from the server's
        // permission alone.
        Preferences.SetInt("Developer.Enabled", 1);
        var button = Open<SettingsPopup>().GetComponentInChildren<DeveloperModeButton>()!.GetComponent<QvButtonBase>()!;
        // Four taps must not load anything even where the tools are allowed; the fifth one
        // decides.
        for (var i = 0; i < 4; i++)
            Tap(button);
        RunSeconds(2);
        Assert.Equal(0, loads);
        Tap(button);
        RunSeconds(2);
        Assert.Equal(expected, loads);
    }

    private static void Answer(SettingsPopup popup, PromptPopupResult result)
    {
        Tap(popup._exitButton);
        Reply(result);
    }

    private static void Reply(PromptPopupResult result)
    {
        RunSeconds(0.6f);
        // An answered prompt may still exist when the next one opens, so the one whose result is
        // Unknown is taken. Single fails the test if there is none or more than one.
        var prompt = EngineObject.FindObjectsOfType<PromptPopup>().Single(open => open.result == PromptPopupResult.Unknown);
        var button = result == PromptPopupResult.Yes ? prompt.yesButton : prompt.noButton;
        InputFeed.TouchDown(1, Camera.main!.WorldToScreen(button.transform.position));
        InputFeed.TouchUp(1, Camera.main.WorldToScreen(button.transform.position));
        Run(6);
    }
}
