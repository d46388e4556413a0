/*
 * Checks the hero beside the battlefield: the bubbles in which it speaks, its idle, cast and rare
 * clips, and the lookup of hero spots. The constructor sets the bubble prototype on the scene
 * before it makes the hero that every speech test uses. Time only passes through Run and
 * RunSeconds, so durations are tested by stepping to just before and just after an expected
 * change.
 */
namespace Hexbanner.Tests;

public class BattleHeroTests : PresentationTest
{
    private readonly BattleHero hero;

    public BattleHeroTests()
    {
        scene.battleHeroBubblePrototype = Templates.Load("Battle/HeroBubble");
        hero = Make<BattleHero>(it =>
        {
            it.skinClassName = "KnightsCommon";
            // With a delta of 0 the interval does not vary, so the order of clips in the idle test
            // is predictable.
            it.rareInterval = 4;
            it.rareDelta = 0;
        });
    }

    private static List<BattleHeroBubble> bubbles => EngineObject.FindObjectsOfType<BattleHeroBubble>();

    [Fact]
    public void PhrasesAreShownOneAfterTheOther()
    {
        scene.userPlayer = Side(PlayerSide.Player);
        Run(1);
        hero.Say("#<b>Well</b> fought", true, cache: true);
        // An unknown face yields no bubble and takes up no time: the phrase after it is already
        // visible when the first one ends, after 6 seconds.
        hero.Say("!no such face", true, false);
        hero.Say("Common.Ok", false, false);
        // The bubble shows the tag brackets as harmless look-alikes and may wrap lines, while the
        // player's last message keeps the raw text without the leading #.
        Assert.Equal("\u2039b>Well\u2039/b> fought", Assert.Single(bubbles).text.text!.Replace("\n", ""));
        Assert.Equal("<b>Well</b> fought", scene.userPlayer.lastTakenMessage);
        // Written messages are shown twice as long as others.
        RunSeconds(4);
        Assert.StartsWith("\u2039b", Assert.Single(bubbles).text.text);
        RunSeconds(2);
        Assert.Equal(Localization.GetMessage("Common.Ok"), Assert.Single(bubbles).text.text);
        RunSeconds(3.1f);
        Assert.Empty(bubbles);
    }

    [Fact]
    public void AnEmoticonReplacesTheText()
    {
        Run(1);
        hero.Say("!" + CreatureSwf.Find("Emoticons")!.animations[0].name, false, false);
        var bubble = Assert.Single(bubbles);
        Assert.Equal((false, true), (bubble.textMessageObject.activeSelf, bubble.emoticonMessageObject.activeSelf));
    }

    [Fact]
    public void AMirroredSpeechBubbleKeepsItsTextReadable()
    {
        hero.transform.localScale = new Vector3(-1, 1, 1);
        Run(1);
        hero.Say("Common.Ok", false, false);
        var bubble = Assert.Single(bubbles);
        // The hero's scale of -1 times the bubble's own -1 gives the text a world scale of 1.
        Assert.Equal((-1, 1), (bubble.transform.localScale.X, bubble.text.transform.lossyScale.X));
    }

    [Fact]
    public void TheIdleAnimationFollowsACast()
    {
        Run(1);
        string Clip() => hero.GetComponent<ClipRenderer>()!.asset!.name.Split('.')[^1];
        var played = new List<string> { Clip() };
        for (var frame = 0; frame < 700; frame++, Run(1))
        {
            if (frame == 60)
                hero.SetUsingSpellAnimation();
            // Only changes are recorded, so a clip that loops for many frames counts once.
            if (Clip() != played[^1])
                played.Add(Clip());
        }
        Assert.Equal(["e_unit_idle", "e_unit_special", "e_unit_idle", "e_unit_rare", "e_unit_idle"], played);
    }

    [Fact]
    public void TheLatestHeroSpotOfALocationIsUsed()
    {
        BattleHeroSpot Add() => Make<BattleHeroSpot>(it => it._location = PlayerLocation.Right);
        var (first, second) = (Add(), Add());
        Assert.Same(second, BattleHeroSpot.Find(PlayerLocation.Right));
        EngineObject.DestroyImmediate(second.gameObject);
        Assert.Same(first, BattleHeroSpot.Find(PlayerLocation.Right));
        Assert.Null(BattleHeroSpot.Find(PlayerLocation.Center));
    }
}
