namespace Hexbanner;

/// <summary>Where the player comes from a battle: to the wayside, and from there to the next one.</summary>
public static class NextBattle
{
    [Scene("wayside")]
    private static void Wayside()
    {
        Begin();
        WaysideScreen.Open();
    }

    private static void Begin()
    {
        if (!LocalGame.Continue(Player.current))
            LocalGame.Begin(Player.current, CreatureFaction.Knights);
    }

    /// <summary>For examples and tests: straight to the field, without stops and introductions.</summary>
    [Example("next-battle")]
    public static void OpenAtOnce()
    {
        var player = Player.current;
        SampleGame.Open(player);
        player.seenUnits.AddRange([.. CreatureMetadata.EnsurePalette().Select(kind => kind.className).Except(player.seenUnits)]);
        var next = WaysideBattleConfiguration.ForPlayer(player);
        BattleConfiguration.Await(next);
        Scenes.Load(next.scene);
    }
}
