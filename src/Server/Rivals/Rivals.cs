namespace Hexbanner.Server;

/// <summary>
/// Players that the computer leads. They are accounts without a way to sign in, so ladders, profiles and clans need no
/// second path.
/// </summary>
internal static class Rivals
{
    /// <summary>Ladders and chats say nothing else of who is a computer. No player's name can begin like this.</summary>
    public const string NamePrefix = "[AI] ";

    /// <summary>Makes the rivals of a new world.</summary>
    public static void Settle(GameServer server)
    {
        if (server.Db.Exists("select 1 from account where rival is not null"))
            return;
        var rules = server.Rules["rivals"];
        var names = (from first in rules.Array("firstNames")!
                     from second in rules.Array("secondNames")!
                     select $"{NamePrefix}{first} {second}").ToList();
        new SeededRandom(server.Secrets.Seed, "rivals").Shuffle(names);
        for (var place = 1; place <= rules.Object("ladder").Int("size"); place++)
            server.Db.Run(
                "insert into account (name, name_key, rival, created, seen) values (?1, ?2, ?3, ?4, ?4)",
                names[place - 1], Names.Key(names[place - 1]), place, server.Now);
    }
}
