namespace Hexbanner.Server;

/// <summary>The result of a battle between two players for the account of the call. Features add its rewards.</summary>
/// <param name="Mode">The kind of match: "duel", "arena", ...</param>
/// <param name="Enemy">A player or an AI player. Null for a boss.</param>
/// <param name="IsRated">False if the result is unknown, or the battle ended too early to be rated.</param>
/// <param name="Kills">The number of the enemy's stacks that died.</param>
/// <param name="Stats">The last report of a live battle.</param>
public sealed record DuelResult(string Mode, Account? Enemy, bool Won, bool IsLive, bool IsRated, int Kills, JObject Stats)
{
    /// <summary>The AI has finished the battle for another player who had left it. A defeat then costs no rating.</summary>
    public bool IsAbandoned { get; init; }

    /// <summary>
    /// A person who plays on after this player has left the battle, if possible one of the same team; null if there is none.
    /// </summary>
    public (long Account, bool IsMate)? Remaining { get; init; }

    /// <summary>
    /// The number of stacks beaten. Against a recorded army it is estimated from the fraction of the army that died.
    /// </summary>
    public int BeatenStacks => IsLive ? Kills : (int)Math.Round(Armies.SquadSize * Stats.Double("enemyLossFactor"));

    // The rewards that are shown to the player after the battle.
    public int Rating { get; set; }
    public int Prestige { get; set; }
    public int HuntPoints { get; set; }

    /// <summary>
    /// Calls all <see cref="OnDuelAttribute"/> methods. Call it once for a battle, in the transaction that stores its result.
    /// </summary>
    public void Report(Call call)
    {
        foreach (var listener in Features.All.OnDuel)
            listener(call, this);
    }
}
