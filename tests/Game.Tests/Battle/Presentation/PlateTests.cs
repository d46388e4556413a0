/*
 * Tests the parts of a stack's plate (damage hint, health bar, hit and count animations) on copies
 * of the real templates, so that the layout in the templates is tested with the code. The hint is
 * checked right after each call, while bars and animations need frames to run.
 */
namespace Hexbanner.Tests;

public class PlateTests : PresentationTest
{
    private static T Copy<T>(string path) where T : Component => EngineObject.Instantiate(Templates.Load<T>(path)!);

    [Theory]
    [InlineData(12, 15, "12–15", -29, 0.8f)]
    [InlineData(120, 150, "120–150", -38, 1)]
    [InlineData(1234, 12345, "1 234–12 345", -46, 1.25f)]
    [InlineData(7, 7, "7", -29, 0.8f)]
    public void TheDamageHintGrowsWithItsText(int min, int max, string text, float icon, float width)
    {
        var hint = Copy<CreatureStackIndication>("Battle/Plate").damageIndicator!;
        Assert.True(hint.SetDamage(min, max, false, false));
        // Equal limits give one number, and thousands are set apart by a space. Icon and width
        // follow the length of the text, but "7" gets the same 0.8 as "12–15", so there is a
        // smallest size.
        Assert.Equal((text, icon, width), (hint.value.text, hint.icon.transform.localPosition.X, hint.fade.scale.X));
    }

    [Fact]
    public void TheDamageHintIsVisibleWhenRequestedAndAvailable()
    {
        var hint = Copy<CreatureStackIndication>("Battle/Plate").damageIndicator!;
        var seen = new List<float>();
        // Notes the opacity directly after the step, with no frame in between: the hint has to
        // switch at once, without fading.
        void Then(Action step)
        {
            step();
            seen.Add(hint.opacityController.opacity);
        }
        Then(() => hint.Show(true));
        Then(() => hint.SetDamage(3, 4, false, false));
        // Deactivating hides the hint but keeps its damage, so the next step shows it again
        // without a new SetDamage.
        Then(() => hint.Activate(false));
        Then(() => hint.Activate(true));
        Then(() => Assert.False(hint.SetDamage(0, 0, false, false)));
        Then(() => hint.SetDamage(5, 5, false, true));
        Then(hint.Clear);
        Assert.Equal([0, 1, 0, 1, 0, 1, 0], seen);
        Assert.False(hint.isRequired);
        hint.MarkAsRequired();
        Assert.Equal((true, false), (hint.isRequired, hint.isSet));
    }

    [Theory]
    [InlineData(1.5f, 0)]
    [InlineData(0.5f, 0.5f)]
    [InlineData(-1, 1)]
    public void TheHealthBarIsCroppedAtTheCurrentHealth(float value, float lost)
    {
        var bar = Copy<CreatureStackIndication>("Battle/Plate").healthBar!;
        bar.value = value;
        Run(1);
        // The value is limited to 0 to 1: 1.5 crops nothing, and -1 crops the full width, not
        // twice as much.
        Assert.Equal(lost * bar.top.GetSpriteArea().width, bar.top.crop.right);
    }

    /// <summary>The bar fades in for 0.2 seconds, takes 0.5 seconds to drain completely, and fades out.</summary>
    [Theory]
    [InlineData(1, 0, 0.9f)]
    [InlineData(0.5f, 0.25f, 0.525f)]
    public void DamageAnimatesTheHealthBar(float from, float to, float seconds)
    {
        var (stack, hit) = (Seen(1, 1), Copy<CreatureHitAnimation>("Battle/Hit"));
        hit.Configure(stack, from, to, critical: false);
        // The text that Play returns is a plain number only if no event was heard, so an
        // unexpected event fails here.
        var frames = int.Parse(Play(hit, null, null));
        // From 0.5 to 0.25 the bar takes 0.2 + 0.25 * 0.5 + 0.2 = 0.525 seconds, which is 31.5
        // frames.
        Assert.InRange(frames, seconds * 60 - 3, seconds * 60 + 5);
        Run(1);
        Assert.True(hit == null);
    }

    [Fact]
    public void AnUnobservedPlateAnimationDestroysItself()
    {
        var (stack, change) = (Seen(1, 1), Copy<CreatureCountAnimation>("Battle/Count"));
        change.Configure(stack, 12, 9);
        change.Play();
        // The animation still exists after 50 frames and must be gone after 65, though no sequence
        // releases it.
        Run(50);
        Assert.Equal(("12", "9"), (change.countTopText.text, change.countBottomText.text));
        Run(15);
        Assert.True(change == null);
    }
}
