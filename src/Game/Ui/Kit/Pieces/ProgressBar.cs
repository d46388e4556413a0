namespace Hexbanner;

/// <summary>A progress bar with a text on it.</summary>
public sealed class ProgressBar : Component
{
    public QvCroppedSprite fill;
    public QvTextMesh label;

    /// <summary>From 0 to 1.</summary>
    public float share
    {
        get;
        set => Kit.SetShare(fill, field = value);
    }

    public string text
    {
        get => label.text ?? "";
        set => label.text = value;
    }

    /// <summary>Sets the progress and shows both numbers.</summary>
    public void Set(int amount, int most)
    {
        share = most > 0 ? (float)amount / most : 1;
        text = $"{Tables.FormatAmount(amount)}/{Tables.FormatAmount(most)}";
    }
}
