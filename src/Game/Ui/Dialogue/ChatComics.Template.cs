/*
 * Builds the comics box from a panel and the same speakerless message template that the scroll
 * uses, so a change to that template shows in both boxes.
 */
namespace Hexbanner;

public partial class ChatComics
{
    [Template("Ui/ChatComics")]
    private static ChatComics Template()
    {
        var root = new GameObject("ChatComics");
        var node = root.AddComponent<QvOpacityController>();
        // ChatBase reads taps from the layer of this component.
        root.AddComponent<TouchLayerArea>(it => (it.FullScreen, it.IgnoreOpacityConroller) = (true, true));
        return root.AddComponent<ChatComics>(it =>
        {
            it.opacityController = node;
            it.startOffset = -286;
            it.typeSpeed = 45;
            it.background = Kit.Panel(root.transform, 0, 0, 900, 150);
            it.chatMessagePrototype = Templates.Load<ChatMessageEmpty>("Ui/ChatMessageEmpty")!;
        });
    }
}
