namespace Hexbanner.Server;

/// <summary>
/// A mode that a player can search for. Derived classes are found by reflection. One instance serves all players, so it has no
/// state.
/// </summary>
internal abstract class MatchKind
{
    /// <summary>The name of the mode, by which results are counted.</summary>
    public abstract string Name { get; }

    /// <summary>The number of players. AI players fill free places.</summary>
    public virtual int Size => 2;

    /// <summary>Whether the request "matchDuel" means this kind.</summary>
    public abstract bool IsAsked(Call call);

    /// <summary>
    /// Throws a <see cref="Refusal"/> if the player can't take part. The methods below can read what it adds to the wish.
    /// </summary>
    public virtual void Check(Call call, JObject wish) { }

    /// <summary>The share of live battles, from 0 to 1. The others are fought against a recorded army.</summary>
    public virtual double GetLiveShare(Call call) => 1;

    /// <summary>Whether a recorded army can be fought when no live match comes about.</summary>
    public virtual bool HasRecordedEnemy => false;

    /// <summary>Only players with the same number can meet.</summary>
    public virtual long GroupOf(Seat seat) => 0;

    /// <summary>Whether somebody is online who could still join these players. "since" is when he must have been seen.</summary>
    public virtual bool CanOthersJoin(GameServer server, List<Seat> met, DateTime since) => server.Db.Exists(
        "select 1 from account where rival is null and id <> ?1 and seen > ?2 limit 1", met[0].Account!.Value, since);

    /// <summary>How long the first of these players waits for others while some could join.</summary>
    public virtual TimeSpan GetMaxWait(List<Seat> met) => TimeSpan.FromSeconds(20);

    /// <summary>How long to wait when nobody else can join: a range in seconds.</summary>
    public virtual JArray GetShortWait(GameServer server) => server.Rules["match"].Array("waitSeconds")!;

    /// <summary>Begins the battle. There can be fewer players than <see cref="Size"/>.</summary>
    public virtual void Begin(GameServer server, List<Seat> people)
    {
        if (people.Count == 1)
            people.Add(Opponents.SeatAiPlayer(server, people[0], people[0].Wish.Double("power")));
        else
            Matching.MarkTrimming(people);
        server.Live.Begin(Match.Duel(server, Name), [.. people]);
    }
}
