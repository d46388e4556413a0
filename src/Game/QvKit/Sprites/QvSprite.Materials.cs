/*
 * Chooses and holds the sprite's material. The top of the stack wins over the base material, and
 * UpdateMaterial acquires the chosen one from the atlas and releases the previous one. It runs
 * after a change here and whenever an animation is applied. Without an atlas it does nothing, and
 * the choice takes effect with the next animation.
 */
namespace Hexbanner;

/// <summary>The material of the sprite: that of the atlas, or its own copy.</summary>
public partial class QvSprite
{
    private QvMaterial? _material;
    private QvInstanceMaterial? _instanceMaterial;
    private Stack<(Material? material, bool shared)>? _materialStack;

    public void ChangeMaterial(Material? material, bool shared)
    {
        // With null the atlas is asked for a shared material in any case, so a different flag
        // alone changes nothing.
        if (material == baseMaterial && (material == null || shared == !baseMaterialInstance))
            return;
        baseMaterial = material;
        baseMaterialInstance = !shared;
        UpdateMaterial(true);
    }

    /// <summary>Uses another material until <see cref="PopMaterial"/>.</summary>
    public void PushMaterial(Material? material, bool shared)
    {
        (_materialStack ??= new()).Push((material, shared));
        UpdateMaterial(true);
    }

    public void PopMaterial()
    {
        if (_materialStack is not null && _materialStack.TryPop(out _))
            UpdateMaterial(true);
    }

    private void UpdateMaterial(bool recreate)
    {
        if (_atlas == null)
            return;
        // When only the animation has changed, the sprite's own copy is kept and adapted to the
        // atlas.
        if (!recreate && _instanceMaterial is not null)
        {
            _atlas.ReconfigureInstanceMaterial(_instanceMaterial);
            return;
        }
        var (material, shared) = _materialStack is { Count: > 0 } pushed
            ? pushed.Peek()
            : (baseMaterial, !baseMaterialInstance);
        // Acquired first, so that a texture used by both stays loaded.
        var isShared = shared || material == null;
        var acquired = isShared ? _atlas.AcquireMaterial(material) : _atlas.AcquireInstanceMaterial(material!);
        _material?.Release();
        _material = acquired;
        // This is the same object as _material, so it is released only through that field.
        _instanceMaterial = isShared ? null : (QvInstanceMaterial)acquired;
        if (_meshRenderer != null)
            _meshRenderer.sharedMaterial = acquired.material;
    }
}
