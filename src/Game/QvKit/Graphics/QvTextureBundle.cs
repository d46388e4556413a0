namespace Hexbanner;

/// <summary>One texture in several variants; hands out one shared material for the variant that fits the device.</summary>
public abstract class QvTextureBundleBase : EngineObject, IQvMaterialFactory
{
    public abstract QvMaterial? AcquireMaterial();
    public abstract void FreeMaterial(QvMaterial material);
}

public partial class QvTextureBundle : QvTextureBundleBase
{
    public override QvMaterial? AcquireMaterial() => throw new NotImplementedException();
    public override void FreeMaterial(QvMaterial material) => throw new NotImplementedException();
}
