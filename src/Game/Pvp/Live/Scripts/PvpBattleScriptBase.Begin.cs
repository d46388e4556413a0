using System.Collections;

namespace Hexbanner;

public abstract partial class PvpBattleScriptBase
{
    private const float LongestWait = 15;

    /// <summary>The banner that opens the battle; null for none.</summary>
    protected virtual IEnumerator? CreateIntroAnimation() => LeagueAnimation.Show(configuration.arenaLeague);

    /// <summary>Nobody begins before the others see the field as well, unless they take too long.</summary>
    protected override IEnumerator? OnShow()
    {
        yield return base.OnShow();
        connection.Send(new JObject { ["c"] = "ready" }, NetworkConnection.MainQueue);
        var start = Time.unscaled;
        if (CreateIntroAnimation() is { } intro)
            yield return intro;
        if (!_isReady && Time.unscaled - start < LongestWait)
        {
            var text = scene.isRaidbossBattle ? "PvpBattleScriptBase.WaitAlly" : "PvpBattleScript.WaitOpponent";
            var popup = LoadingPopup.Create(Localization.GetMessage(text), 2, 1);
            while (!_isReady && Time.unscaled - start < LongestWait)
                yield return null;
            popup.Close();
        }
        StartCoroutine(GreetAll());
    }

    /// <summary>The heroes say hello, this device's last.</summary>
    private static IEnumerator GreetAll()
    {
        CreatureFaction? first = null;
        if (scene.cpuPlayer is PvpBattlePlayerBase enemy && enemy.Greet(null))
        {
            first = enemy.player!.faction;
            yield return new WaitUnscaledSeconds(2);
        }
        foreach (var side in new[] { scene.duelPlayer, scene.duelEnemyPlayer })
            if (side is PvpBattlePlayerBase other && other.Greet(null))
                yield return new WaitUnscaledSeconds(1);
        (scene.userPlayer as PvpBattlePlayerBase)?.Greet(first);
    }
}
