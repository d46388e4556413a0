namespace Hexbanner;

/// <summary>The lifecycle of a sprite: start, updates by the sprite manager, and the resources it holds while enabled.</summary>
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

    protected override void WhenDisabled() => ReleaseMesh();

    protected override void WhenDestroyed()
    {
        base.WhenDestroyed();
        _materialStack?.Clear();
        onAnimationChanged = null;
        // When played while disabled, it still holds the resources of its previous frame.
        ReleaseMesh();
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

    /// <summary>Called once per frame: applies a new request, or advances the current animation.</summary>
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

    /// <summary>Called late in the frame, so that an animation requested in this frame is already visible.</summary>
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
            ReleaseMesh();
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
        else
            // It was never enabled. If it is destroyed before that, WhenDestroyed isn't called.
            AtEnd(ReleaseMesh);
    }

    private void ReleaseMesh()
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
