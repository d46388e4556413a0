namespace Hexbanner.Server;

/// <summary>The fields and files of a request.</summary>
public sealed class Form
{
    public Dictionary<string, string> Texts { get; } = new(StringComparer.Ordinal);
    public Dictionary<string, byte[]> Files { get; } = new(StringComparer.Ordinal);
}
