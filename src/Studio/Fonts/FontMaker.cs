namespace Hexbanner.Studio;

/// <summary>
/// The fonts of the game. Each consists of several files for different alphabets, the most frequently used first.
/// </summary>
public sealed class FontMaker : Maker
{
    internal static readonly string[] Alphabets = ["latin", "latin-ext", "cyrillic"];

    /// <summary>Alphabets that occur only in players' names.</summary>
    private static readonly string[] RareAlphabets = ["cyrillic-ext", "greek", "vietnamese", "symbols"];

    /// <summary>The last column lists fallback fonts for missing characters, such as the minus sign.</summary>
    private static readonly (string Name, string Family, int Weight, string[] Alphabets, string? Bold, string[] Others)[] Fonts =
    [
        ("Title", "yeseva-one", 400, Alphabets, null, ["ysabeau-office-latin-800.ttf"]),
        ("Text", "ysabeau-office", 600, Alphabets, "Bold", []),
        ("Bold", "ysabeau-office", 800, Alphabets, null, []),
        ("Helvetica", "ysabeau-office", 800, RareAlphabets, null,
            ["ysabeau-office-latin-800.ttf", "ysabeau-office-latin-ext-800.ttf", "ysabeau-office-cyrillic-800.ttf"]),
    ];

    public override string[] Sources => ["Fonts"];

    public override IEnumerable<Action> Jobs(Output output) => Fonts.Select(font => (Action)(() =>
    {
        string Made(string alphabet) => $"{font.Family}-{alphabet}-{font.Weight}.ttf";
        foreach (var alphabet in font.Alphabets)
            output.Write($"Fonts/{Made(alphabet)}", Read(font.Family, alphabet, font.Weight));
        output.WriteJson($"Fonts/{font.Name}.json", new { Files = font.Alphabets.Select(Made).Concat(font.Others), font.Bold });
    }));

    /// <summary>A font for the studio's own drawings.</summary>
    internal static SKTypeface Typeface(string family, string alphabet, int weight) =>
        SKTypeface.FromData(SKData.CreateCopy(Read(family, alphabet, weight)));

    /// <summary>Unpacked: SkiaSharp can only read web fonts on Linux, and the game nowhere.</summary>
    private static byte[] Read(string family, string alphabet, int weight) => WoffFile.Unpack(
        File.ReadAllBytes(Packages.File($"@fontsource/{family}/files/{family}-{alphabet}-{weight}-normal.woff")));
}
