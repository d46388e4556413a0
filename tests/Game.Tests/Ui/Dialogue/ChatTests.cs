/*
 * Plays dialogues in the scroll chat and in the comics variant and checks their timing, bubbles
 * and answers. The constructor opens a chat from its template, and speaking returns a routine that
 * is done once the message is over. Tests either advance the time and tap by hand or let Say wait
 * for that routine, then look up the live message to inspect it.
 */
namespace Hexbanner.Tests;

public class ChatTests : GameTest
{
    private readonly Chat chat;

    public ChatTests()
    {
        new GameObject("camera").AddComponent<Camera>();
        chat = Open<Chat>("Ui/Chat");
    }

    /// <summary>
    /// A last argument of 0 keeps the message open until it is tapped, while the other tests pass
    /// 0.1 so that it ends by itself.
    /// </summary>
    [Fact]
    public void TheFirstTapCompletesTheTextAndTheSecondClosesTheMessage()
    {
        var said = chat.SpeakLeft("face_healer", "Mind the step", 0);
        RunSeconds(1.3f);
        var label = LabelOf<ChatMessage>();
        Assert.StartsWith("M", label.text);
        // The part not yet written is already in the label, but in a fully transparent colour.
        Assert.Contains("<color=#00000000>", label.text);
        Tap();
        Assert.Equal("Mind the step", label.text);
        // A second of waiting shows that the first tap only completed the text and did not start
        // the closing.
        RunSeconds(1);
        Assert.False(said.isDone);
        Tap();
        Assert.True(said.isDone);
    }

    [Fact]
    public void MessagesOfTheSameSpeakerReuseTheBubble()
    {
        Say(chat.SpeakLeft("face_healer", "One", 0.1f));
        var first = EngineObject.FindObjectOfType<ChatMessage>();
        Say(chat.SpeakLeft("face_healer", "Two", 0.1f));
        Assert.Same(first, EngineObject.FindObjectOfType<ChatMessage>());
        Assert.Equal("Two", LabelOf<ChatMessage>().text);
        Say(chat.SpeakRight("face_healer", "Three", 0.1f));
        // Single also proves that the left bubble is gone once the right side speaks. The new
        // portrait stands right of the centre and is mirrored by a scale of -1.
        var second = EngineObject.FindObjectsOfType<ChatMessage>().Single();
        Assert.NotSame(first, second);
        Assert.True(second.portraitTransform.position.X > 0);
        Assert.Equal(-1, second.portrait.scale.X);
    }

    [Fact]
    public void AnAnswerIsReportedByItsIndexInTheCallersList()
    {
        string[] answers = ["a", "b", "c"];
        var asked = chat.QuestionShuffle("Which?", answers);
        RunSeconds(1.5f);
        var buttons = EngineObject.FindObjectsOfType<QvSpriteButton>();
        // The buttons come in a shuffled order, so the labels are sorted before they are compared
        // and the buttons are found by text.
        Assert.Equal(answers, buttons.Select(TextOf).Order());
        var chosen = buttons.Single(button => TextOf(button) == "c");
        chosen.DoTap();
        // A second tap, before the game has advanced, must not replace the answer: c stays chosen
        // with index 2, where a would give 0.
        buttons.Single(button => TextOf(button) == "a").DoTap();
        Run(2);
        Assert.True(asked.isDone);
        Assert.Equal(2, chat.lastAnswer);
    }

    [Fact]
    public void TheScrollOpensToItsFullWidth()
    {
        // The open position is read from the template, because the instance has already rolled its
        // scroll up.
        var edge = Templates.Load<Chat>("Ui/Chat")!.rightRoll.localPosition.X;
        Assert.True(chat.rightRoll.localPosition.X < 0.1f * edge);
        Say(chat.SpeakEmpty("Meanwhile", 0.1f));
        Assert.Equal(edge, chat.rightRoll.localPosition.X, 1f);
        Assert.Equal((0, 0), (chat.background.crop.left, chat.background.crop.right));
    }

    [Fact]
    public void ClosingADialogueWaitsOnlyIfItWasVisible()
    {
        // Nothing has been said yet, so there is no closing to wait for and Close returns null.
        Assert.Null(chat.Close());
        var comics = Open<ChatComics>("Ui/ChatComics");
        Say(comics.SpeakLeft("face_healer", "Long ago", 0.1f));
        var closed = comics.Close();
        Assert.False(closed!.isDone);
        RunSeconds(0.3f);
        Assert.True(chat == null && comics == null);
    }

    [Fact]
    public void SkippedDialoguesShowNothing()
    {
        Chat.skipChats = true;
        var said = chat.SpeakLeft("face_healer", "A very long story", 0);
        Run(3);
        Assert.True(said.isDone);
        Assert.Equal(0, chat.opacityController.opacity);
    }

    private static T Open<T>(string path) where T : ChatBase =>
        EngineObject.Instantiate(Templates.Load<T>(path)!, new Vector3(0, 0, 10));

    /// <summary>
    /// Fails if the message is not over within the limit, so a stuck dialogue can't hang the tests.
    /// </summary>
    private static void Say(Routine said) => Assert.True(HeadlessHost.RunUntil(() => said.isDone, 600));

    private static QvTextMesh LabelOf<T>() where T : ChatMessageBase =>
        EngineObject.FindObjectOfType<T>()!.text.GetComponent<QvTextMesh>()!;

    private static string? TextOf(QvSpriteButton button) => button.GetComponentInChildren<QvTextMesh>()!.text;

    private static void Tap()
    {
        InputFeed.TouchDown(1, new Vector2(640, 400));
        InputFeed.TouchUp(1, new Vector2(640, 400));
        Run(3);
    }
}
