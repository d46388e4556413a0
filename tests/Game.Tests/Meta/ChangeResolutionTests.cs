/*
 * Turns on full screen, says yes to the confirmation prompt or leaves it alone, and expects the
 * mode to last only after a yes.
 */
namespace Hexbanner.Tests;

public class ChangeResolutionTests : PopupTest
{
    public override void Dispose()
    {
        // The mode is static, so a confirmed run would otherwise hand full screen to the next
        // test.
        Screen.isFullScreen = false;
        base.Dispose();
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AnUnconfirmedResolutionIsReverted(bool isConfirmed)
    {
        ChangeResolutionScreen.ChangeResolution(Screen.width, Screen.height, true, 1);
        Assert.Equal((true, true), (Screen.isFullScreen, ChangeResolutionScreen.shouldConfirm));
        RunSeconds(2);
        if (isConfirmed)
            Click(EngineObject.FindObjectOfType<PromptPopup>()!.yesButton);
        RunSeconds(15);
        Assert.Equal((isConfirmed, false, 0), (Screen.isFullScreen, ChangeResolutionScreen.shouldConfirm, PopupBase.popupsCount));
    }
}
