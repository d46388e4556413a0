using System.Collections;

namespace Hexbanner;

/// <summary>
/// Chooses one of the arena's sets of obstacles, never the one of the last battle. Duels choose by themselves: the last
/// battle was another one on each device.
/// </summary>
public sealed class ActivateRandomObstacles : BattleSceneScript
{
    private static int _lastActive = -1;

    protected override IEnumerator? OnConfigure()
    {
        var scene = BattleScene.current;
        if (scene.placeables == null || scene.placeables.childCount == 0 || scene.scripts.Any(script => script is DuelBattleScriptBase))
            return null;
        var sets = scene.placeables.childCount;
        _lastActive = Choose(scene.random, sets);
        for (var i = sets - 1; i >= 0; i--)
            scene.placeables.GetChild(i).gameObject.SetActive(i == _lastActive);
        return null;
    }

    private static int Choose(IRandom random, int sets)
    {
        if (sets < 2 || (uint)_lastActive >= (uint)sets)
            return random.Range(0, sets);
        var chosen = random.Range(0, sets - 1);
        return chosen >= _lastActive ? chosen + 1 : chosen;
    }
}

/// <summary>Marks a set of obstacles from which duels choose.</summary>
public sealed class DuelArenaObstacles : Component;
