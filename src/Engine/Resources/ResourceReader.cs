namespace Hexbanner.Engine;

/// <summary>How one type is made from a file.</summary>
internal sealed record ResourceReader(
    string[] extensions, Func<byte[], object> prepare, Func<string, object, object> finish);

/// <summary>A file that a resource path leads to.</summary>
internal readonly record struct ResourceFile(string path, string fullName);
