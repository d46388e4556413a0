namespace Hexbanner;

/// <summary>The islands beside the story.</summary>
public enum AdditionalContentType { Unknown = -1, Volcano0, Sand1 }
