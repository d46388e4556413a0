/*
 * Keeps a mark on duels whose loss the player hasn't been told of, and turns the latest into an
 * announcement. Add sets the mark, Find picks the highest marked id among settled duels, and
 * Describe makes the text for that id or, once it was shown, clears the mark. Duels also clears it
 * when the device fetches a stored result.
 */
namespace Hexbanner.Server;

/// <summary>
/// Tells players about a live battle that they have lost because their game or connection broke off, with an announcement.
/// </summary>
internal static class MissedDuels
{
    public static void Add(GameServer server, long duel) => server.Db.Run("update duel set missed = 1 where id = ?1", duel);

    /// <summary>The number of the latest one, or null.</summary>
    public static int? Find(Call call) =>
        call.Db.Number("select max(id) from duel where account = ?1 and settled is not null and missed = 1", call.Account.Id) is > 0 and var id
            ? (int)id
            : null;

    public static JObject Describe(Call call, long id, bool isShown)
    {
        var texts = call.Server.Rules["match"].Object("missed").Object(call.Account.Language == "ru" ? "ru" : "en");
        // Battles against a boss have no enemy account to name, so a text from the rules stands
        // in, chosen by mode.
        var (enemy, rating) = call.Db.First(
            """
            select case when enemy <> ?3 then name when mode = ?4 then ?5 else ?6 end, delta
            from duel left join account enemy on enemy.id = enemy where duel.id = ?1 and account = ?2 and missed = 1
            """,
            row => (row.GetTextOrNull(0), row.GetInt32(1)),
            id, call.Account.Id, Duels.Boss, CampaignHelp.Mode, texts.String("army"), texts.String("boss"));
        if (enemy is null || isShown)
        {
            // Clears older marks too, so only the latest of several defeats is announced. A duel
            // without a name to show ends here as well, and isn't found again.
            call.Db.Run("update duel set missed = 0 where account = ?1 and id <= ?2", call.Account.Id, id);
            return new JObject();
        }
        var text = string.Format(texts.String("text")!, enemy);
        // The rating is mentioned only if it changed; -7 appears as −7, and 12 as +12.
        return Announcements.Make(
            rating == 0 ? text : text + " " + string.Format(texts.String("rating")!, rating.ToString("+0;−0")),
            texts.String("button")!, "icon_battle");
    }
}
