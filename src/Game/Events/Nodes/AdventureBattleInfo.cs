namespace Hexbanner;

public enum AdventureBattleType { None, Story, Dungeon, RandomDungeon, FactionDungeon, RestrictedSquad, Survival }

/// <summary>The battle in the campaign data that an event starts; empty if it starts none.</summary>
public readonly record struct AdventureBattleInfo(string? campaignId, string? battleId, AdventureBattleType type);
