using Hexbanner.Server;

namespace Hexbanner.Workbench;

/// <summary>
/// Lets others be a nuisance to a clan mate, in each way of <see cref="attacks"/>. He must notice nothing: he loses neither goods nor rating nor
/// his place in the clan, can save, and needn't wait.
/// </summary>
internal sealed partial class Flood(GameServer server, RequestSender flooding, SecondPlayer other, JObject army)
{
    /// <summary>Nobody wants to open more parcels.</summary>
    private const int MaxParcels = 150;

    /// <summary>The processor time of a tick or of many saves, for which all others have to wait.</summary>
    private const double MaxSeconds = 1;

    /// <summary>How much longer than ordinary saves many others can take. A slow or busy machine needs more time for both.</summary>
    private const int MaxTimesLonger = 50;

    private const string Text = "The raid starts at eight.";

    private readonly Account first = Sessions.Find(server, flooding.MakeForm()), second = Sessions.Find(server, other.requests.MakeForm());
    private readonly List<string> faults = [];

    /// <returns>What the clan mate notices.</returns>
    public List<string> Play(Action<Flood> attack)
    {
        // New accounts can't send large saves.
        server.Db.Run("update account set created = ?1", server.Now.AddDays(-2));
        // The end of a season doesn't change this rating.
        server.Db.Run("update account set rating = 1200 where id = ?1", second.Id);
        other.Remember(server);
        other.requests.Ask(server, "postClanMessage", ("body", Text), ("from", "0"));
        other.requests.Ask(server, "clanSendResourceRequest", ("itemId", "iron"), ("from", "0"));
        server.Run("A parcel", () => Parcels.Send(new Call(server, new Form(), second, ""), second, new JObject { ["type"] = (int)ParcelItemType.Gold, ["amount"] = 7 }));
        var (rating, place) = (FindRating(), ClanMember.Find(server, second.Id)!);
        attack(this);

        if (Measure(server.Tick) is > MaxSeconds and var ticked)
            faults.Add($"The others wait {ticked:0.0} s each second.");
        faults.AddRange(other.Visit(server));
        var chat = other.requests.Ask(server, "getClanMessages", ("from", "0")).Array("messages")!;
        if (!chat.Any(message => message.String("body") == Text) || !chat.Any(message => message.Int("type") == (int)ClanMessageKind.ResourceRequest))
            faults.Add("The chat lacks a text or a request.");
        if (FindRating() is var left && left < rating - MaxRatingLoss)
            faults.Add($"The rating of another player has fallen from {rating} to {left}.");
        if (ClanMember.Find(server, second.Id) is not { } now || now.Clan != place.Clan || ClanRights.Rank(now.Role) < ClanRights.Rank(place.Role))
            faults.Add("Another player has lost his place in the clan.");
        TakeParcels();
        return faults;
    }

    /// <summary>The clan mate takes all parcels and saves, as his game does.</summary>
    private void TakeParcels()
    {
        var (taken, hasOwn) = (0, false);
        while (other.requests.Ask(server, "getParcels").Array("items") is { Count: > 0 } parcels)
        {
            taken += parcels.Count;
            hasOwn |= parcels.Any(parcel => parcel.Int("type") == (int)ParcelItemType.Gold && parcel.Int("amount") == 7);
            if (other.Save(server, parcels.Select(parcel => parcel.Value("id")).ToJArray()) is { } refusal)
            {
                faults.Add($"The save of another player is refused with \"{refusal}\".");
                return;
            }
        }
        if (!hasOwn)
            faults.Add("Another player has lost a parcel.");
        if (taken > MaxParcels)
            faults.Add($"Another player has got {taken} parcels.");
    }

    private long FindRating() => server.Db.Number("select rating from account where id = ?1", second.Id);

    /// <summary>Creates the account of a guest.</summary>
    /// <param name="household">The address of each household is different.</param>
    private RequestSender Join(int household = 0) => RequestSender.Join(server, $"192.0.2.{household}", first.Level);

    private List<RequestSender> JoinAll(int guests, int households) => [.. Enumerable.Range(0, guests).Select(i => Join(i % households))];

    /// <summary>Lets a guest join the clan. False if he can't.</summary>
    private bool Enter(RequestSender guest) =>
        !guest.Send(server, "joinClan", ("id", $"{ClanMember.Find(server, second.Id)!.Clan}")).ContainsKey("error");

    /// <summary>Not the elapsed time, because the machine can be busy.</summary>
    private static double Measure(Action action)
    {
        var start = Environment.CpuUsage.TotalTime;
        action();
        return (Environment.CpuUsage.TotalTime - start).TotalSeconds;
    }
}
