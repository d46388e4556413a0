namespace Hexbanner.Studio;

/// <summary>The game's typefaces. Each lies in several files with different alphabets, the most used first.</summary>
public sealed class FontMaker : Maker
{
    static readonly string[] Alphabets = ["latin", "latin-ext", "cyrillic"];

    static readonly (string Name, string Family, int Weight, string? Bold)[] Fonts =
    [
        ("Title", "yeseva-one", 400, null),
        ("Text", "ysabeau-office", 600, "Bold"),
        ("Bold", "ysabeau-office", 800, null),
    ];

    public override string[] Sources => ["Fonts"];

    public override IEnumerable<Action> Jobs(Output output) => Fonts.Select(font => (Action)(() =>
    {
        var files = Alphabets.Select(alphabet => $"{font.Family}-{alphabet}-{font.Weight}").ToList();
        foreach (var file in files)
            output.Write($"Fonts/{file}.ttf", WoffFile.Unpack(File.ReadAllBytes(Packages.File($"@fontsource/{font.Family}/files/{file}-normal.woff"))));
        output.WriteJson($"Fonts/{font.Name}.json", new { Files = files.Select(f => f + ".ttf"), font.Bold });
    }));
}
