namespace Hexbanner;

/// <summary>The style of a text: font, colour and outline. Choose it by the background.</summary>
public sealed record TextLook(string font, string color, float outline = 0)
{
    private const float Contour = 0.11f;

    /// <summary>For images and coloured backgrounds.</summary>
    public static readonly TextLook Title = new("Title", "#FFF4DA", Contour);
    public static readonly TextLook Button = new("Bold", "#FFF4DA", Contour);

    /// <summary>Small numbers on plates and images, with a strong outline.</summary>
    public static readonly TextLook Digits = new("Bold", "#FFFFFF", 0.16f);

    /// <summary>For paper.</summary>
    public static readonly TextLook PaperTitle = new("Title", "#4A2E2A");
    public static readonly TextLook Paper = new("Text", "#4A2E2A");
    public static readonly TextLook PaperBold = new("Bold", "#4A2E2A");
    public static readonly TextLook PaperError = new("Bold", "#94241E");
    public static readonly TextLook PaperNote = new("Text", "#5A3C2E");

    /// <summary>For dark panels.</summary>
    public static readonly TextLook NightTitle = new("Title", "#FFD27A");
    public static readonly TextLook Night = new("Text", "#FFF4DA");

    public Color ink { get; } = Color.Hex(color);

    public Font? typeface => Resources.Load<Font>("Fonts/" + font);
}
