namespace Hexbanner.Server;

/// <summary>How a battle between two players has ended for the one whose call it is. Features add what it brings.</summary>
/// <param name="Mode">The kind of match: "duel", "arena", ...</param>
/// <param name="Enemy">A person, or a rival that the computer leads. Null for a boss.</param>
/// <param name="IsRated">False for a result that nobody can know, or that came too early to count.</param>
/// <param name="Kills">The stacks of the enemy that died.</param>
/// <param name="Stats">The last report of a live battle.</param>
public sealed record DuelResult(string Mode, Account? Enemy, bool Won, bool IsLive, bool IsRated, int Kills, JObject Stats)
{
    private const int SquadSize = 5;

    /// <summary>Of a duel against a recorded army only the part of the enemies that died is known.</summary>
    public int BeatenStacks => IsLive ? Kills : (int)Math.Round(SquadSize * Stats.Double("enemyLossFactor"));

    // What the player hears of at the end of his battle.
    public int Rating { get; set; }
    public int Prestige { get; set; }
    public int HuntPoints { get; set; }

    /// <summary>Tells all features. To be called once for a battle, in the transaction that settles it.</summary>
    public void Report(Call call)
    {
        foreach (var listener in Features.All.OnDuel)
            listener(call, this);
    }
}
