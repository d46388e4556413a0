/*
 * Fades a warning button in while the server can't be reached, and out again afterwards. Add
 * builds it invisible, WhenStarted attaches the explanations, and EachFrame checks the connection,
 * so no event is needed.
 */
namespace Hexbanner;

/// <summary>Shown while the server is unreachable; a tooltip and a tap explain the consequences.</summary>
public sealed class OfflineIndicator : Component
{
    /// <summary>
    /// A full fade takes a third of a second.
    /// </summary>
    private const float FadesPerSecond = 3;

    public QvOpacityController node;
    public QvButtonBase button;

    /// <summary>
    /// A game that has no server configured doesn't count as offline.
    /// </summary>
    private static bool isOffline => GameServerConfig.hasServer && !Remote.isOnline;

    public static OfflineIndicator Add(Transform parent, float x, float y)
    {
        var at = Kit.Group(parent, "offline", x, y);
        var node = Kit.Node(at);
        node.startOpacity = 0;
        return at.gameObject.AddComponent<OfflineIndicator>(it =>
        {
            it.node = node;
            it.button = Kit.Button(at, Localization.GetMessage("Screen.Offline"), 0, 0, 176, 42, ButtonLook.Danger, "alert");
        });
    }

    protected override void WhenStarted()
    {
        button.Tap = _ => AlertPopup.Create(Localization.GetMessage("Screen.OfflineMeaning"));
        ButtonHints.Add(transform).Explain(button, static () =>
            new Hint(Localization.GetMessage("Screen.Offline"), Localization.GetMessage("Screen.OfflineMeaning")));
    }

    protected override void EachFrame()
    {
        var step = FadesPerSecond * Time.delta;
        node.opacity = Math.Clamp(node.opacity + (isOffline ? step : -step), 0, 1);
        // Input follows the connection and not the opacity, so the button ignores taps while it
        // fades out.
        button.ShouldReceiveInput = isOffline;
    }
}
