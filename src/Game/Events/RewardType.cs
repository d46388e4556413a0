namespace Hexbanner;

/// <summary>The kinds of super prizes in a main event. The server sends them as numbers.</summary>
public enum RewardType { Unknown = -1, Common, Creature, Diamonds }
