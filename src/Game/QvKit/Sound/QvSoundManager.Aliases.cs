namespace Hexbanner;

public sealed partial class QvSoundManager
{
    private sealed class Alias(string path)
    {
        public readonly string path = path;
        public QvSound? sound;
    }

    /// <summary>
    /// Parses lines such as <c>hit = hits/sword_hit // a comment</c>. The key "@prefix" sets the prefix of the following names.
    /// For duplicate names the last path wins.
    /// </summary>
    private static void ReadAliases(string text, Dictionary<string, Alias> aliases)
    {
        var prefix = "";
        foreach (var line in text.Split('\n'))
        {
            var content = line.Split("//")[0];
            var equals = content.IndexOf('=');
            if (equals < 0)
                continue;
            var (key, value) = (content[..equals].Trim(), content[(equals + 1)..].Trim());
            if (key == "@prefix")
                prefix = value;
            else if (key.Length > 0 && value.Length > 0)
                aliases[prefix + key] = new Alias(value);
        }
    }
}
