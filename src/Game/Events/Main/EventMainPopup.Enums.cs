namespace Hexbanner;

// The server sends these enumerations as numbers.
public sealed partial class EventMainPopup
{
    /// <summary>What a stage asks for.</summary>
    public enum EventMainTask { Unknown = -1, Kill, Heal, WinPvp, TeamFight, PointsOnlineDuel, Patrol }

    /// <summary>The screen or battle mode in which the stage's task is done.</summary>
    public enum StageReference { Unknown = -1, Adventure, Craft, Raidboss, Duel, TeamDuel, PointsOnlineDuel, Patrol }

    public enum ClanteamStatus { Unknown = -1, NonClan, CanStart, CantStart, Assemble, Started, Finished }
}
