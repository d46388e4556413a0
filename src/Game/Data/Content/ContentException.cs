namespace Hexbanner;

/// <summary>A fault in a data file, told by file and line.</summary>
public sealed class ContentException(string file, int line, string fault) : Exception($"{file}({line}): {fault}");
