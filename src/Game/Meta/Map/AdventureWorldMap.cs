namespace Hexbanner;

/// <summary>The campaign map.</summary>
public sealed partial class AdventureWorldMap : WorldMap
{
    /// <summary>The scene that the city button opens.</summary>
    public static string returnScene => "main";

    public new static AdventureWorldMap? current => WorldMap.current as AdventureWorldMap;
}

/// <summary>The HUD of the campaign map.</summary>
public sealed class AdventureHud : Component
{
    public QvButtonBase cityButton;

    protected override void WhenCreated() => cityButton.Tap = _ =>
    {
        if (WorldMap.current is not { mapControlsEnabled: true } map)
            return;
        Time.scale = 1;
        PlatformConfiguration.current.SetFps(PlatformConfigurationFps.Default);
        map.LoadScreen(AdventureWorldMap.returnScene);
    };
}
