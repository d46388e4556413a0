namespace Hexbanner;

/// <summary>Moves a particle effect to the spell book button.</summary>
public sealed class RageConfigureAnimation : AnimationBase
{
    public GameObject burst;
    public string signalEvent = "";

    public override string? currentEvent => signalEvent;

    public override void Play()
    {
        var ui = BattleScene.current.ui;
        if (ui != null && ui.rageButton != null)
            burst.transform.position = ui.rageButton.transform.position;
    }
}
