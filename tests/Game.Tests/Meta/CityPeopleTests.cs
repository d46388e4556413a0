/*
 * Checks which people in the city can be seen and tapped, and where their speech bubbles go. Both
 * tests start with Enter, which loads the main scene, waits until the city takes taps and returns
 * the people of its CityInvites component. GameConfig.isConfigured is static, so Dispose clears it
 * again.
 */
namespace Hexbanner.Tests;

public class CityPeopleTests : SessionTest
{
    private static CityMan[] Enter()
    {
        GameConfig.isConfigured = true;
        Scenes.Load("main");
        Assert.True(HeadlessHost.RunUntil(() => CityScreen.current is { adventuresButton.Tap: not null }, 600));
        RunSeconds(1);
        return CityScreen.current!.GetComponent<CityInvites>()!.mans;
    }

    public override void Dispose()
    {
        GameConfig.isConfigured = false;
        base.Dispose();
    }

    /// <summary>The account provider returns two friends, and the city has three people.</summary>
    [Fact]
    public void OnlyPeopleWithAFriendAreVisibleAndTakeTaps()
    {
        var people = Enter();
        Assert.Equal([(1, true), (1, true), (0, false)], people.Select(man => (man.sprite.opacity, man.button.ShouldReceiveInput)));
        people[0].button.DoTap();
        Prompts.Answer(yes: false);
        CityScreen.current!.LockControls();
        // The prompt of the first tap was answered with no, so a count above 0 could only come
        // from this tap on locked controls.
        people[0].button.DoTap();
        RunSeconds(1);
        Assert.Equal(0, PopupBase.popupsCount);
    }

    [Theory]
    [InlineData(-100, -40, 40)]
    [InlineData(-100, 40, 40)]
    [InlineData(100, 40, -40)]
    [InlineData(100, -40, -40)]
    public void SpeechBubblesArePlacedTowardsTheMiddleOfTheCity(float x, float wanted, float leaning)
    {
        var man = Enter()[0];
        man.transform.localPosition = new Vector3(x, 0, 0);
        var bubble = man.CreateBubble();
        man.SetBubblePosition(new Vector2(wanted, 60));
        // A mirrored bubble needs mirrored content, or its text would read backwards: -1 * -1 = 1.
        Assert.Equal(
            (leaning, leaning < 0, 1f),
            (bubble.transform.localPosition.X, bubble.transform.localScale.X < 0, bubble.transform.localScale.X * bubble.content.localScale.X));
    }
}
