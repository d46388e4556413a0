namespace Hexbanner;

/// <summary>The factions; Unknown marks creatures that players can't own.</summary>
public enum CreatureFaction { Unknown, Knights, Academy, Pirates, Rogues, Undead, Orcs, Northern, Elves, Demons, Dwarf }

public enum CreatureRareness { Common, Rare, Elite, Legend }

public enum CreatureProfession { Archer, Defender, Mage, Warrior }

public enum CreatureGender { Male, Female, It, Mechanism }
