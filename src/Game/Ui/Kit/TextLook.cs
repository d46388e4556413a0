namespace Hexbanner;

/// <summary>How a text is written: its typeface, colour and contour. Choose by what it stands on.</summary>
public sealed record TextLook(string font, string color, float outline = 0)
{
    private const float Contour = 0.11f;

    /// <summary>On pictures and colours.</summary>
    public static readonly TextLook Title = new("Title", "#FFF4DA", Contour);
    public static readonly TextLook Button = new("Bold", "#FFF4DA", Contour);

    /// <summary>Small numbers on plates and pictures: a strong line around strong figures.</summary>
    public static readonly TextLook Digits = new("Bold", "#FFFFFF", 0.16f);

    /// <summary>On paper.</summary>
    public static readonly TextLook PaperTitle = new("Title", "#4A2E2A");
    public static readonly TextLook Paper = new("Text", "#4A2E2A");
    public static readonly TextLook PaperBold = new("Bold", "#4A2E2A");
    public static readonly TextLook PaperError = new("Bold", "#94241E");
    public static readonly TextLook PaperNote = new("Text", "#5A3C2E");

    /// <summary>On night panels.</summary>
    public static readonly TextLook NightTitle = new("Title", "#FFD27A");
    public static readonly TextLook Night = new("Text", "#FFF4DA");

    public Color ink { get; } = Color.Hex(color);

    public Font? typeface => Resources.Load<Font>("Fonts/" + font);
}
