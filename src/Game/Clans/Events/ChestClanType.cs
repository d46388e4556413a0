namespace Hexbanner;

/// <summary>What a clan's event counts.</summary>
public enum ChestClanType { None, Stars, OnlineWin, StarsOnlineWin, OnlineKills, StarsOnlineKills }
