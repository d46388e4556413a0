/*
 * Builds the objects behind the hint templates. Each template method hands a callback to Build,
 * which makes the shared root, click catcher, body and tip, and then lets the callback add its own
 * tip drawing and settings. The drawings start at the tip's origin and point down to it; Place
 * later moves, turns or mirrors the tip as a whole.
 */
namespace Hexbanner;

public partial class BattleTutorialMessage
{
    private const float ArrowLength = 58, ArrowHop = 14, HopSeconds = 0.42f, TailLength = 18;

    private static readonly TextLook promptLook = new("Text", "#C9BFE0");

    [Template("Tutorial/Message")]
    private static BattleTutorialMessage Template() => Build<BattleTutorialMessage>(AddTail);

    [Template("Tutorial/Wait")]
    private static BattleTutorialMessageCorner WaitTemplate() => Build<BattleTutorialMessageCorner>(AddTail);

    [Template("Tutorial/Center")]
    private static BattleTutorialMessageCorner CenterTemplate() => Build<BattleTutorialMessageCorner>(it =>
    {
        AddTail(it);
        it.isCentered = true;
        it.down = true;
    });

    /// <summary>A bubble with an arrow. Without a text only the arrow is visible.</summary>
    [Template("Tutorial/Arrow")]
    private static BattleTutorialMessageArrow ArrowTemplate() => Build<BattleTutorialMessageArrow>(it =>
    {
        // 58 + 14 - 8 = 64 units between subject and bubble. At the top of its hop the arrow
        // reaches 72, so it overlaps the paper by 8.
        it.tipLength = ArrowLength + ArrowHop - 8;
        it.down = true;
        it.arrow = Kit.Sprite(it.tip, "hint_arrow", 0, ArrowLength / 2, bundle: BattleArt.Bundle);
        it.arrowPulse = it.arrow.gameObject.AddComponent<PositionPulse>(pulse =>
        {
            pulse.target = it.arrow.transform;
            pulse.offset = new Vector3(0, ArrowHop, 0);
            pulse.period = HopSeconds;
            pulse.easing = EasingType.easeOutQuad;
        });
        // Hangs on the root and not on the tip, so it neither hops nor turns with the arrow.
        it.mark = Kit.Sprite(it.transform, "hint_tile", 0, 0, bundle: BattleArt.Bundle);
        it.mark.gameObject.AddComponent<ScalePulse>(pulse =>
        {
            pulse.target = it.mark.transform;
            pulse.targetScale = new Vector3(1.16f, 1.16f, 1);
            pulse.period = HopSeconds;
            pulse.easing = EasingType.easeOutQuad;
        });
    });

    private static void AddTail(BattleTutorialMessage it)
    {
        it.tipLength = TailLength;
        // The middle is at 18 / 2 + 3 = 12, which moves the tail 3 units towards the paper.
        Kit.Sprite(it.tip, "hint_tail", 0, TailLength / 2 + 3, bundle: BattleArt.Bundle);
    }

    private static T Build<T>(Action<T> addTip) where T : BattleTutorialMessage, new()
    {
        var root = new GameObject("Hint");
        var node = root.AddComponent<QvOpacityController>(it => it.startOpacity = 0);
        var catcher = Kit.Group(root.transform, "catcher").gameObject;
        // Stays off until WaitTutorial activates it, so that a hint the battle doesn't wait for
        // catches no clicks.
        catcher.SetActive(false);
        return root.AddComponent<T>(it =>
        {
            it.opacityController = node;
            it.catcher = catcher.AddComponent<TouchLayerArea>(area => area.FullScreen = true);
            it.body = Kit.Group(root.transform, "body");
            it.paper = Kit.Stretched(it.body, "tooltip", 0, 0, 320, 120);
            it.textMesh = Kit.Label(it.body, "", 0, 0, TextLook.Night, size: 25);
            it.prompt = Kit.Label(it.body, BattleTutorialLogic.GetMessage("Tutorial.GoOn"), 0, 0, promptLook, size: 18);
            it.tip = Kit.Group(root.transform, "tip");
            // Runs last, because the callbacks attach their sprites to the tip.
            addTip(it);
        });
    }
}
