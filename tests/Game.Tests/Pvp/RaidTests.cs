/*
 * Plays battles of a clan against the server, through the same popups that a player uses, and
 * checks the rewards, the cooldown and the messages in the clan chat. The constructor prepares an
 * army and a clan. Each test then starts a battle, and Win ends it with a victory and waits until
 * the server has settled the duel, as the chat message is read only after that. Until delivers
 * network messages and ticks the server while it waits; a plain RunUntil does neither.
 */
namespace Hexbanner.Tests;

/// <summary>Raids and campaign battles with an AI member of the clan.</summary>
public class RaidTests : LiveOnlineTest
{
    public RaidTests()
    {
        new GameObject("camera").AddComponent<Camera>();
        BeginWithArmy();
        Save();
        Finish(Remote.CreateClan("Night Larks"));
        Clock.Skip(TimeSpan.FromHours(2));
        Finish(Remote.GetClan(0, 0));
    }

    /// <summary>
    /// Creates the request, waits for it and demands success. The request is disposed of on return,
    /// so read has to take what it needs from the result.
    /// </summary>
    private static T Answer<T>(Func<RemoteRequestSecure> ask, Func<JObject?, T> read)
    {
        using var request = ask();
        Finish(request);
        Assert.Equal(RemoteRequestStatus.OK, request.status);
        return read(request.result);
    }

    /// <summary>The last raid in the clan chat.</summary>
    private static JObject? FindMessage(bool isOver = true) => Answer(
        () => Remote.GetClanMessages(0, null),
        result => (JObject?)result.Array("messages")!.LastOrDefault(
            message => message.Int("type") == 4 && message.Bool("isVisible", true) && message.Bool("isOver") == isOver));

    /// <summary>
    /// Carries a battle that has been started to its settled victory. Any settled duel satisfies
    /// the last query, so a test should call this once.
    /// </summary>
    private void Win(Type mode, bool isOffline = false)
    {
        Until(() => BattleScene.current is { currentRound: > 0, isOver: false });
        var scene = BattleScene.current;
        Assert.Equal(mode, scene.configuration!.GetType());
        if (isOffline)
        {
            // Only the sockets lose their server. The test's own server field stays set, so Until
            // keeps ticking it and the duel can still be settled.
            live.server = null;
            live.Cut();
            Until(() => ((PvpBattleConfiguration)scene.configuration).isDisconnected);
        }
        // The server doesn't believe in a faster victory.
        var begun = Time.unscaled;
        Until(() => Time.unscaled - begun > 3);
        scene.StartCoroutine(scene.Win(scene.userPlayer, BattleWinMode.Normal));
        Shown<BattleEndPopup>();
        Until(() => server!.Db.Exists("select 1 from duel where settled is not null"));
    }

    [Fact]
    public void AVictoryOverABossIsPaidAndStartsACooldown()
    {
        var config = Answer(Remote.GetRaidbossStatus, result => result.Object("bossSelectionConfig"))!;
        Popup.Spawn(Popup.Prototype<BossSelectionPopup>()).Refresh(config);
        var selection = Shown<BossSelectionPopup>();
        // A new clan may fight only the easy boss.
        Assert.Equal((true, false, false), (selection.easyButton.IsEnabled, selection.midButton.IsEnabled, selection.hardButton.IsEnabled));
        selection.easyButton.DoTap();
        Shown<RaidbossBattleStartPopup>().startButton.DoTap();
        Win(typeof(RaidbossBattleConfiguration));
        Assert.Equal(4, BattleResult.itemResources!.Sum(won => won.amount));
        // The easy boss has complexity 0. The default of -1 distinguishes that from a missing
        // value.
        Assert.Equal((true, 0), (FindMessage().Bool("battleWin"), FindMessage().Int("battleComplexity", -1)));

        // An hour of cooldown costs 12 diamonds.
        foreach (var popup in EngineObject.FindObjectsOfType<Popup>())
            EngineObject.DestroyImmediate(popup.gameObject);
        // Enough to buy off one hour: 20 - 12 leaves the 8 checked below. The old popups had to go
        // first, or Shown could find the earlier boss selection instead of the one that opens
        // after paying.
        player.diamonds = 20;
        var next = Popup.Spawn(Popup.Prototype<RaidbossBattleStartPopup>());
        next.isRaidbossBattle = true;
        next.selectionConfig = config;
        Prompts.Answer(yes: true);
        Shown<BossSelectionPopup>();
        Assert.Equal(8, player.diamonds);
        Assert.True(Answer(Remote.GetRaidbossStatus, result => result.Bool("canStartRaidbossBattle")));
    }

    private void StartRaid()
    {
        Popup.Spawn(Popup.Prototype<BossSelectionPopup>()).Refresh(Answer(Remote.GetRaidbossStatus, result => result.Object("bossSelectionConfig"))!);
        Shown<BossSelectionPopup>().easyButton.DoTap();
        Shown<RaidbossBattleStartPopup>().startButton.DoTap();
    }

    [Fact]
    public void ARaidWonAfterALostConnectionIsAVictoryInTheChat()
    {
        StartRaid();
        Win(typeof(RaidbossBattleConfiguration), isOffline: true);
        Assert.True(FindMessage().Bool("battleWin"));
    }

    /// <summary>A dead connection is only noticed after some time.</summary>
    [Fact]
    public void ARaidWonWhileTheServerIsSilentIsAVictoryInTheChat()
    {
        StartRaid();
        Until(() => BattleScene.current is { currentRound: > 0, isOver: false });
        var scene = BattleScene.current;
        scene.StartCoroutine(scene.Win(scene.userPlayer, BattleWinMode.Normal));
        // No messages are delivered meanwhile.
        Assert.True(HeadlessHost.RunUntil(() => EngineObject.FindObjectOfType<BattleEndPopup>() != null, 12_000));
        live.Cut();
        // Until delivers and ticks again, so the server can now settle the duel that was won
        // during the silence.
        Until(() => server!.Db.Exists("select 1 from duel where settled is not null"));
        Assert.True(FindMessage().Bool("battleWin"));
    }

    [Fact]
    public void AnInvitationOfAnAiPlayerIsAcceptedInTheChat()
    {
        // The minute of the invitation isn't known in advance, so the clock advances in single
        // minutes until an open raid appears in the chat, for 30 minutes at most.
        for (var minute = 0; FindMessage(isOver: false) is null; minute++)
        {
            Assert.True(minute < 30);
            Clock.Skip(TimeSpan.FromMinutes(1));
        }
        Popup.Spawn(Popup.Prototype<ClansPopupChat>());
        // The chat can hold views that aren't visible, and these must not be tapped.
        Shown<ClansPopupChat>().messages.OfType<ClansPopupChatMessageRaidboss>().First(view => view.isVisible).duelButton.DoTap();
        Shown<RaidbossBattleStartPopup>().startButton.DoTap();
        Win(typeof(RaidbossBattleConfiguration));
        // The AI player remains the one who started the raid, although the player has won it.
        Assert.StartsWith("[AI]", FindMessage().String("startingPlayer"));
        Assert.True(FindMessage().Bool("battleWin"));
    }

    [Fact]
    public void AClanMemberHelpsInTheCampaign()
    {
        // The node "1" and the event "Battle" named here are the path under which the victory is
        // looked up in the world map below.
        new CampaignBattleConfiguration("c1", "1", "battle", 1, 0, 0, false, default) { nodeName = "1", eventName = "Battle" }.StartClanBattle();
        Win(typeof(HelpCampaignBattleConfiguration));
        // A campaign battle has the complexity -1, where a raid has the level of its boss.
        Assert.Equal((true, -1), (FindMessage().Bool("battleWin"), FindMessage().Int("battleComplexity")));
        Assert.True(player.worldMapData.Object("nodes").Object("1").Object("events").Object("Battle").Array("notifications")![0].Bool("win"));
    }
}
