/*
 * Starts sample dialogues by name, each on an example ground with a fresh box from its template.
 * Play does this for the scroll and hands it to a scene; the comics example creates its own box.
 * Only Talk closes the box at the end, so in the other examples it stays after the tap or answer.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>Short dialogues that show how scripts use the box.</summary>
internal sealed class ChatExample : Component
{
    [Example("chat")]
    private static void ShowLeft() => Play(LeftScene);

    [Example("chat-right")]
    private static void ShowRight() => Play(RightScene);

    [Example("chat-empty")]
    private static void ShowEmpty() => Play(chat => chat.SpeakEmpty(
        "Meanwhile, behind the third hill from the left, somebody was lighting far too many candles.", 0));

    [Example("chat-question")]
    private static void ShowQuestion() => Play(chat => chat.QuestionShuffle(
        "Whom shall we send to talk to the dragon?", ["The bard", "The tax collector", "Nobody"]));

    [Example("chat-comics")]
    private static void ShowComics()
    {
        ExampleGround.Show();
        Instantiate(Templates.Load<ChatComics>("Ui/ChatComics")!, new Vector3(0, 0, 10)).SpeakEmpty(
            "Long ago, when the hills were still undecided about where to stand, there was a banner.", 0);
    }

    /// <summary>
    /// The result of the scene is dropped, since nothing follows it; object accepts whatever
    /// routine a scene returns.
    /// </summary>
    private static void Play(Func<Chat, object> scene)
    {
        ExampleGround.Show();
        scene(Instantiate(Templates.Load<Chat>("Ui/Chat")!, new Vector3(0, 0, 10)));
    }

    private static Routine LeftScene(Chat chat) => chat.StartCoroutine(Talk(chat));

    private static Routine RightScene(Chat chat) => chat.SpeakRight("face_minotaur", "Forty-one. You are short by one.", 0);

    /// <summary>
    /// Each line is yielded before the next call, because Speak compares with the message that is
    /// current at that moment. Portrait and side change with each line here, so each gets a new
    /// bubble and a cross-fade.
    /// </summary>
    private static IEnumerator Talk(Chat chat)
    {
        yield return chat.SpeakLeft("face_healer_happy",
            "The old bridge still stands, hero. But something with horns has been counting our sheep since Tuesday.", 0);
        yield return chat.SpeakRight("face_minotaur", "Forty-one. You are short by one.", 0);
        yield return chat.SpeakLeft("face_healer_angry", "That one is a goat.", 0);
        yield return chat.Close();
    }
}
