namespace Hexbanner;

/// <summary>Base of popups in which the player chooses an amount.</summary>
public abstract class MultiplyPopup : Popup
{
    private const int MaxChoices = 3;
    private const int TextWrap = 36;

    public QvButtonBase closeButton;
    public QvTextMesh title;
    public QvTextMesh comment;
    public QvSprite image;
    public PriceButton[] buttons;

    /// <summary>The chosen amount; -1 when the player has cancelled.</summary>
    public int result { get; private set; } = MultiplyItemCraftPopup.SKIP_CRAFT_AMOUNT;

    /// <summary>Called once, when the popup closes.</summary>
    public Action<MultiplyPopup>? onResult;

    protected static void Fill(MultiplyPopup it, Transform at, int choices = MaxChoices)
    {
        const float Stage = 170;
        var window = Kit.Window(at, "", WindowStyle.Forge, 620);
        it.closeButton = window.close;
        it.title = window.title;
        var stage = Kit.Cell(window.content, Stage, Stage);
        Kit.Stretched(stage, "stage_gold", 0, 0, Stage, Stage);
        it.image = Kit.Sprite(stage, "", 0, 0);
        it.comment = Kit.Text(window.content, "", TextLook.Paper, 25);
        it.buttons = [.. Enumerable.Range(0, choices).Select(_ => Kit.PriceButton(window.actions, ""))];
    }

    protected void Describe(string title, string comment, QvSpriteBundle? bundle, string? picture)
    {
        const float IconSize = 120;
        this.title.text = title;
        this.comment.text = QvText.WrapEvenly(comment, TextWrap);
        image.ShowFitted(bundle, picture, IconSize);
    }

    /// <summary>Configures the button for one amount; it is disabled when the player can't afford it.</summary>
    /// <param name="price">Money for the whole amount, without the materials.</param>
    protected void ShowChoice(int index, int shown, bool isPossible, Action choose, GameCost price = default)
    {
        buttons[index].Set(price);
        buttons[index].text = $"×{shown}";
        buttons[index].IsEnabled = isPossible;
        buttons[index].Tap = _ => choose();
        Explain(buttons[index], () => isPossible ? null : new Hint("", Localization.GetMessage("MultiplyItemCraftPopup.TooMany")));
    }

    protected void Finish(int amount)
    {
        result = amount;
        Close();
    }

    protected override void OnClose() => onResult?.Invoke(this);
}
