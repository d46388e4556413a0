namespace Hexbanner;

/// <summary>The kinds of the main event. The server knows the numbers.</summary>
public enum EventType { Unknown = -1, EventBasic, EventTeamFight, Patrol, OnlinePoints }
