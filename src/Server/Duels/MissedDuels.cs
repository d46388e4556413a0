namespace Hexbanner.Server;

/// <summary>
/// Tells players about a live battle that they have lost because their game or connection broke off. It is an announcement, which the
/// client requests when it opens the city or the map.
/// </summary>
internal static class MissedDuels
{
    private const int None = -1;

    public static void Add(GameServer server, long duel) => server.Db.Run("update duel set missed = 1 where id = ?1", duel);

    [Status]
    private static void Add(Call call, JObject status) => status["informing"] = new JObject
    {
        ["message"] = call.Db.Number("select max(id) from duel where account = ?1 and settled is not null and missed = 1", call.Account.Id) is > 0 and var id
            ? id
            : None,
    };

    /// <summary>The client asks again at its next screen, and then says that it has shown the text.</summary>
    [Action("describeRemoteMessage")]
    private static JObject Describe(Call call)
    {
        var id = call.Long("id");
        var (enemy, rating) = call.Db.First(
            "select name, delta from duel left join account enemy on enemy.id = enemy where duel.id = ?1 and account = ?2 and missed = 1",
            row => (row.GetTextOrNull(0), row.GetInt32(1)), id, call.Account.Id);
        if (enemy is null || call.Int("shows", least: -1) != 0)
        {
            call.Db.Run("update duel set missed = 0 where account = ?1 and id <= ?2", call.Account.Id, id);
            return new JObject();
        }
        var texts = call.Server.Rules["match"].Object("missed").Object(call.Account.Language == "ru" ? "ru" : "en");
        var text = string.Format(texts.String("text")!, enemy);
        return new JObject
        {
            ["data"] = new JObject
            {
                ["text"] = rating == 0 ? text : text + " " + string.Format(texts.String("rating")!, rating.ToString("+0;-0")),
                ["btn"] = texts.String("button"),
                ["icon"] = "icon_battle",
            },
        };
    }
}
