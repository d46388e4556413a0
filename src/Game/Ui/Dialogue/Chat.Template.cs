/*
 * Builds the scroll and its three kinds of message in code. The scroll's template loads the others
 * by the names in their Template attributes, so a name must be changed in both places. The message
 * templates share Message, which creates the transparent root and leaves the contents to a
 * callback.
 */
namespace Hexbanner;

public partial class Chat
{
    private const string Pictures = "Dialogue";

    [Template("Ui/Chat")]
    private static Chat Template()
    {
        // The rolls are placed where they lie when the scroll is open; WhenCreated derives the
        // crop from these positions and then closes the scroll.
        const float HalfWidth = 440;
        var root = new GameObject("Chat");
        var at = root.transform;
        var node = root.AddComponent<QvOpacityController>();
        // WhenCreated takes the input layer from this component, so it has to be on the same
        // object as the chat.
        root.AddComponent<TouchLayerArea>(it => (it.FullScreen, it.IgnoreOpacityConroller) = (true, true));
        return root.AddComponent<Chat>(it =>
        {
            it.opacityController = node;
            it.startOffset = -254;
            it.typeSpeed = 45;
            it.background = Kit.CroppedPicture(at, "scroll_paper", 0, 0, Pictures);
            it.leftRoll = Kit.Sprite(at, "scroll_roll", -HalfWidth, 0, bundle: Pictures).transform;
            it.rightRoll = Kit.Sprite(at, "scroll_roll", HalfWidth, 0, bundle: Pictures).transform;
            it.rollStartOffset = 22;
            it.extraCrop = 10;
            it.chatMessagePrototype = Templates.Load<ChatMessage>("Ui/ChatMessage")!;
            it.chatMessageEmptyPrototype = Templates.Load<ChatMessageEmpty>("Ui/ChatMessageEmpty")!;
            it.chatMessageQuestionPrototype = Templates.Load<ChatMessageQuestion>("Ui/ChatMessageQuestion")!;
        });
    }

    [Template("Ui/ChatMessage")]
    private static ChatMessage MessageTemplate() => Message<ChatMessage>((it, at) =>
    {
        const float Words = 84, Width = 560;
        var face = Kit.Group(at, "face", -326, 4);
        Kit.Sprite(face, "speaker", 0, 0, bundle: Pictures);
        it.portrait = Kit.Sprite(face, "", 0, 2, bundle: "Faces");
        it.bubble = Kit.Sprite(at, "speech", Words, 0, bundle: Pictures);
        var words = Kit.Group(at, "words", Words + 10);
        // The label is anchored at its left end, so half the width is subtracted to centre the
        // lines in their group.
        it.text = Kit.Label(words, "", -Width / 2, 4, TextLook.Paper, size: 25, TextAnchor.MiddleLeft, Width).requiredTextMesh;
        it.fastForward = Kit.Sprite(words, "more", Width / 2 + 4, -44, bundle: Pictures);
        it.portraitTransform = face;
        // Only the outer parts are listed. The portrait, text and arrow move with their groups and
        // would be mirrored twice if they were here too. The face at -326 goes to 326, the words
        // at 94 to -94.
        it.invertTransforms = [face, it.bubble.transform, words];
    });

    [Template("Ui/ChatMessageEmpty")]
    private static ChatMessageEmpty EmptyTemplate() => Message<ChatMessageEmpty>((it, at) =>
    {
        it.text = Kit.Label(at, "", 0, 0, TextLook.Paper, size: 26, wrapWidth: 760).requiredTextMesh;
        it.fastForward = Kit.Sprite(at, "more", 390, -52, bundle: Pictures);
    });

    [Template("Ui/ChatMessageQuestion")]
    private static ChatMessageQuestion QuestionTemplate() => Message<ChatMessageQuestion>((it, at) =>
    {
        it.text = Kit.Label(at, "", 0, 38, TextLook.PaperBold, size: 26, wrapWidth: 780).requiredTextMesh;
        it.buttonsContainer = Kit.Group(at, "answers", 0, -40);
        // A function instead of a finished button, because Configure calls it once for each
        // answer.
        it.buttonPrototype = answers => Kit.Button(answers, "", 0, 0, 250, 56, ButtonLook.Info);
        // Buttons 250 wide leave gaps of 20. Three answers stand at -270, 0 and 270, two at -135
        // and 135; a fourth would reach 530 from the centre, beyond the rolls at 440.
        it.buttonsSpacing = 270;
    });

    /// <summary>Invisible until the message is shown.</summary>
    private static T Message<T>(Action<T, Transform> add) where T : ChatMessageBase, new()
    {
        var root = new GameObject(typeof(T).Name);
        var node = root.AddComponent<QvOpacityController>(it => it.startOpacity = 0);
        return root.AddComponent<T>(it =>
        {
            it.opacityController = node;
            add(it, root.transform);
        });
    }
}
