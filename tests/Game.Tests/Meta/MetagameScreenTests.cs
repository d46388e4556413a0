/*
 * Checks what a metagame screen does by itself while time passes: it sends due saves, locks the
 * controls meanwhile, reacts to refusals, and shows messages and the registration offer. The
 * constructor replaces the scenes with empty ones, records the name of each loaded scene and opens
 * a TestScreen. A test then changes the player, moves time on with RunSeconds and looks at popups,
 * scenes and received requests. The answer handler plays the server, and a request that it doesn't
 * answer stays open.
 */
namespace Hexbanner.Tests;

public class MetagameScreenTests : SessionTest
{
    private readonly List<string> scenes = [];
    private readonly TestScreen screen;

    public MetagameScreenTests()
    {
        // With empty scenes, a scene change leaves only what a test creates itself. This is why
        // OpenNextScreen adds a camera and a screen again.
        foreach (var scene in (string[])["loader", "lobby", "main"])
            Scenes.Replace(scene, () => { });
        Scenes.loaded += scenes.Add;
        new GameObject("camera").AddComponent<Camera>();
        screen = TestScreen.Open();
    }

    [Fact]
    public void SavingWaitsForThePopupAndLocksTheControls()
    {
        PendingCall? waiting = null;
        answer = (_, _, request) => waiting = request;
        var popup = AlertPopup.Create("");
        RunSeconds(1);
        player.Save(true);
        RunSeconds(1);
        // The save has been due for a second, but the open popup holds it back. It is sent only
        // after the popup is closed.
        Assert.Null(waiting);
        popup.Close();
        RunSeconds(1);
        Assert.True(screen.controlsLocked);
        waiting!.Answer([]);
        RunSeconds(2);
        Assert.Equal((false, false, 0), (screen.controlsLocked, player.shouldSave, PopupBase.popupsCount));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(-24)]
    public void AFailedSaveIsSentAgainWithoutANewChange(int hoursOfClock)
    {
        player.Save(true);
        RunSeconds(2);
        // Setting the clock back by a day must not delay the repetition, so the wait can't depend
        // on the date.
        Clock.Skip(TimeSpan.FromHours(hoursOfClock));
        Assert.False(screen.controlsLocked);
        Accept();
        // This is 52 seconds after the change and still too early. At 64 seconds the save has been
        // sent again, and 70 more seconds show that a successful one isn't repeated.
        RunSeconds(50);
        Assert.Empty(received);
        RunSeconds(12);
        Assert.Single(received);
        RunSeconds(70);
        Assert.Single(received);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(-24)]
    public void SavingPausesForFifteenSecondsAfterAFailure(int hoursOfClock)
    {
        player.Save(true);
        // A tenth of a second is enough for the first save to fail. The second change doesn't
        // shorten the pause: nothing is sent after 14 seconds, but one save is after 16.
        RunSeconds(0.1f);
        Clock.Skip(TimeSpan.FromHours(hoursOfClock));
        Accept();
        player.Save(true);
        RunSeconds(14);
        Assert.Empty(received);
        RunSeconds(2);
        Assert.Single(received);
    }

    [Theory]
    [InlineData("not_authenticated", "LobbyScreen.AnotherDeviceEnter", "lobby")]
    [InlineData("invalid_version", null, "loader")]
    public void ARefusedSaveOpensAnotherScene(string code, string? alert, string scene)
    {
        answer = (_, _, request) => request.Fail(new RemoteError(code));
        player.Save(true);
        RunSeconds(1);
        // Only a lost session is explained by an alert, which has to be closed first. An invalid
        // version leads to the loader without one.
        if (alert is not null)
            PopupTest.CloseAlert(Localization.GetMessage(alert));
        Assert.True(HeadlessHost.RunUntil(() => scenes.Contains(scene), 200));
    }

    [Fact]
    public void ALostSessionIsToldOnceAlsoIfASaveIsDue()
    {
        PendingCall? save = null;
        answer = (_, _, request) => save = request;
        // The session is already lost when the save becomes due, so the screen and the refused
        // save both have a reason for an alert. Only one may appear.
        Remote.isAuthenticated = false;
        player.Save(true);
        RunSeconds(1);
        save!.Fail(new RemoteError("not_authenticated"));
        RunSeconds(1);
        Assert.Single(EngineObject.FindObjectsOfType<AlertPopup>());
    }

    [Fact]
    public void MinimisingWaitsForTheSaveButNotLongerThanTenSeconds()
    {
        var asked = 0;
        answer = (action, _, _) => asked += action == "save" ? 1 : 0;
        AppLifecycle.Pause(true);
        // Without a due change, minimising sends nothing and so has nothing to wait for.
        Assert.Equal(0, asked);
        AppLifecycle.Pause(false);
        player.Save(true);
        var before = Clock.utcNow;
        AppLifecycle.Pause(true);
        // No frame is run here: Pause itself lets ten seconds pass, because the request is never
        // answered. The change stays due, so it isn't lost.
        Assert.Equal((1, 10.0), (asked, (Clock.utcNow - before).TotalSeconds));
        Assert.True(player.shouldSave);
    }

    [Fact]
    public void MinimisingDuringASaveDoesNotLockTheControlsForever()
    {
        answer = (_, _, _) => { };
        player.Save(true);
        RunSeconds(1);
        player.Save(true);
        AppLifecycle.Pause(true);
        AppLifecycle.Pause(false);
        // Accept can only serve later requests. The first one was dropped by the handler and never
        // gets a reply, so the controls are freed only if the game gives up waiting for it.
        Accept();
        RunSeconds(30);
        Assert.Equal((false, false), (screen.controlsLocked, player.shouldSave));
        Assert.NotEmpty(received);
    }

    /// <summary>He loses his place while he waits for a battle, which begins before he can read it.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoeverLosesHisPlaceInAClanReadsItAlsoIfABattleBeginsOrTheGameIsClosedMeanwhile(bool isClosed)
    {
        var clan = player.cache.clans;
        (clan.id, clan.name, clan.role) = (3, "Night Larks", ClanRole.Member);
        // An id of 0 in an update means that he is no longer in the clan, which opens the alert.
        clan.ReadJson(new JObject { ["id"] = 0 }, update: true);
        Assert.True(HeadlessHost.RunUntil(() => EngineObject.FindObjectOfType<AlertPopup>() is { isAppeared: true }, 100));
        // After a restart the player comes from this save, so the unread message must be part of
        // it.
        Save(isLocalSave: true);
        if (isClosed)
            Restart();
        else
            Scenes.Load("main");
        ReadOnNextScreen(Localization.GetMessageFormat("ClanMembership.Lost", "Night Larks"));
        Restart();
        OpenNextScreen();
        Assert.Equal(0, PopupBase.popupsCount);
    }

    [Fact]
    public void AMessageThatABattleHasTakenAwayUnreadComesAgainOnce()
    {
        AlertPopup.CreateUntilRead("You have lost.");
        RunSeconds(1);
        Scenes.Load("main");
        ReadOnNextScreen("You have lost.");
    }

    /// <summary>Expects a message that has disappeared with the last scene, and that it doesn't come back after it was closed.</summary>
    private static void ReadOnNextScreen(string message)
    {
        RunSeconds(1);
        // No popup is left before the next screen opens, so the message closed below was really
        // created again.
        Assert.Equal(0, PopupBase.popupsCount);
        OpenNextScreen();
        PopupTest.CloseAlert(message);
        RunSeconds(2);
        Assert.Equal(0, PopupBase.popupsCount);
    }

    private static void OpenNextScreen()
    {
        new GameObject("camera").AddComponent<Camera>();
        TestScreen.Open();
        RunSeconds(1);
    }

    [Fact]
    public void OnlyGuestsAreAskedToRegisterAndOnlyOnce()
    {
        player.cache.registerType = 1;
        player.variables["offerRegistration"] = true;
        RunSeconds(1);
        Assert.Equal(0, PopupBase.popupsCount);
        player.cache.registerType = 0;
        // The offer is expected after another popup has closed. Closing the prompt without
        // registering also counts as having been asked.
        AlertPopup.Create("").Close();
        RunSeconds(2);
        EngineObject.FindObjectOfType<PromptPopup>()!.Close();
        RunSeconds(2);
        Assert.Equal(0, PopupBase.popupsCount);
    }
}
