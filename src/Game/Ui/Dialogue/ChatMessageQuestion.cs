namespace Hexbanner;

/// <summary>A question with a button for each answer.</summary>
public partial class ChatMessageQuestion : ChatMessageBase
{
    /// <summary>Creates the button of an answer.</summary>
    public Func<Transform, QvButtonBase> buttonPrototype;

    public Transform buttonsContainer;
    public float buttonsSpacing;
    public int buttonTextWrap;

    /// <summary>The index of the chosen answer in the caller's order; -1 until there is one.</summary>
    public int selectedIndex { get; private set; } = -1;

    public void Configure(string? question, IReadOnlyList<string?> answers, bool isShuffled)
    {
        int[] order = [.. Enumerable.Range(0, answers.Count)];
        if (isShuffled)
            Shuffle(order);
        for (var place = 0; place < order.Length; place++)
        {
            var button = buttonPrototype(buttonsContainer);
            button.transform.localPosition = new Vector3(buttonsSpacing * (place - (order.Length - 1) / 2f), 0, 0);
            button.GetComponentInChildren<QvTextMesh>()!.text = QvText.Wrap(answers[order[place]] ?? "", buttonTextWrap);
            button.Index = order[place];
            button.Tap = OnButtonTap;
        }
        SetContent(question);
        Write(content);
    }

    private static void Shuffle(int[] order)
    {
        for (var count = order.Length; count > 1; count--)
        {
            var chosen = GlobalRandom.Range(0, count);
            (order[count - 1], order[chosen]) = (order[chosen], order[count - 1]);
        }
    }

    /// <summary>Further taps are ignored.</summary>
    private void OnButtonTap(QvButtonBase button)
    {
        if (selectedIndex < 0)
            selectedIndex = button.Index;
    }
}
