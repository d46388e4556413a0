namespace Hexbanner.Server;

/// <summary>Names of members within the messages of the clan chats. Authors aren't among them: they are stored by account.</summary>
internal static class ClanNames
{
    /// <summary>The fields of messages that contain a name, or a list of names.</summary>
    private static readonly string[] fields = ["from", "to", "ally", "enemy", "startingPlayer", "connectingPlayer"];

    /// <summary>Updates all messages after a member has changed his name. Texts written by players stay as they are.</summary>
    public static void Rename(GameServer server, string from, string to)
    {
        // JSON has escape sequences in place of Russian letters.
        foreach (var (id, kind, body, details) in server.Db.All(
            """
            select id, kind, body, details from clan_message
            where kind <> ?1 and (instr(body, ?2) or instr(body, ?3) or instr(details, ?3))
            """,
            row => (row.GetInt64(0), (ClanMessageKind)row.GetInt32(1), row.GetString(2), row.GetJson(3)),
            (int)ClanMessageKind.Text, from, ((JValue)from).ToJson()))
            server.Db.Run("update clan_message set body = ?2, details = ?3 where id = ?1", id, kind switch
            {
                // "Berit#Promote#Aldo#3"
                ClanMessageKind.Notice => RenameParts(body, [0, 2], from, to),
                // "Berit#Aldo#Footman"
                ClanMessageKind.CreatureGift => RenameParts(body, [0, 1], from, to),
                ClanMessageKind.Gift => Rename((JObject)JValue.FromJson(body)!, from, to).ToJson(),
                _ => body,
            }, Rename(details, from, to));
    }

    private static string RenameParts(string body, int[] places, string from, string to) => string.Join(
        '#', body.Split('#').Select((part, place) => places.Contains(place) && part == from ? to : part));

    private static JObject Rename(JObject message, string from, string to)
    {
        foreach (var field in fields)
            if (message.Value(field) is { } names)
                message[field] = names is JArray list ? list.Select(Rename).ToJArray() : Rename(names);
        return message;

        JValue? Rename(JValue? name) => name is JString text && text.ToString() == from ? to : name;
    }
}
