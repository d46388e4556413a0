namespace Hexbanner;

public abstract partial class BattleConfiguration
{
    /// <summary>Opens the arena, whose scene then takes the configuration.</summary>
    public static void StartBattle(BattleConfiguration configuration) => throw new NotImplementedException();

    /// <summary>The configuration that waits for a scene, once; null when none does.</summary>
    public static BattleConfiguration? GrabConfiguration(BattleScene scene) => throw new NotImplementedException();
}
