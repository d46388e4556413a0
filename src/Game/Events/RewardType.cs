namespace Hexbanner;

/// <summary>The super prize of the main event. The server knows the numbers.</summary>
public enum RewardType { Unknown = -1, Common, Creature, Diamonds }
