namespace Hexbanner;

/// <summary>The city: the player's home between battles. Its buildings open all other screens.</summary>
public sealed partial class CityScreen : MetagameScreen
{
    public QvButtonBase armyButton, tavernButton, tavernStoneButton, adventuresButton, heroButton, duelsButton;
    public QvButtonBase spellsButton, spellsStoneButton, clansButton, clansStoneButton, tasksButton, tasksStoneButton;
    public QvButtonBase stoneDuelsButton, stoneArenaButton, stoneCoopButton, stoneHuntButton, battlepassButton;

    /// <summary>Invisible button that handles the back key.</summary>
    public QvButtonBase fakeButton;

    /// <summary>People in the city who represent the player's friends.</summary>
    public QvSpriteButton[] invites;

    /// <summary>Opacity of the open and the locked variant of each building.</summary>
    public QvOpacityController spellOpacity, spellStoneOpacity, tavernOpacity, tavernStoneOpacity;
    public QvOpacityController tasksOpacity, tasksStoneOpacity, clansOpacity, clansStoneOpacity;

    /// <summary>Template of the top bar; replaced by its instance when the scene starts.</summary>
    public TopBars topBars;

    public new static CityScreen? current => GameScreen.current as CityScreen;

    public override void LockControls()
    {
        base.LockControls();
        topBars.SetControlsEnabled(!controlsLocked);
    }

    public override void UnlockControls()
    {
        base.UnlockControls();
        topBars.SetControlsEnabled(!controlsLocked);
    }

    protected override void DoAwake()
    {
        base.DoAwake();
        if (!player.isOnline)
            LoaderScreen.TryLogin();
    }
}
