/*
 * Fades in the title picture of the splash scene and then loads the loader scene. Build
 * instantiates the prefab that Template describes, and WhenStarted runs the fade as a coroutine,
 * one opacity step per frame.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>The first scene: fades in the title picture.</summary>
public sealed class PreloaderScreen : GameScreen
{
    public const string SceneName = "splash";

    private const float FadeSeconds = 0.5f;

    public QvOpacityController splash;

    [Scene(SceneName)]
    [Example("splash")]
    private static void Build() => Instantiate(Templates.Load<PreloaderScreen>("Screens/Preloader")!);

    [Template("Screens/Preloader")]
    private static PreloaderScreen Template()
    {
        var root = new GameObject("PreloaderScreen");
        var splash = Kit.Node(Kit.Group(root.transform, "splash"));
        // Matches the first step of the fade, so the picture isn't visible before Show runs.
        splash.startOpacity = 0;
        ScreenPicture.AddTitle(splash.transform).opacityController = splash;
        return root.AddComponent<PreloaderScreen>(it => it.splash = splash);
    }

    protected override void WhenStarted() => StartCoroutine(Show());

    /// <summary>The next scene shows the same picture, so it doesn't fade out.</summary>
    private IEnumerator Show()
    {
        for (var t = 0f; t < FadeSeconds; t += Time.delta)
        {
            splash.opacity = t / FadeSeconds;
            yield return null;
        }
        // The loop ends before it can set a full opacity, since t / FadeSeconds is below 1 in each
        // pass.
        splash.opacity = 1;
        Scenes.Load("loader");
    }
}
