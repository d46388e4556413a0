namespace Hexbanner;

/// <summary>Whether everybody may join a clan, or its officers admit him.</summary>
public enum ClanEntryType { Open, Premoderated }
