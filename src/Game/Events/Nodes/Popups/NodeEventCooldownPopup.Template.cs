/*
 * Builds the cooldown popup with two states, one for waiting and one for being available, and
 * offers an example of each. Both states are created here, and Refresh shows one of them by
 * setting their opacities.
 */
namespace Hexbanner;

public sealed partial class NodeEventCooldownPopup
{
    private const float IconSize = 150;

    [Template("Popups/NodeEventCooldownPopup")]
    private static NodeEventCooldownPopup Template() => Kit.Popup<NodeEventCooldownPopup>((it, at) =>
    {
        var window = Kit.Window(at, "NodeEventCooldownPopup.Wait", WindowStyle.Paper, width: 580);
        it._title = window.title;
        it._closeButton = window.close;
        (it.waiting, _, it._waitText) = AddState(window.content, "wait_large", "NodeEventCooldownPopup.Resting");
        // Being a child of the waiting state, the countdown disappears together with it.
        it._waitTimer = Kit.Countdown(it.waiting.transform, TextLook.PaperTitle, 40);
        (it.available, it.icon, it._availableText) =
            AddState(window.content, "fight_large", "NodeEventCooldownPopup.Rested");
        it._button = Kit.PriceButton(window.actions, "NodeEventCooldownPopup.Skip", ButtonLook.Main);
    });

    /// <summary>
    /// Returns the state's opacity controller, its icon and its text, in the order in which the
    /// callers deconstruct them.
    /// </summary>
    private static (QvOpacityController, QvSprite, QvTextMesh) AddState(Transform content, string sprite, string key)
    {
        var state = Kit.Column(content, gap: 10);
        var node = Kit.Node(state);
        var icon = Kit.Icon(state, sprite, IconSize, "Map");
        return (node, icon, Kit.Text(state, key, TextLook.Paper, 25, wrapWidth: 460));
    }

    [Example("cooldown")]
    private static void Show() => Show(TimeSpan.FromMinutes(47));

    [Example("cooldown-over")]
    private static void ShowUnlocked() => Show(TimeSpan.Zero);

    private static void Show(TimeSpan left)
    {
        ExampleGround.Show();
        SampleGame.Open(Player.current);
        var rested = SampleNode.Add<FishEvent>();
        // With 47 minutes left, about 2820 seconds, the price is that of 47 whole minutes.
        // TimeSpan.Zero puts the unlock time at the present, so no seconds are left.
        rested.Configure(new JObject { ["unlockTime"] = Clock.utcNow + left });
        var popup = Spawn(Prototype<NodeEventCooldownPopup>());
        // Has to be set before OnConfigure runs, which closes the popup if there is no event.
        popup.node = rested;
        popup.waitText = Localization.GetMessage("FishEvent.FishNotAvailable");
        popup.availableText = Localization.GetMessage("FishEvent.FishAvailable");
        popup.availableButtonText = Localization.GetMessage("FishEvent.ComeHere");
    }
}
