/*
 * Plays duels against a server whose database the tests read and change directly, and checks that
 * a result is rated once, even if the game is closed or a report gets lost. OpenDuels prepares the
 * player and the window; the tests then tap through to the battle and end it with scene.Win or
 * leave it. A duel without a confirmed result stays in player.pendingDuel, which outlives a
 * restart with the save, until DuelBattleScript.ReportLeftDuel delivers it.
 */
using Hexbanner.Workbench;

namespace Hexbanner.Tests;

/// <summary>Duels with the real server, for a player without human opponents.</summary>
public class DuelTests : LiveOnlineTest
{
    private Duels2Popup OpenDuels(DuelsMatchingMode mode)
    {
        BeginWithArmy();
        // Set before the save and the window, so that both see the chosen mode.
        player.duelSettings.matchMode = mode;
        Save();
        Popup.Spawn(Popup.Prototype<Duels2Popup>());
        return Shown<Duels2Popup>();
    }

    [Theory]
    [InlineData(DuelsMatchingMode.OnlineOnly, true, 5)]
    [InlineData(DuelsMatchingMode.OnlineRarely, false, 4)]
    public void AVictoryIsRatedOnce(DuelsMatchingMode mode, bool isLive, int medals)
    {
        OpenDuels(mode).battleButton.button.DoTap();
        Shown<DuelStartPopup>().startButton.DoTap();
        Until(() => BattleScene.current is { currentRound: > 0, isOver: false });
        var scene = BattleScene.current;
        Assert.Equal(isLive, scene.configuration is PvpBattleConfiguration);
        // Against a recorded army the duel is used up as soon as the battle runs; for a live one
        // this line demands nothing.
        Assert.False(player.chestDuels.isDuelAvailable && !isLive);
        scene.StartCoroutine(scene.Win(scene.userPlayer, BattleWinMode.Normal));
        Shown<BattleEndPopup>();
        Assert.InRange(BattleResult.ratingDelta!.Value, 20, 36);
        Assert.Null(player.pendingDuel);
        // The rating in the account equals the change because the account started at zero.
        Assert.Equal(BattleResult.ratingDelta.Value, (int)server!.Db.Number(
            "select rating from account where id = ?1", player.cache.userId));
        Assert.Equal(medals, player.chestDuels.medalsTotal);
    }

    [Fact]
    public void ADuelThatWasLeftByClosingTheGameCountsAsLost()
    {
        OpenDuels(DuelsMatchingMode.OnlineRarely).battleButton.button.DoTap();
        Shown<DuelStartPopup>().startButton.DoTap();
        Until(() => BattleScene.current is { currentRound: > 0 });
        // Raised during the battle, so that the loss has something to take away; between 1 and 100
        // points must go.
        server!.Db.Run("update account set rating = 1000 where id = ?1", player.cache.userId);
        Restart();
        MakeHost().StartCoroutine(DuelBattleScript.ReportLeftDuel());
        // This is the typographic minus sign, not the hyphen of the keyboard, so the message must
        // use the same character.
        Assert.Contains("−", Shown<AlertPopup>().message, StringComparison.Ordinal);
        Assert.Null(player.pendingDuel);
        Assert.InRange(server!.Db.Number("select rating from account where id = ?1", player.cache.userId), 900, 999);
    }

    /// <summary>The report of the victory is lost, and then also the first one of the window of the duels, or that of the city.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AVictoryKeepsItsRatingUntilTheServerReceivesIt(bool isWindowOpened)
    {
        OpenDuels(DuelsMatchingMode.OnlineRarely).battleButton.button.DoTap();
        Shown<DuelStartPopup>().startButton.DoTap();
        Until(() => BattleScene.current is { currentRound: > 0, isOver: false });
        // Must be set before the win, which sends this request.
        network.Next("endDuel", NetworkError.LoseRequest);
        var scene = BattleScene.current;
        scene.StartCoroutine(scene.Win(scene.userPlayer, BattleWinMode.Normal));
        Shown<BattleEndPopup>();
        // The change is unknown while the server hasn't answered.
        Assert.Null(BattleResult.ratingDelta);
        Save();
        Restart();
        // The next report is lost as well, whether the window sends it or the call below.
        network.Next("endDuel", NetworkError.LoseRequest);
        if (isWindowOpened)
        {
            new GameObject("camera").AddComponent<Camera>();
            Popup.Spawn(Popup.Prototype<Duels2Popup>());
            Shown<Duels2Popup>();
        }
        else
            Finish(DuelBattleScript.ReportLeftDuel());
        Assert.NotNull(player.pendingDuel);
        // Nothing is lost this time, so the third report arrives and clears the pending duel.
        Finish(DuelBattleScript.ReportLeftDuel());
        Assert.Null(player.pendingDuel);
        // A victory reported late shows no alert, unlike a duel that was left.
        Assert.Null(EngineObject.FindObjectOfType<AlertPopup>());
        // One victory gives 20 to 36 points; rated twice it would give at least 40.
        Assert.InRange(server!.Db.Number("select rating from account where id = ?1", player.cache.userId), 20, 36);
    }

    [Fact]
    public void ARecordedArmyIsTheOpponentWhenTheSocketFails()
    {
        OpenDuels(DuelsMatchingMode.OnlineOnly).battleButton.button.DoTap();
        // The socket goes away after the window has opened but before the search starts, so the
        // duel has to fall back to a recorded army.
        live.server = null;
        Shown<DuelStartPopup>().startButton.DoTap();
        Until(() => BattleScene.current is { currentRound: > 0 });
        Assert.StartsWith("[AI] ", ((DuelBattleConfiguration)BattleScene.current.configuration!)._enemy.name);
    }

    /// <summary>The server may already have found an opponent, who must not be kept waiting.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1.5f)]
    public void ACancelledSearchEndsWithoutAMessage(float after)
    {
        OpenDuels(DuelsMatchingMode.OnlineOnly).battleButton.button.DoTap();
        Shown<DuelStartPopup>().startButton.DoTap();
        Shown<PvpMatchingPopup>();
        var begun = Time.unscaled;
        Until(() => Time.unscaled - begun >= after);
        EngineObject.FindObjectOfType<PvpMatchingPopup>()!._button.DoTap();
        Until(() => EngineObject.FindObjectOfType<PvpMatchingPopup>() == null);
        Assert.Null(EngineObject.FindObjectOfType<AlertPopup>());
        // The cancelled player must also leave the queue of the server, and the duel must not be
        // used up.
        Until(() => server!.Live.Waiting.Count == 0);
        Assert.True(player.chestDuels.isDuelAvailable);
    }

    [Fact]
    public void ASeasonIsRewardedOnce()
    {
        Begin();
        player.level = 10;
        Save();
        var id = long.Parse(player.cache.userId!);
        server!.Db.Run("insert into season values (1)");
        // A finished season with a result must exist before the popup asks for it.
        server.Db.Run("insert into season_result (account, season, rating, duels) values (?1, 1, 500, 3)", id);
        var gold = player.gold;
        var popup = CommonUI.current.MakePvpSeasonRewardPopup();
        Shown<PvpSeasonRewardPopup>()._button.DoTap();
        Until(() => popup == null);
        Assert.Equal(gold + 8 * 475, player.gold);
        // The player now carries the current season, so the second popup closes without a tap and
        // the gold stays at 8 × 475 = 3800 above the start.
        Assert.Equal(player.cache.vars.currentSeason, player.seasonId);
        popup = CommonUI.current.MakePvpSeasonRewardPopup();
        Until(() => popup == null);
        Assert.Equal(gold + 8 * 475, player.gold);
    }
}
