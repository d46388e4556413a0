/*
 * Plays the change of a stack's count with two texts, one over the other. Configure writes both
 * counts, matches their backgrounds to the side and places the plate, so it has to come before
 * Animate. Animate fades in the old count, uncovers the new one and fades that out, in about a
 * second.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>The previous count of a stack grows and fades out above the new one.</summary>
public sealed partial class CreatureCountAnimation : PlateAnimation
{
    private const float AppearSeconds = 0.25f;
    private const float GrowSeconds = 0.5f;

    // The previous count, in front of the new one.
    public QvTextMesh countTopText;
    public QvTextMesh countBottomText;
    public QvOpacityController countTopOpacity;
    public QvOpacityController countBottomOpacity;
    public QvSprite countTopBackground;
    public QvSprite countBottomBackground;

    public void Configure(CreatureStack stack, int from, int to)
    {
        countTopText.text = Tables.FormatAmount(from);
        countBottomText.text = Tables.FormatAmount(to);
        // A stack without a player gets the blue background.
        var background = CreatureStackIndication.BackgroundOf(stack.player is { redIndication: true });
        countTopBackground.Play(background);
        countBottomBackground.Play(background);
        PlaceOn(stack);
    }

    protected override IEnumerator Animate()
    {
        countTopOpacity.opacity = 0;
        countBottomOpacity.opacity = 0;
        yield return null;
        yield return During(AppearSeconds, part => countTopOpacity.opacity = part);
        // The old count still covers this at full opacity, so the new one appears without a jump
        // and is uncovered as the old one fades.
        countBottomOpacity.opacity = 1;
        yield return During(GrowSeconds, part =>
        {
            countTopOpacity.opacity = 1 - part;
            countTopOpacity.transform.localScale = new Vector3(1 + part, 1 + part, 1);
        });
        yield return During(AppearSeconds, part => countBottomOpacity.opacity = 1 - part);
    }
}
