namespace Hexbanner.Server;

/// <summary>
/// A kind of live battle that a player can look for. Derived classes are found by themselves. One object serves all players,
/// so it keeps nothing.
/// </summary>
internal abstract class MatchKind
{
    /// <summary>Whoever counts results knows it by this name.</summary>
    public abstract string Name { get; }

    /// <summary>How many people it takes. Rivals fill the places that stay free.</summary>
    public virtual int Size => 2;

    /// <summary>Whether the request "matchDuel" means this kind.</summary>
    public abstract bool IsAsked(Call call);

    /// <summary>
    /// Throws a <see cref="Refusal"/> for whoever may not play. What it adds to the wish, the methods below can read.
    /// </summary>
    public virtual void Check(Call call, JObject wish) { }

    /// <summary>How often the battle is a live one; the others are fought against a recorded army. Below 1 in ranked duels only.</summary>
    public virtual double GetLiveShare(Call call) => 1;

    /// <summary>A recorded army may take the place of players whom the socket doesn't reach.</summary>
    public virtual bool HasRecordedEnemy => false;

    /// <summary>Who has waited longer comes first.</summary>
    public virtual bool CanMeet(Seat first, Seat other) => true;

    /// <summary>How long he waits for people while some are about.</summary>
    public virtual TimeSpan GetPatience(Seat first) => TimeSpan.FromSeconds(20);

    /// <summary>The same, from and to so many seconds, when there is nobody about.</summary>
    public virtual JArray GetShortWait(GameServer server) => server.Rules["match"].Array("waitSeconds")!;

    /// <summary>Begins the battle with those who have met, who may be fewer than it takes.</summary>
    public virtual void Begin(GameServer server, List<Seat> people)
    {
        if (people.Count == 1)
            people.Add(Opponents.SeatRival(server, people[0], people[0].Wish.Double("power")));
        else
            Matching.TellTrimming(people);
        server.Live.Begin(Match.Duel(server, Name), [.. people]);
    }
}
