/*
 * Tests how pictures are fitted into a rectangle: the plain calculation in SpriteFit, the scaler
 * for sprites and the one for clips. The scalers are components that do their work as frames run,
 * so the tests set the bounds, run a few frames and then compare scale and position.
 */
namespace Hexbanner.Tests;

/// <summary>Scaling and positions of creature sprites in frames.</summary>
public class SpriteFitTests : GameTest
{
    public SpriteFitTests() => TestSprites.Camera();

    /// <summary>
    /// With false, the result agrees with the tightest side as seen from the origin: the image
    /// reaches up to 150 and the frame to 60, which gives 0.4. With true, it agrees with the ratio
    /// of the sizes, 100 / 200 = 0.5.
    /// </summary>
    [Theory]
    [InlineData(false, 0.4f)]
    [InlineData(true, 0.5f)]
    public void ImagesAreFittedByWidthAndHeight(bool byHeight, float expected) => Assert.Equal(
        expected, SpriteFit.FindScale(new Rect(-100, -50, 200, 200), new Rect(-50, -40, 100, 100), byHeight));

    [Fact]
    public void SpritesAreScaledDownButNeverEnlarged()
    {
        var sprite = Kit.Sprite(new GameObject("place").transform, "Bear", 0, 0, bundle: "Creatures");
        // The height of 40 is less than the width of 43 and so decides the scale. The middle of
        // 11.5 arrives as an offset of 12, a whole number.
        var scaler = sprite.gameObject.AddComponent<UnitSpriteScaler>(it => it.bounds = new Rect(-10, -20, 43, 40));
        Run(1);
        // 92 units wide and high around the middle; the frame's middle lies at 11.5.
        Assert.Equal((new Vector2(40 / 92f), new Vector2(12, 0)), (sprite.scale, sprite.offset));
        scaler.bounds = new Rect(-500, -500, 1000, 1000);
        sprite.Play("Footman");
        Assert.Equal((Vector2.One, Vector2.Zero), (sprite.scale, sprite.offset));
    }

    [Fact]
    public void EachClipIsFittedOnce()
    {
        var clip = Kit.Clip(new GameObject("place").transform, 0, 0, 1);
        Kit.PlayClip(clip, CreatureSwf.FindClipAsset("Bear", "e_unit_idle"));
        var width = clip.clip!.bounds.size.X;
        var scaler = clip.gameObject.AddComponent<UnitSwfScaler>(
            it =>
            {
                // Half the clip's width and plenty of height: the width decides, and the scale
                // must become 0.5.
                it.bounds = new Rect(-width / 4, 0, width / 2, 1000);
                it._mesh = clip.clip;
                it._clip = clip;
            });
        Run(3);
        var (scale, place) = (clip.transform.localScale.X, clip.transform.position);
        Assert.Equal(0.5f, scale, 0.01f);
        // The scaler switches itself off after its work. Switched on again for the same clip, it
        // must not move the clip a second time.
        Assert.False(scaler.enabled);
        scaler.enabled = true;
        Run(3);
        Assert.Equal(place.X, clip.transform.position.X, 1f);
        // Another clip has other bounds, so playing it has to switch the scaler on again.
        Kit.PlayClip(clip, CreatureSwf.FindClipAsset("Bear", "e_unit_attack"));
        Assert.True(scaler.enabled);
    }
}
