namespace Hexbanner;

/// <summary>An error in a data file, with file and line.</summary>
public sealed class ContentException(string file, int line, string error) : Exception($"{file}({line}): {error}");
