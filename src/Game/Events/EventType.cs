namespace Hexbanner;

/// <summary>The kinds of main events. The server sends them as numbers.</summary>
public enum EventType { Unknown = -1, EventBasic, EventTeamFight, Patrol, OnlinePoints }
