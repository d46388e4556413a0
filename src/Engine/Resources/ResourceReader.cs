namespace Hexbanner.Engine;

/// <summary>Defines how one type is created from a file.</summary>
internal sealed record ResourceReader(
    string[] extensions, Func<byte[], object> prepare, Func<string, object, object> finish);

/// <summary>The file to which a resource path refers.</summary>
internal readonly record struct ResourceFile(string path, string fullName);
