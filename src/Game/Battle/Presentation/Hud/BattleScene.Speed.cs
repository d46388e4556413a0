namespace Hexbanner;

public sealed partial class BattleScene
{
    private const float FastFactor = 2;
    private const float FastFactorOfAi = 3.8f;

    /// <summary>Applies the player's preferred animation speed to automatic turns.</summary>
    private void SpeedUp()
    {
        if (hasHud && hud.speedButton != null && hud.speedButton.isSelected)
            Time.scale = aiBattleActivated ? FastFactorOfAi : FastFactor;
        else
            Time.scale = Player.current.cache.vars.remoteSpeedModeFactor;
    }

    /// <summary>Called right before a decision is executed.</summary>
    internal void BeginAction()
    {
        SpeedUp();
        PlatformConfiguration.current.SetFps(PlatformConfigurationFps.High);
    }

    internal void RestoreSpeed()
    {
        Time.scale = 1;
        PlatformConfiguration.current.SetFps(PlatformConfigurationFps.Default);
    }
}
