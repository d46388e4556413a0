namespace Hexbanner;

/// <summary>The city: the player's home between battles. Its buildings open all other screens.</summary>
public sealed partial class CityScreen : MetagameScreen
{
    public QvButtonBase armyButton, tavernButton, tavernStoneButton, adventuresButton, heroButton, duelsButton;
    public QvButtonBase spellsButton, spellsStoneButton, clansButton, clansStoneButton, tasksButton, tasksStoneButton;
    public QvButtonBase stoneDuelsButton, stoneArenaButton, stoneCoopButton, stoneHuntButton, battlepassButton;

    /// <summary>Has no picture: it answers the back key.</summary>
    public QvButtonBase fakeButton;

    /// <summary>The people of the city, who stand for friends of the player.</summary>
    public QvSpriteButton[] invites;

    /// <summary>A building that the player's level hasn't opened yet has another look.</summary>
    public QvOpacityController spellOpacity, spellStoneOpacity, tavernOpacity, tavernStoneOpacity;
    public QvOpacityController tasksOpacity, tasksStoneOpacity, clansOpacity, clansStoneOpacity;

    /// <summary>The template of the top bar, and then the bar itself.</summary>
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

    protected override void EachFrame()
    {
        OpenDelayed();
        base.EachFrame();
    }

    protected override void DoAwake()
    {
        base.DoAwake();
        if (!player.isOnline)
            LoaderScreen.TryLogin();
    }
}
