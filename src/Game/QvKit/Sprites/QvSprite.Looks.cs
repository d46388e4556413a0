/*
 * Keeps colour, scale and offset and passes changes on to the mesh. Each value has a flag that it
 * was set; before the start, the getters of unset values return the template's values, and OnStart
 * copies only those. Scale and offset both go through SetScaleOffset, which also informs the slot
 * handlers, while colour and opacity reach an existing mesh through SetOpacity.
 */
namespace Hexbanner;

/// <summary>Colour, scale and offset. A value set before the first frame overrides the template's value.</summary>
public partial class QvSprite
{
    private bool _scaleChanged;
    private Vector2 _scale;
    private bool _offsetChanged;
    private Vector2 _offset;
    private bool _colorChanged;
    private Color _color = Color.white;

    private Color visibleColor => _color with { a = _effectiveOpacity };

    public Vector2 scale
    {
        get => _scaleChanged || _started ? _scale : startScale;
        set => SetScaleOffset(value, offset);
    }

    public Vector2 offset
    {
        get => _offsetChanged || _started ? _offset : startOffset;
        set => SetScaleOffset(scale, value);
    }

    /// <summary>Its alpha is ignored; use <see cref="VisualObject.opacity"/>.</summary>
    public Color color
    {
        get => _colorChanged ? _color : startColor;
        set
        {
            // Set before the comparison: _color begins as white, so a request for white before the
            // start would otherwise lose to startColor.
            _colorChanged = true;
            if (QvMath.AreSame(value, _color))
                return;
            _color = value;
            if (_started)
                RecalculateOpacity();
        }
    }

    public void SetScaleOffset(Vector2 newScale, Vector2 newOffset)
    {
        // Compared with the getter, so before the start a value equal to the template's counts as
        // unchanged.
        var isScaled = !QvMath.AreSame(newScale, scale);
        var isMoved = !QvMath.AreSame(newOffset, offset);
        if (isScaled)
        {
            _scaleChanged = true;
            _scale = newScale;
        }
        if (isMoved)
        {
            _offsetChanged = true;
            _offset = newOffset;
        }
        if (!isScaled && !isMoved)
            return;
        if (_sprite is not null && _atlas != null)
            _mesh?.AdjustSize(_sprite, _atlas, scale, offset);
        // The pending request and the current animation can each have slot handlers, so both are
        // informed.
        if (_newState is not null)
            _newState.SlotHandlerCallback(QvSpriteSlotEventType.Normal, this, true);
        if (_state is not null)
            _state.SlotHandlerCallback(QvSpriteSlotEventType.Normal, this, true);
    }

    /// <summary>The rendered area in local coordinates.</summary>
    public Rect GetSpriteArea() => GetSpriteArea(scale, offset);

    public Rect GetSpriteArea(Vector2 scale, Vector2 offset)
    {
        var (atlas, sprite) = (_atlas, _sprite);
        // A pending request already counts, with its first frame, and before the start so does the
        // start sprite. The area is therefore known before anything is drawn.
        if (_newState?.Animation is { } next)
            (atlas, sprite) = (next.atlas, next.atlas.sprites[next.startIndex]);
        else if (sprite is null && !_started && HasSprite(startSprite, out var first))
            (atlas, sprite) = (first.atlas, first.atlas.sprites[first.startIndex]);
        return atlas != null && sprite is not null
            ? QvSpriteMesh.CalculateSpriteArea(sprite, atlas, scale, offset)
            : default;
    }

    protected override void SetOpacity(float value)
    {
        if (_meshRenderer != null)
            _meshRenderer.enabled = value != 0;
        if (value != 0)
            _mesh?.AdjustColor(visibleColor);
    }
}
