namespace Hexbanner;

/// <summary>Whether players join a clan at once, or after an officer has admitted them.</summary>
public enum ClanEntryType { Open, Premoderated }
