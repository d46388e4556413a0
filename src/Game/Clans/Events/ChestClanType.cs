namespace Hexbanner;

/// <summary>What a clan event counts as score.</summary>
public enum ChestClanType { None, Stars, OnlineWin, StarsOnlineWin, OnlineKills, StarsOnlineKills }
