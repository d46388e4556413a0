namespace Hexbanner;

/// <summary>
/// Moves an object in one state of the button on the same object. It always returns to its initial position, even if it was moved
/// since.
/// </summary>
public abstract class QvSpriteButtonShiftLook : Component
{
    public Transform target;

    private Vector3? rest;

    protected override void WhenCreated() => rest ??= target.localPosition;

    protected void OnButtonStateNormal()
    {
        if (rest is { } place)
            target.localPosition = place;
    }

    protected void Shift(Vector3 by)
    {
        rest ??= target.localPosition;
        target.localPosition = rest.Value + by;
    }
}

public class QvSpriteButtonTapShift : QvSpriteButtonShiftLook
{
    public Vector3 tapShift;

    private void OnButtonStatePressed() => Shift(tapShift);
}

public class QvSpriteButtonDisabledShift : QvSpriteButtonShiftLook
{
    public Vector3 shift;

    private void OnButtonStateDisabled() => Shift(shift);
}

/// <summary>Scales an object while the button on the same object is pressed.</summary>
public class QvSpriteButtonTapScale : Component
{
    public Transform target;
    public float tapScale = 1;

    private Vector3? rest;

    protected override void WhenStarted() => rest ??= target.localScale;

    private void OnButtonStateNormal() => target.localScale = rest ??= target.localScale;

    private void OnButtonStatePressed() => target.localScale = (rest ??= target.localScale) * tapScale;
}

/// <summary>The same for the sprite only, without the object's children.</summary>
public class QvSpriteButtonTapSpriteScale : Component
{
    public QvSprite target;
    public float tapScale = 1;

    private Vector2? rest;

    protected override void WhenStarted() => rest ??= target.scale;

    private void OnButtonStateNormal() => target.scale = rest ??= target.scale;

    private void OnButtonStatePressed() => target.scale = (rest ??= target.scale) * tapScale;
}
