/*
 * Plays friendly duels from the choice of the mode to the end of the battle, and checks what they
 * leave behind. Join makes the army and the clan; each test then taps through ClanDuelModePopup
 * and DuelStartPopup, waits for the first round and forces the outcome with scene.Win. The order
 * matters, because a popup appears only after the tap before it.
 */
namespace Hexbanner.Tests;

/// <summary>Friendly duels against AI members of a clan.</summary>
public class ClanDuelTests : LiveOnlineTest
{
    public ClanDuelTests() => new GameObject("camera").AddComponent<Camera>();

    private void Join()
    {
        BeginWithArmy();
        Save();
        Finish(Remote.CreateClan("Night Larks"));
        Clock.Skip(TimeSpan.FromHours(2));
        Finish(Remote.GetClan(0, 0));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AClanMemberAcceptsAndTheChatShowsTheResult(bool isTeam)
    {
        Join();
        // Taken before the duel, which must change neither: the 3 runes spent during the battle
        // have to be back at the end.
        var (rating, mana) = (player.cache.rating, player.runes);
        Popup.Spawn(Popup.Prototype<ClanDuelModePopup>());
        var modes = Shown<ClanDuelModePopup>();
        (isTeam ? modes._buttonBattleCustom : modes._buttonBattleDefault).DoTap();
        // The default duel asks for a confirmation, the team duel doesn't.
        if (!isTeam)
            Prompts.Answer(yes: true);
        Shown<DuelStartPopup>().startButton.DoTap();
        Until(() => BattleScene.current is { currentRound: > 0, isOver: false });
        var scene = BattleScene.current;
        Assert.Equal(isTeam ? typeof(TeamPvpBattleConfiguration) : typeof(FriendlyPvpBattleConfiguration), scene.configuration!.GetType());
        player.SpendRunes(3);
        scene.StartCoroutine(scene.Win(scene.userPlayer, BattleWinMode.Normal));
        Shown<BattleEndPopup>();
        var request = Remote.GetClanMessages(0, null);
        Finish(request);
        // Single also fails on a second message of this type, so the duel must be reported exactly
        // once.
        var told = request.result.Array("messages")!.Single(message => message.Int("type") == 3);
        Assert.Equal((true, true, rating, mana), (told.Bool("isOver"), told.Bool("win"), player.cache.rating, player.runes));
    }

    /// <summary>The AI goes on with the friend's army.</summary>
    [Fact]
    public void WhoeverIsBeatenAfterHisFriendHasGivenUpReadsThatHeHasLost()
    {
        Join();
        Popup.Spawn(Popup.Prototype<ClanDuelModePopup>());
        Shown<ClanDuelModePopup>()._buttonBattleDefault.DoTap();
        Prompts.Answer(yes: true);
        Shown<DuelStartPopup>().startButton.DoTap();
        Until(() => BattleScene.current is { currentRound: > 0, isOver: false });
        var scene = BattleScene.current;
        ((PvpBattleConfiguration)scene.configuration!).ReportDisconnect(PvpBattleOfflineMode.RemoteSurrender);
        // The friend has surrendered, yet the AI wins with his army, and the result must follow
        // the battle and not the surrender.
        scene.StartCoroutine(scene.Win(scene.cpuPlayer, BattleWinMode.Normal));
        Shown<BattleEndPopup>();
        Assert.False(BattleResult.win);
    }
}
