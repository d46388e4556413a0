namespace Hexbanner;

internal static class FontCheck
{
    private static readonly string[] faces = ["Fonts/Title", "Fonts/Text", "Fonts/Bold"];

    /// <summary>Checks that each font has the letters of all languages; missing ones would be shown as question marks.</summary>
    [Check("fonts")]
    private static IEnumerable<string> FindErrors()
    {
        foreach (var path in ContentFolders.PathsIn("Localization", [".json"]))
        {
            var letters = Resources.Load<string>(path)!.Where(letter => !char.IsControl(letter)).ToHashSet();
            foreach (var face in faces)
                if (Resources.Load<Font>(face) is { } font && letters.Where(letter => !font.HasCharacter(letter)).ToArray() is [_, ..] missing)
                    yield return $"{path}: {face} lacks {string.Join(' ', missing)}";
        }
    }
}
