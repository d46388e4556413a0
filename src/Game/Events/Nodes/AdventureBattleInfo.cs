namespace Hexbanner;

public enum AdventureBattleType { None, Story, Dungeon, RandomDungeon, FactionDungeon, RestrictedSquad, Survival }

/// <summary>Which battle of the campaign data an event starts, if it starts one.</summary>
public readonly record struct AdventureBattleInfo(string? campaignId, string? battleId, AdventureBattleType type);
