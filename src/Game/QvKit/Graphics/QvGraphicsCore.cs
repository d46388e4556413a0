namespace Hexbanner;

/// <summary>Told once when the core on the same object is set up.</summary>
public interface IQvGraphicsCoreConfigurable
{
    void OnCoreConfigured(QvGraphicsCore core);
}

/// <summary>The hub of drawing: settings, platform tags, camera sizes, the pixel grid.</summary>
public class QvGraphicsCore : Component
{
    public const string DefaultPlatformTag = "default";

    public static QvGraphicsCore current => throw new NotImplementedException();

    public QvGraphicsConfiguration? customConfiguration;
    public Camera? mainCamera;

    public Camera? view { get; set; }
    public QvGraphicsConfiguration configuration { get; set; }
    public float originalCameraSize { get; set; }
    public float originalAspect { get; set; }

    public bool isRetina => configuration.isRetina;
    public bool useSplitAlpha => configuration.useSplitAlpha;
    public bool useRetinaCamera => configuration.useRetinaCamera;

    public string[] platformTags => throw new NotImplementedException();
    public string[] excludedPlatformTags => throw new NotImplementedException();

    public static bool AreDefaultTags(string[]? tags) => tags is null || Array.TrueForAll(tags, tag => tag == DefaultPlatformTag);

    public void CorrectSpriteArea(ref Rect area) => throw new NotImplementedException();
    public void CorrectSpriteArea(ref Rect area, float scale) => throw new NotImplementedException();
    public void CorrectMaterialTextureOffset(Material? material, string property) => throw new NotImplementedException();
    public void ConfigureCamera(QvCamera? settings, Camera? camera) => throw new NotImplementedException();
    public void AdaptCameras() => throw new NotImplementedException();

    /// <summary>The first camera that shows the layer of an object.</summary>
    public static Camera? FindCameraFor(GameObject shown)
    {
        foreach (var camera in Camera.all)
            if ((camera.cullingMask & 1 << shown.layer) != 0)
                return camera;
        return null;
    }
}
