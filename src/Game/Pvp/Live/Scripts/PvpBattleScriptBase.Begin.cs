using System.Collections;

namespace Hexbanner;

public abstract partial class PvpBattleScriptBase
{
    /// <summary>Seconds to wait for the other devices before the battle begins without them.</summary>
    private const float ReadyTimeout = 15;

    /// <summary>The intro of the battle, or null.</summary>
    protected virtual IEnumerator? CreateIntroAnimation() => LeagueAnimation.Show(configuration.arenaLeague);

    /// <summary>Waits until all devices have loaded the battle, within a time limit.</summary>
    protected override IEnumerator? OnShow()
    {
        yield return base.OnShow();
        connection.Send(new JObject { ["c"] = "ready" }, NetworkConnection.MainQueue);
        var start = Time.unscaled;
        if (CreateIntroAnimation() is { } intro)
            yield return intro;
        if (!_isReady && Time.unscaled - start < ReadyTimeout)
        {
            var text = scene.isRaidbossBattle ? "PvpBattleScriptBase.WaitAlly" : "PvpBattleScript.WaitOpponent";
            var popup = LoadingPopup.Create(Localization.GetMessage(text), 2, 1);
            while (!_isReady && Time.unscaled - start < ReadyTimeout)
                yield return null;
            popup.Close();
        }
        StartCoroutine(GreetAll());
    }

    /// <summary>The heroes greet each other, the local player's hero last.</summary>
    private static IEnumerator GreetAll()
    {
        var greeted = new HashSet<CreatureFaction>();
        foreach (var side in new[] { scene.cpuPlayer, scene.duelPlayer, scene.duelEnemyPlayer, scene.userPlayer })
        {
            if (side is not PvpBattlePlayerBase { player: { } player } speaker)
                continue;
            if (!speaker.Greet(greeted.Contains(player.faction) ? player.faction : null))
                continue;
            greeted.Add(player.faction);
            yield return new WaitUnscaledSeconds(side == scene.cpuPlayer ? 2 : 1);
        }
    }
}
