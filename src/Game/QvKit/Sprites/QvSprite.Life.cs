namespace Hexbanner;

/// <summary>The sprite's life: start, steps of the sprite manager, and what it holds while it is enabled.</summary>
public partial class QvSprite
{
    protected override void WhenEnabled()
    {
        _meshRenderer = GetComponent<MeshRenderer>() ?? gameObject.AddComponent<MeshRenderer>();
        if (_mesh is not null)
            _meshRenderer.mesh = _mesh.mesh;
        if (_material is not null)
            _meshRenderer.sharedMaterial = _material.material;
    }

    protected override void WhenDisabled() => ReleasePicture();

    protected override void WhenDestroyed()
    {
        base.WhenDestroyed();
        _materialStack?.Clear();
        onAnimationChanged = null;
        // Played while it was switched off, it has a picture that nobody took away.
        ReleasePicture();
    }

    protected override void OnStart()
    {
        if (!_colorChanged)
            color = startColor;
        if (!_scaleChanged)
            _scale = startScale;
        if (!_offsetChanged)
            _offset = startOffset;
        if (_newState is null)
            Request(HasSprite(startSprite, out var animation) ? animation : null);
    }

    /// <summary>The step of a frame: a new request is shown, or time passes for the current one.</summary>
    internal void DoUpdate()
    {
        if (_newState is not null)
        {
            ApplyNewState();
            return;
        }
        if (_state is { IsPlaying: true } state)
        {
            var frame = state.CurrentFrame;
            state.Advance(Time.delta, this);
            if (state == _state && state.CurrentFrame != frame)
            {
                SetSprite(state.Animation!.startIndex + state.CurrentFrame);
                state.SlotHandlerCallback(QvSpriteSlotEventType.Normal, this, false);
            }
            if (_newState is not null || _state.IsPlaying)
                return;
        }
        UnregisterForUpdate(this);
    }

    /// <summary>Late in the frame: what was asked for in this frame shows its first picture in it.</summary>
    internal void DoLateUpdate()
    {
        while (_newState is not null)
            ApplyNewState();
    }

    private void ApplyNewState()
    {
        if (_state is { } old)
        {
            if (old.IsPlaying)
                old.Raise(StoppedEvent, this);
            old.SlotHandlerCallback(QvSpriteSlotEventType.Finished, this, false);
            old.Cleanup();
        }
        var state = _state = _newState!;
        _newState = null;
        if (state.Animation is not { } animation)
        {
            ReleasePicture();
            _atlas = null;
            return;
        }
        _atlas = animation.atlas;
        UpdateMaterial(false);
        SetSprite(animation.startIndex + state.CurrentFrame);
        state.Raise(StartedEvent, this);
        state.RaiseFirstFrame(this);
        state.SlotHandlerCallback(QvSpriteSlotEventType.Started, this, false);
    }

    private void SetSprite(int index)
    {
        if (_atlas == null || index < 0 || index >= _atlas.sprites.Length)
            return;
        _sprite = _atlas.sprites[index];
        if (_mesh is not null)
        {
            _mesh.AdjustSprite(_sprite, _atlas, scale, offset, visibleColor);
            return;
        }
        _mesh = new QvSpriteMesh(_sprite, _atlas, scale, offset, visibleColor);
        if (_meshRenderer != null)
            _meshRenderer.mesh = _mesh.mesh;
    }

    private void ReleasePicture()
    {
        if (_meshRenderer != null)
        {
            _meshRenderer.mesh = null;
            _meshRenderer.sharedMaterial = null;
        }
        _material?.Release();
        _material = null;
        _instanceMaterial = null;
        _mesh?.Dispose();
        _mesh = null;
    }
}
