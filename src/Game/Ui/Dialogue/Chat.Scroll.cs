/*
 * Prepares, opens and closes the scroll. WhenCreated turns the open layout of the template into
 * the closed state, with the rolls near the centre and the paper cropped. Open fades and scales
 * the box in and then runs Unroll, which starts from that closed state, so it can run only once
 * for each box. Disappear fades the box out and destroys it.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>The animation of the scroll, which unrolls from its centre when a character begins to speak.</summary>
public partial class Chat
{
    private const float AppearSeconds = 0.35f;
    private const float UnrollSeconds = 0.6f;
    private const float StartScale = 0.9f;
    private const float EndScale = 0.88f;

    /// <summary>The paper between the rolls; hidden parts are cropped.</summary>
    public QvCroppedSprite background;

    public Transform leftRoll;
    public Transform rightRoll;

    /// <summary>The distance of the rolls from the centre while the scroll is closed.</summary>
    public float rollStartOffset;

    /// <summary>The overlap of paper and rolls in pixels.</summary>
    public int extraCrop;

    protected override void WhenCreated()
    {
        base.WhenCreated();
        // Reads the rolls at their open position, so this must come before MoveTo. With a roll at
        // -440, a start offset of 22 and an extra crop of 10, 418 + 10 = 428 is cropped on the
        // left.
        background.crop.left = (int)MathF.Floor(-leftRoll.localPosition.X - rollStartOffset) + extraCrop;
        background.crop.right = (int)MathF.Floor(rightRoll.localPosition.X - rollStartOffset) + extraCrop;
        background.Preload();
        MoveTo(leftRoll, -rollStartOffset);
        MoveTo(rightRoll, rollStartOffset);
    }

    protected override IEnumerator Open()
    {
        for (var t = 0f; t < AppearSeconds; t += Time.delta)
        {
            var part = t / AppearSeconds;
            opacityController.opacity = part;
            SetScale(Easings.easeInOutQuad(StartScale, 1, part));
            yield return null;
        }
        // The loop ends before its part reaches 1, so the end values are set here.
        opacityController.opacity = 1;
        SetScale(1);
        yield return Unroll();
    }

    protected override IEnumerator Disappear()
    {
        // Setting skipChats during the animation ends it in the next frame.
        for (var t = 0f; t < CloseSeconds && !skipChats; t += Time.delta)
        {
            var part = t / CloseSeconds;
            opacityController.opacity = 1 - part;
            SetScale(Easings.easeInOutQuad(1, EndScale, part));
            yield return null;
        }
        opacityController.opacity = 0;
        Destroy(gameObject);
    }

    private IEnumerator Unroll()
    {
        var (left, right) = (background.crop.left, background.crop.right);
        var (leftStart, rightStart) = (leftRoll.localPosition.X, rightRoll.localPosition.X);
        for (var t = 0f; t < UnrollSeconds; t += Time.delta)
        {
            var part = Easings.easeInOutQuad(0, 1, t / UnrollSeconds);
            Crop(QvUtilities.LerpInt(left, extraCrop, part), QvUtilities.LerpInt(right, extraCrop, part));
            // Paper edge and roll cover the same distance. Halfway from a crop of 428 to 10, the
            // crop is 219 and the left roll has moved 209, from -22 to -231.
            MoveTo(leftRoll, leftStart - (left - extraCrop) * part);
            MoveTo(rightRoll, rightStart + (right - extraCrop) * part);
            yield return null;
        }
        // Uncovers the last strip of extraCrop, which was held back while the rolls moved.
        Crop(0, 0);
        MoveTo(leftRoll, leftStart - (left - extraCrop));
        MoveTo(rightRoll, rightStart + (right - extraCrop));
    }

    private void Crop(int left, int right)
    {
        (background.crop.left, background.crop.right) = (left, right);
        background.UpdateCrop();
    }

    private void SetScale(float scale) => transform.localScale = new Vector3(scale, scale, 1);

    private static void MoveTo(Transform roll, float x) => roll.localPosition = roll.localPosition with { X = x };
}
