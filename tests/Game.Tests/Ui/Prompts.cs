/*
 * Answers an open yes/no prompt by feeding a touch at the screen position of its button, with game
 * time run before and after.
 */
namespace Hexbanner.Tests;

internal static class Prompts
{
    /// <summary>Answers the open question as the player would.</summary>
    public static void Answer(bool yes)
    {
        HeadlessHost.RunSeconds(0.6f);
        var prompt = EngineObject.FindObjectOfType<PromptPopup>()!;
        var pixel = prompt.touchLayer.camera!.WorldToScreen((yes ? prompt.yesButton : prompt.noButton).transform.position);
        InputFeed.TouchDown(0, pixel);
        InputFeed.TouchUp(0, pixel);
        HeadlessHost.RunSeconds(0.6f);
    }
}
