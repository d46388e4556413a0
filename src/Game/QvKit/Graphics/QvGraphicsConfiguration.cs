namespace Hexbanner;

/// <summary>Settings for rendering. The reference screen is 4:3 with a half height of 384 units.</summary>
public class QvGraphicsConfiguration : EngineObject
{
    public float defaultAnimationFps = 30;
    public Vector2 defaultAspectRatio = new(4, 3);
    public float defaultSize = 384;
    public bool adaptCameraSize;
    public Material? defaultMaterial;
    public bool ceilCoordinates;

    private Material? _defaultMaterial;

    public virtual bool isRetina => Screen.width >= 2048 && Screen.height >= 1280;
    public virtual bool useSplitAlpha => true;
    public virtual bool useRetinaCamera => isRetina;

    public virtual void FillPlatformTags(List<string> tags)
    {
        if (!isRetina)
            return;
        tags.Add("text-retina");
        tags.Add("retina");
    }

    public virtual int CountPlatformTags() => isRetina ? 2 : 0;

    public virtual void FillExcludedPlatformTags(List<string> tags) { }

    public virtual int CountExcludedPlatformTags() => 0;

    /// <summary>The material of sprites when neither they nor their atlas define one.</summary>
    public Material GetDefaultMaterial()
    {
        if (defaultMaterial != null)
            return defaultMaterial;
        if (_defaultMaterial == null)
            _defaultMaterial = new Material(Shader.sprite) { name = "Default sprite" };
        return _defaultMaterial;
    }

    /// <summary>Call this when the settings are no longer used.</summary>
    public void ReleaseMaterial()
    {
        DestroyImmediate(_defaultMaterial);
        _defaultMaterial = null;
    }
}

/// <summary>The game's own settings: the same textures for all screens.</summary>
public class GraphicsConfiguration : QvGraphicsConfiguration
{
    public override bool isRetina => false;

    public override bool useRetinaCamera => base.isRetina || (Screen.width >= 1700 && Screen.height >= 800);

    public override void FillExcludedPlatformTags(List<string> tags)
    {
        base.FillExcludedPlatformTags(tags);
        tags.Add("retina");
    }

    public override int CountExcludedPlatformTags() => base.CountExcludedPlatformTags() + 1;
}
