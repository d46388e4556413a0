/*
 * Checks the easing functions, which are looked up by EasingType and take a start, an end and a
 * progress value. One test covers the two ends for each type, another compares chosen points with
 * known values, and the last covers the interpolation of angles. Progress above 1 isn't treated
 * alike: at 1.5, linear stops at 1 while easeInQuad goes on to 2.25.
 */
namespace Hexbanner.Tests;

public class EasingsTests
{
    [Fact]
    public void EveryEasingFunctionGoesFromStartToEnd()
    {
        foreach (var type in Enum.GetValues<EasingType>())
        {
            // The exponential ones stop a thousandth short.
            var tolerance = type.ToString().EndsWith("Expo") ? 0.011f : 0.0001f;
            // The range is 10, so an exponential function that misses by 2^-10 is off by about
            // 0.0098, just within 0.011.
            Assert.Equal(5, Easings.easings[type](5, 15, 0), tolerance);
            Assert.Equal(15, Easings.easings[type](5, 15, 1), tolerance);
        }
    }

    /// <summary>Values worked out from the standard equations, in double precision.</summary>
    [Theory]
    [InlineData(EasingType.linear, 1.5f, 1)]
    [InlineData(EasingType.spring, 0.5f, 1.0510158)]
    [InlineData(EasingType.easeInQuad, 1.5f, 2.25)]
    [InlineData(EasingType.easeInOutQuad, 0.75f, 0.875)]
    [InlineData(EasingType.easeInOutCubic, 0.75f, 0.9375)]
    [InlineData(EasingType.easeInOutQuart, 0.75f, 0.96875)]
    [InlineData(EasingType.easeInOutQuint, 0.25f, 0.015625)]
    [InlineData(EasingType.easeInOutSine, 0.25f, 0.1464466)]
    [InlineData(EasingType.easeInExpo, 0, 0.0009765625)]
    [InlineData(EasingType.easeInOutExpo, 0.75f, 0.984375)]
    [InlineData(EasingType.easeInOutCirc, 0.75f, 0.9330127)]
    [InlineData(EasingType.easeOutBounce, 0.5f, 0.765625)]
    [InlineData(EasingType.easeInBounce, 0.5f, 0.234375)]
    [InlineData(EasingType.easeInOutBounce, 0.75f, 0.8828125)]
    [InlineData(EasingType.easeOutBack, 0.5f, 1.0876975)]
    [InlineData(EasingType.easeInOutBack, 0.25f, -0.0996818)]
    [InlineData(EasingType.easePunchSinus, 0.5f, 0.7071068)]
    [InlineData(EasingType.easeInElastic, 0.5f, -0.015625)]
    [InlineData(EasingType.easeOutElastic, 0.5f, 1.015625)]
    [InlineData(EasingType.easeInOutElastic, 0.25f, -0.0078125)]
    public void EasingFunctionsHaveTheirShape(EasingType type, float value, double expected) =>
        Assert.Equal(expected, Easings.easings[type](0, 1, value), 0.0001);

    [Fact]
    public void AnglesAreInterpolatedTheShorterWayRound()
    {
        // From 350 to 10 the short way is +20, so the middle is 360, which isn't wrapped to 0. The
        // way back is -20 and gives 0.
        Assert.Equal(360, Easings.clerp(350, 10, 0.5f));
        Assert.Equal(0, Easings.clerp(10, 350, 0.5f));
    }
}
