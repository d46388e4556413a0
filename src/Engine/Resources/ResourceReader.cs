namespace Hexbanner.Engine;

/// <summary>Defines how one type is created from a file. <c>prepare</c> gets its full name and may run on any thread.</summary>
internal sealed record ResourceReader(
    string[] extensions, Func<string, object> prepare, Func<string, object, object> finish);

/// <summary>Decodes the content of a file, which is only valid during the call.</summary>
public delegate T FileDecoder<T>(ReadOnlySpan<byte> content);

/// <summary>The file to which a resource path refers.</summary>
internal readonly record struct ResourceFile(string path, string fullName);
