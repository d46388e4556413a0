namespace Hexbanner;

public abstract partial class BattleConfiguration
{
    /// <summary>The configuration for the arena scene that is being loaded.</summary>
    private static BattleConfiguration? _configuration;

    /// <summary>The same, for readers that don't take it over.</summary>
    internal static BattleConfiguration? awaited => _configuration;

    /// <summary>Loads the arena. Its scene then takes over the configuration.</summary>
    public static void StartBattle(BattleConfiguration configuration)
    {
        Await(configuration);
        BattleScene.previousScene = Scenes.current;
        BattleScene.nodeName = configuration.nodeName;
        BattleScene.eventName = configuration.eventName;
        Loader.LoadLevel(Scenes.Has(configuration.scene) ? configuration.scene : UsualArena(configuration.scene));
    }

    /// <summary>
    /// The name of an arena can come from another device. Without this replacement the loading overlay would never close.
    /// </summary>
    private static string UsualArena(string missing)
    {
        Log.Error($"There is no arena \"{missing}\".");
        return "battle";
    }

    /// <summary>Keeps the configuration for the next battle scene. The caller sets the scene to return to.</summary>
    internal static void Await(BattleConfiguration configuration)
    {
        Forget();
        World.onReset += Forget;
        _configuration = configuration;
    }

    private static void Forget()
    {
        _configuration = null;
        BattleScene.previousScene = null;
        BattleScene.nodeName = null;
        BattleScene.eventName = null;
    }

    /// <summary>Returns the pending configuration and clears it; null when there is none.</summary>
    public static BattleConfiguration? GrabConfiguration(BattleScene scene)
    {
        var taken = _configuration;
        _configuration = null;
        taken?.Grab();
        return taken;
    }
}
