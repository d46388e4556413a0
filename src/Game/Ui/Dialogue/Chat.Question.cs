/*
 * Puts a question with answer buttons into the scroll. The message is built at once, then a
 * coroutine fades it in, waits for a button and stores the choice, so lastAnswer is only up to
 * date after the returned routine has ended.
 */
using System.Collections;

namespace Hexbanner;

public partial class Chat
{
    /// <summary>The index of the last answer, in the caller's order.</summary>
    public int lastAnswer;

    public Routine Question(string? question, IReadOnlyList<string?> answers) => Ask(question, answers, false);

    /// <summary>The same, with the answers in random order.</summary>
    public Routine QuestionShuffle(string? question, IReadOnlyList<string?> answers) => Ask(question, answers, true);

    private Routine Ask(string? question, IReadOnlyList<string?> answers, bool isShuffled)
    {
        var message = Add(chatMessageQuestionPrototype);
        message.Configure(question, answers, isShuffled);
        return StartCoroutine(WaitForAnswer(message));
    }

    private IEnumerator WaitForAnswer(ChatMessageQuestion message)
    {
        yield return WaitForLoading();
        yield return OpenOnce();
        // A skipped message has opacity 0; fading from the present value keeps it from flashing
        // up.
        yield return Replace(message, _currentMessage != null ? _currentMessage.opacityController.opacity : 0);
        while (message.selectedIndex < 0)
            yield return null;
        lastAnswer = message.selectedIndex;
    }
}
