/*
 * Builds the speech bubble's template in code: a text part and an emoticon part under one root,
 * whose opacity a timeline controls. Template wires these objects into the component, AddLife sets
 * how long the bubble lives, and Fit resizes the paper whenever the text changes.
 */
namespace Hexbanner;

public sealed partial class BattleHeroBubble
{
    private const float Margin = 18;

    /// <summary>The offset of the bubble's lower left corner from the speaker.</summary>
    private static readonly Vector2 tail = new(16, 22);

    [Template("Battle/HeroBubble")]
    private static BattleHeroBubble Template()
    {
        var root = new GameObject("Bubble");
        var node = root.AddComponent<QvOpacityController>();
        var message = Kit.Group(root.transform, "message");
        var paper = Kit.Stretched(message, "hero_bubble", 0, 0, 120, 60, BattleArt.Bundle);
        Kit.Sprite(message, "hero_bubble_tail", 40, 14, bundle: BattleArt.Bundle);
        var text = Kit.Label(message, "", 0, 0, TextLook.Paper, size: 20, wrapWidth: LineWidth);
        text.onTextChanged.AddListener(changed => Fit(paper, changed));
        var emoticon = Kit.Group(root.transform, "emoticon", 50, 56);
        Kit.Sprite(emoticon, "bubble", 0, 0, size: 96);
        var clip = Kit.Group(emoticon, "clip", 0, 4).gameObject;
        clip.AddComponent<ClipRenderer>(it => it.hasShadow = false);
        clip.AddComponent<SwfClipOpacity>(it => it.opacityController = node);
        var controller = clip.AddComponent<ClipController>(it => it.playAutomatically = false);
        // The text part is the default; ShowEmoticon swaps the two.
        emoticon.gameObject.SetActive(false);
        return root.AddComponent<BattleHeroBubble>(it =>
        {
            it.text = text;
            // Holds for emoticons, as only a change of the text makes Fit replace it.
            it.visualHeight = 104;
            it.textMessageObject = message.gameObject;
            it.emoticonMessageObject = emoticon.gameObject;
            (it.clipController, it.life) = (controller, AddLife(root, node));
        });
    }

    /// <summary>
    /// Fades in within 0.12 seconds, holds until 2.6, fades out by 2.9 and then calls Finish, which
    /// destroys the bubble. ShowMessage halves the speed, which makes that 5.8 seconds.
    /// </summary>
    private static Timeline AddLife(GameObject root, QvOpacityController node)
    {
        var at = root.transform;
        return root.AddComponent<Timeline>(it => it.playAutomatically = true)
            .Move(value => node.opacity = value, (0, 0), (0.12f, 1), (2.6f, 1), (2.9f, 0))
            .Call(2.9f, nameof(Finish));
    }

    /// <summary>
    /// A text of 200 by 40 gets paper of 236 by 65.2, centred at (134, 54.6), so its lower left
    /// corner stays at the tail however long the text is. The visual size then becomes 252 by 87.2,
    /// measured from the speaker.
    /// </summary>
    private static void Fit(QvSprite paper, QvTextMesh text)
    {
        var size = text.requiredTextMesh.size + 2 * new Vector2(Margin, Margin * 0.7f);
        Kit.Stretch(paper, size.X, size.Y);
        paper.transform.localPosition = text.transform.localPosition = new Vector3(tail + size / 2, 0);
        if (text.GetComponentInParent<BattleHeroBubble>() is { } bubble)
            (bubble.visualWidth, bubble.visualHeight) = (tail.X + size.X, tail.Y + size.Y);
    }
}
