namespace Hexbanner;

/// <summary>Where the player comes from a battle: straight to the next one.</summary>
internal static class NextBattle
{
    [Scene("main")]
    [Example("next-battle")]
    private static void Main() => Begin();

    [Scene("lobby")]
    private static void Lobby() => Begin();

    private static void Begin()
    {
        LocalGame.Open(Player.current);
        var next = WaysideBattleConfiguration.ForPlayer(Player.current);
        BattleConfiguration.Await(next);
        BattleScene.previousScene = Scenes.current;
        // The overlay that covers this scene stays for the arena.
        Scenes.Load(next.scene);
    }
}
