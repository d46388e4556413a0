namespace Hexbanner;

/// <summary>The types of messages in a clan's chat, as numbered in requests and in the server's database.</summary>
public enum ClanMessageKind { Text, Notice, ResourceRequest, Duel, Raid, CreatureRequest, CreatureGift, Gift, Gathering }
