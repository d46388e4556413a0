namespace Hexbanner;

/// <summary>One line of a card: icon and name at the left, the value at the right.</summary>
public sealed class StatLine : Component
{
    public QvSprite icon;
    public QvTextMesh title;
    public QvTextMesh value;

    /// <param name="change">What equipment or the next level adds to the value; 0 says nothing.</param>
    public void Set(int amount, int change = 0) => value.text = change switch
    {
        0 => amount.ToString(),
        > 0 => $"{amount} {Utilities.Paint(CommonUI.current.positiveColor, "+" + change)}",
        _ => $"{amount} {Utilities.Paint(CommonUI.current.negativeColor, Tables.FormatAmount(change))}",
    };

    public void Set(string text) => value.text = text;
}
