namespace Hexbanner;

public abstract partial class BattleConfiguration
{
    /// <summary>Waits for the arena's scene to take it.</summary>
    private static BattleConfiguration? _configuration;

    /// <summary>That of the battle whose arena is being loaded.</summary>
    internal static BattleConfiguration? awaited => _configuration;

    /// <summary>Opens the arena, whose scene then takes the configuration.</summary>
    public static void StartBattle(BattleConfiguration configuration)
    {
        Await(configuration);
        BattleScene.previousScene = Scenes.current;
        BattleScene.nodeName = configuration.nodeName;
        BattleScene.eventName = configuration.eventName;
        Loader.LoadLevel(Scenes.Has(configuration.scene) ? configuration.scene : UsualArena(configuration.scene));
    }

    /// <summary>Names of arenas also come from other devices, and nobody would leave the loading overlay of a missing one.</summary>
    private static string UsualArena(string missing)
    {
        Log.Error($"There is no arena \"{missing}\".");
        return "battle";
    }

    /// <summary>Leaves the configuration to the next scene that comes alive. Whoever knows says then where it came from.</summary>
    internal static void Await(BattleConfiguration configuration)
    {
        Forget();
        World.forgotten += Forget;
        _configuration = configuration;
    }

    private static void Forget()
    {
        _configuration = null;
        BattleScene.previousScene = null;
        BattleScene.nodeName = null;
        BattleScene.eventName = null;
    }

    /// <summary>The configuration that waits for a scene, once; null when none does.</summary>
    public static BattleConfiguration? GrabConfiguration(BattleScene scene)
    {
        var taken = _configuration;
        _configuration = null;
        taken?.Grab();
        return taken;
    }
}
