/*
 * Moves its object once by the configured offset if the screen is at most 640 high, then removes
 * itself.
 */
namespace Hexbanner;

/// <summary>Moves its object on small screens.</summary>
public class PhoneOffset : Component
{
    private const int SmallHeight = 640;

    public Vector2 offset;

    protected override void WhenStarted()
    {
        if (Screen.height <= SmallHeight)
            transform.localPosition += new Vector3(offset, 0);
        Destroy(this);
    }
}
