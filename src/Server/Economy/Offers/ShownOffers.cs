using Microsoft.Data.Sqlite;

namespace Hexbanner.Server;

/// <summary>An offer as a player has seen it.</summary>
/// <param name="Body">The reply to "describeOffer", without the remaining time.</param>
/// <param name="Given">The number of presents that the player has received.</param>
internal sealed record ShownOffer(int Id, JObject Body, DateTime? Ends, int State, int Given)
{
    public const int Active = 0, Rejected = 1, Accepted = 2;

    public string Type => Body.String("type")!;
    public JObject? Data => Body.Object("data");
    public int MaxAmount => Body.Int("maxAmount", 1);
}

/// <summary>Stores the offers that players have seen, so that they stay the same and their goods arrive as shown.</summary>
internal static class ShownOffers
{
    private const string Columns = "select id, body, ends, state, given from offer where account = ?1 ";

    public static ShownOffer? Find(Call call, int id) => call.Db.First(Columns + "and id = ?2", Read, call.Account.Id, id);

    public static List<ShownOffer> All(Call call) => call.Db.All(Columns, Read, call.Account.Id);

    private static ShownOffer Read(SqliteDataReader row) => new(
        row.GetInt32(0), row.GetJson(1), row.IsDBNull(2) ? null : row.GetTime(2), row.GetInt32(3), row.GetInt32(4));

    public static void Add(Call call, ShownOffer offer) => call.Db.Run(
        "insert into offer (account, id, body, ends, state) values (?1, ?2, ?3, ?4, ?5)",
        call.Account.Id, offer.Id, offer.Body, offer.Ends, offer.State);

    public static void SetState(Call call, int id, int state) =>
        call.Db.Run("update offer set state = ?3 where account = ?1 and id = ?2", call.Account.Id, id, state);

    public static void CountPresent(Call call, int id) =>
        call.Db.Run("update offer set given = given + 1 where account = ?1 and id = ?2", call.Account.Id, id);

    public static void Remove(Call call, int id) => call.Db.Run("delete from offer where account = ?1 and id = ?2", call.Account.Id, id);
}
