/*
 * Names the easing functions. Easings finds each method by the exact member name, so a member
 * without a public method of that name keeps its dictionary from being built.
 */
namespace Hexbanner;

public enum EasingType
{
    linear, clerp, spring,
    easeInQuad, easeOutQuad, easeInOutQuad,
    easeInCubic, easeOutCubic, easeInOutCubic,
    easeInQuart, easeOutQuart, easeInOutQuart,
    easeInQuint, easeOutQuint, easeInOutQuint,
    easeInSine, easeOutSine, easeInOutSine,
    easeInExpo, easeOutExpo, easeInOutExpo,
    easeInCirc, easeOutCirc, easeInOutCirc,
    easeInBounce, easeOutBounce, easeInOutBounce,
    easeInBack, easeOutBack, easeInOutBack,
    easePunchSinus,
    easeInElastic, easeOutElastic, easeInOutElastic,
}
