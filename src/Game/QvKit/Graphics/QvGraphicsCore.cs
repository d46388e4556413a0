namespace Hexbanner;

/// <summary>Called once when the graphics core on the same object is initialized.</summary>
public interface IQvGraphicsCoreConfigurable
{
    void OnCoreConfigured(QvGraphicsCore core);
}

/// <summary>
/// The central rendering settings: platform tags by which atlases, textures and fonts select their variant, camera sizes, and the
/// pixel grid.
/// </summary>
public partial class QvGraphicsCore : AutoSingletonBehaviour<QvGraphicsCore>
{
    public const string DefaultPlatformTag = "default";

    /// <summary>Settings of one scene that replace the game's.</summary>
    public QvGraphicsConfiguration? customConfiguration;

    public Camera? mainCamera;

    private bool _ownConfiguration;
    private string[]? _platformTags;
    private string[]? _excludedPlatformTags;

    /// <summary><see cref="mainCamera"/>, or the scene's main camera at the time of initialization.</summary>
    public Camera? view { get; set; }

    public QvGraphicsConfiguration configuration { get; set; }
    public float originalCameraSize { get; set; }
    public float originalAspect { get; set; }

    public bool isRetina => configuration.isRetina;
    public bool useSplitAlpha => configuration.useSplitAlpha;
    public bool useRetinaCamera => configuration.useRetinaCamera;

    /// <summary>Never empty; constant for the lifetime of the core.</summary>
    public string[] platformTags => _platformTags ??= MakePlatformTags();

    public string[] excludedPlatformTags => _excludedPlatformTags ??= MakeExcludedPlatformTags();

    /// <summary>Also true without any tags.</summary>
    public static bool AreDefaultTags(string[]? tags) =>
        tags is null || Array.TrueForAll(tags, tag => tag == DefaultPlatformTag);

    /// <summary>The first camera that renders the object's layer.</summary>
    public static Camera? FindCameraFor(GameObject shown)
    {
        foreach (var camera in Camera.all)
            if ((camera.cullingMask & (1 << shown.layer)) != 0)
                return camera;
        return null;
    }

    /// <summary>
    /// How well a variant with these tags matches the device: -1 if it doesn't match, otherwise the higher the better.
    /// </summary>
    public int ScoreTags(string[]? tags)
    {
        if (tags is null)
            return 0;
        if (excludedPlatformTags.Any(tags.Contains))
            return -1;
        return platformTags.Count(tags.Contains);
    }

    /// <summary>The variant that matches the device best. Among equal ones a later one with default tags wins.</summary>
    public T? ChooseVariant<T>(IEnumerable<T> variants, Func<T, string[]?> tagsOf) where T : class
    {
        T? best = null;
        var bestScore = -1;
        foreach (var variant in variants)
        {
            var score = ScoreTags(tagsOf(variant));
            if (score < 0 || score < bestScore || (score == bestScore && !AreDefaultTags(tagsOf(variant))))
                continue;
            best = variant;
            bestScore = score;
        }
        return best;
    }

    protected override void DoAwake()
    {
        configuration = FindConfiguration();
        _ownConfiguration = configuration != customConfiguration;
        view = mainCamera != null ? mainCamera : Camera.main;
        originalCameraSize = configuration.defaultSize;
        originalAspect = configuration.defaultAspectRatio.X / configuration.defaultAspectRatio.Y;
        if (configuration.adaptCameraSize)
            AdaptCameras();
        foreach (var configurable in GetComponents<IQvGraphicsCoreConfigurable>())
            configurable.OnCoreConfigured(this);
    }

    protected override void DoDestroy()
    {
        if (_ownConfiguration)
            configuration.ReleaseMaterial();
    }

    private QvGraphicsConfiguration FindConfiguration() =>
        customConfiguration != null ? customConfiguration : new GraphicsConfiguration();

    private string[] MakePlatformTags()
    {
        var tags = new List<string>(configuration.CountPlatformTags());
        configuration.FillPlatformTags(tags);
        if (tags.Count == 0)
            tags.Add(DefaultPlatformTag);
        return [.. tags];
    }

    private string[] MakeExcludedPlatformTags()
    {
        var tags = new List<string>(configuration.CountExcludedPlatformTags());
        configuration.FillExcludedPlatformTags(tags);
        return [.. tags];
    }
}
