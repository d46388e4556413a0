using System.Collections;

namespace Hexbanner;

/// <summary>
/// Activates one of the arena's sets of obstacles, but never the one of the last battle. Duels pick a set by their own random
/// seed, because the last battle differs between the two devices.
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

/// <summary>Marks a set of obstacles that duels can pick.</summary>
public sealed class DuelArenaObstacles : Component;
