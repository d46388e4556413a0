namespace Hexbanner;

/// <summary>The map of the campaign.</summary>
public sealed partial class AdventureWorldMap : WorldMap
{
    /// <summary>The scene to which the button of the city leads.</summary>
    public static string returnScene => "main";

    public new static AdventureWorldMap? current => WorldMap.current as AdventureWorldMap;
}

/// <summary>What the campaign adds to the screen.</summary>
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
