namespace Hexbanner;

/// <summary>Shows another sprite while the button on the same object is disabled.</summary>
public class QvSpriteButtonDisabledSprite : Component
{
    public QvSprite target;
    public string animation = "";

    private void OnButtonStateNormal() => target.Play(target.startSprite);

    private void OnButtonStateDisabled() => target.Play(animation);
}

/// <summary>Uses another material for a sprite while the button on the same object is disabled.</summary>
public class QvSpriteButtonDisabledMaterial : Component
{
    public QvSprite target;
    public Material material;

    private (Material? material, bool shared)? rest;

    protected override void WhenCreated() => SaveOriginalMaterial();

    private void OnButtonStateNormal()
    {
        if (rest is { } usual)
            target.ChangeMaterial(usual.material, usual.shared);
    }

    private void OnButtonStateDisabled()
    {
        SaveOriginalMaterial();
        target.ChangeMaterial(material, true);
    }

    private void SaveOriginalMaterial() => rest ??= (target.baseMaterial, !target.baseMaterialInstance);
}
