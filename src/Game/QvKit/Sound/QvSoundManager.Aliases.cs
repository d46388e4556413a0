namespace Hexbanner;

public sealed partial class QvSoundManager
{
    private sealed class Alias(string path)
    {
        public readonly string path = path;
        public QvSound? sound;
    }

    /// <summary>
    /// Reads lines such as <c>hit = hits/sword_hit // a comment</c>. The key "@prefix" sets what stands before the
    /// names that follow. A name that is defined again takes the later path.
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
