using System.Collections;

namespace Hexbanner;

/// <summary>
/// The loading overlay. It fades in over the old scene, loads the new one, and stays until the new scene calls <see cref="Hide"/>.
/// </summary>
public partial class Loader : Component
{
    private const float AppearSeconds = 0.3f;
    private const float HideSeconds = 0.4f;
    private const float LabelSeconds = 0.7f;

    /// <summary>The scenes that use the overlay with the title picture.</summary>
    private static readonly string[] s_mainLevels =
        ["loader", "loader_vk", "lobby", "new_game", "update_game", "battle_start", "comics_start", "dev_tools"];

    /// <summary>The opacity of everything except the background.</summary>
    public QvOpacityController opacityController;

    public QvSpriteBundle? spriteBundle;
    public QvTextMesh? versionLabel;
    public QvTextMesh? hqStatusLabel;
    public QvTextMesh? loadingLabel;

    /// <summary>The scene to load; empty if it is already loaded.</summary>
    public string levelToLoad = "";

    /// <summary>True for an overlay that was created in an already loaded scene. It is visible at once.</summary>
    public bool finishLoading;

    private static Loader? s_latest;

    private bool hiding;
    private bool started;
    private Routine? appearing;

    /// <summary>True until the requested scene has replaced the current one. A popup that opened now would vanish unread.</summary>
    public static bool isLeaving => s_latest != null && !s_latest.started;

    public static void LoadLevel(string levelName)
    {
        s_latest = Spawn(levelName);
        s_latest.levelToLoad = levelName;
    }

    public static string ResolvePrefabPath(string levelName) =>
        s_mainLevels.Contains(levelName) ? "Prefabs/LoaderMain" : "Prefabs/Loader";

    /// <summary>Returns the overlay that loaded this scene, or creates one.</summary>
    public static Loader FinishLoading()
    {
        // An overlay that is fading out belongs to the previous scene and would disappear too early.
        var overlays = FindObjectsOfType<Loader>().FindAll(overlay => !overlay.hiding);
        // Two requests in one frame load the scene only once. Its second overlay would block all clicks forever.
        foreach (var other in overlays.Skip(1))
            other.Hide();
        if (overlays is [var carried, ..])
            return carried;
        var made = Spawn(Scenes.current);
        made.finishLoading = true;
        return made;
    }

    private static Loader Spawn(string levelName) =>
        Instantiate(Templates.Load<Loader>(ResolvePrefabPath(levelName))!, Vector3.Zero);

    /// <summary>Fades out. Yield the result to wait until the overlay is gone.</summary>
    public Routine Hide() => StartCoroutine(DoHide());

    protected override void WhenStarted() => StartCoroutine(Show());

    private IEnumerator Show()
    {
        background = back;
        StartAwake();
        DontDestroyOnLoad(gameObject);
        if (versionLabel != null)
            versionLabel.text = GameConfig.GetVersionString();
        if (finishLoading)
            yield return ShowAtOnce();
        else
            yield return Appear();
        if (levelToLoad == "")
        {
            if (!finishLoading)
                Log.Warning("No level to load");
            started = true;
            yield break;
        }
        yield return Scenes.Load(levelToLoad);
        started = true;
    }

    private IEnumerator? ShowAtOnce()
    {
        opacityController.opacity = 1;
        background.opacity = 1;
        if (versionLabel != null)
            appearing = StartCoroutine(AppearLabels());
        return null;
    }

    private IEnumerator Appear()
    {
        yield return SettleFrameRate();
        opacityController.opacity = 0;
        background.opacity = 0;
        yield return null;
        for (var t = 0f; t < AppearSeconds; t += Time.unscaledDelta)
        {
            background.opacity = t / AppearSeconds;
            if (t > 0.05f)
                opacityController.opacity = (t - 0.05f) * 4;
            yield return null;
        }
        opacityController.opacity = 1;
        background.opacity = 1;
        // Draw one more frame: loading the scene can block the game for a while.
        yield return null;
    }

    /// <summary>Waits until frames are short again, so that the fade is visible.</summary>
    private static IEnumerator SettleFrameRate()
    {
        var slowFrames = 0;
        while (Utilities.WaitFps(ref slowFrames))
            yield return null;
    }

    private IEnumerator AppearLabels()
    {
        IQvOpaque?[] shown = [loadingLabel, hqStatusLabel, versionLabel];
        for (var t = 0f; t < LabelSeconds; t += Time.unscaledDelta)
        {
            SetOpacity(shown, t / LabelSeconds);
            yield return null;
        }
        SetOpacity(shown, 1);
    }

    private static void SetOpacity(IQvOpaque?[] all, float opacity)
    {
        foreach (var part in all)
            if (part is not null)
                part.opacity = opacity;
    }

    private IEnumerator DoHide()
    {
        if (hiding)
            yield break;
        hiding = true;
        while (!started)
            yield return null;
        StopCoroutine(appearing);
        ReleaseMemory();
        yield return null;
        yield return SettleFrameRate();
        // From now on clicks reach the scene behind the overlay.
        GetComponent<TouchLayerArea>()!.IsEnabled = false;
        QvInputManager.current.ReportAppearance();
        for (var t = HideSeconds; t > 0; t -= Time.unscaledDelta)
        {
            background.opacity = t / HideSeconds;
            if (t > 0.1f)
                opacityController.opacity = (t - 0.1f) / HideSeconds;
            // The label disappears first, because it would overlap texts of the scene behind it.
            if (loadingLabel != null)
                loadingLabel.opacity = Math.Clamp((t - 0.25f) / (HideSeconds - 0.25f), 0, loadingLabel.opacity);
            yield return null;
        }
        Destroy(gameObject);
    }

    /// <summary>Frees the textures of the previous scene.</summary>
    private void ReleaseMemory()
    {
        spriteBundle?.RequireUnload();
        background.RequireUnload();
        QvTextureManager.current.UnloadUnusedTextures();
        GC.Collect();
    }
}
