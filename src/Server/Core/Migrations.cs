using System.Reflection;

namespace Hexbanner.Server;

/// <summary>
/// The tables of the features: embedded files such as "Accounts.1.sql", "Accounts.2.sql", each run once. A file that has
/// landed is never edited, because there are databases that it made.
/// </summary>
internal static class Migrations
{
    /// <summary>The files that this database still needs.</summary>
    /// <exception cref="WorldException">The database has tables that this program doesn't know.</exception>
    public static List<string> FindDue(Database db)
    {
        db.Execute("create table if not exists migration (name text primary key) strict");
        var done = db.All("select name from migration", row => row.GetString(0));
        var known = Assembly.GetExecutingAssembly().GetManifestResourceNames().Where(name => name.EndsWith(".sql")).ToList();
        if (done.Find(name => !known.Contains(name)) is { } newer)
            throw new WorldException($"The database was made by a newer version of the server (it has \"{newer}\").");
        return [.. known.Except(done).OrderBy(NumberOf).ThenBy(name => name, StringComparer.Ordinal)];
    }

    public static void Run(Database db, List<string> due)
    {
        foreach (var name in due)
        {
            using var script = new StreamReader(Assembly.GetExecutingAssembly().GetManifestResourceStream(name)!);
            db.Run("begin");
            db.Execute(script.ReadToEnd());
            db.Run("insert into migration values (?1)", name);
            db.Run("commit");
        }
    }

    private static int NumberOf(string name) => int.Parse(name.Split('.')[^2]);
}

/// <summary>The server can't start with its data; the message is one sentence for whoever runs it.</summary>
public sealed class WorldException(string message) : Exception(message);
