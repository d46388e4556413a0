namespace Hexbanner;

// The server knows the numbers.
public sealed partial class EventMainPopup
{
    /// <summary>What a stage asks for.</summary>
    public enum EventMainTask { Unknown = -1, Kill, Heal, WinPvp, TeamFight, PointsOnlineDuel, Patrol }

    /// <summary>Where that is done.</summary>
    public enum StageReference { Unknown = -1, Adventure, Craft, Raidboss, Duel, TeamDuel, PointsOnlineDuel, Patrol }

    public enum ClanteamStatus { Unknown = -1, NonClan, CanStart, CantStart, Assemble, Started, Finished }
}
