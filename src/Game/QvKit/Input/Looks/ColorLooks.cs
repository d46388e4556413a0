/*
 * Tints its targets when ButtonMessages.Announce calls these handlers by name, so renaming one
 * disconnects it. Announce sends Normal between two other states, so a subclass handles just its
 * own state.
 */
namespace Hexbanner;

/// <summary>Changes the colour of a sprite and a label in one state of the button on the same object.</summary>
public abstract class QvSpriteButtonColorLook : Component
{
    public QvSprite? sprite;
    public QvTextMesh? textMesh;
    /// <summary>
    /// Each look writes its own value on Normal, so looks that share a target need equal ones.
    /// </summary>
    public Color normalColor = Color.white;

    protected void OnButtonStateNormal() => Show(normalColor);

    protected void Show(Color color)
    {
        if (sprite != null)
            sprite.color = color;
        if (textMesh != null)
            textMesh.color = color;
    }
}

public class QvSpriteButtonTapColor : QvSpriteButtonColorLook
{
    public Color pressedColor = Color.white;

    private void OnButtonStatePressed() => Show(pressedColor);
}

public class QvSpriteButtonHoverColor : QvSpriteButtonColorLook
{
    public Color hoverColor = Color.white;

    private void OnButtonStateHover() => Show(hoverColor);
}

public class QvSpriteButtonDisabledColor : QvSpriteButtonColorLook
{
    public Color disabledColor = Color.white;

    private void OnButtonStateDisabled() => Show(disabledColor);
}
