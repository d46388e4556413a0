using System.Reflection;

namespace Hexbanner.Server;

/// <summary>
/// Creates and updates the tables of the features with embedded files such as "Accounts.1.sql" and "Accounts.2.sql". Each is run
/// once, so never change a released file: databases exist in which it was run.
/// </summary>
internal static class Migrations
{
    /// <summary>The files that haven't been run in this database.</summary>
    /// <exception cref="DataFolderException">The database was created by a newer version of the server.</exception>
    public static List<string> FindDue(Database db)
    {
        db.Execute("create table if not exists migration (name text primary key) strict");
        var done = db.All("select name from migration", row => row.GetString(0));
        var known = Assembly.GetExecutingAssembly().GetManifestResourceNames().Where(name => name.EndsWith(".sql")).ToList();
        if (done.Find(name => !known.Contains(name)) is { } newer)
            throw new DataFolderException($"The database was made by a newer version of the server (it has \"{newer}\").", StorageTrouble.Newer);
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

/// <summary>Thrown if the server can't start with its data. The message is shown to the administrator.</summary>
public sealed class DataFolderException(string message, StorageTrouble trouble = StorageTrouble.Unknown) : Exception(message)
{
    /// <summary>The reason, which the game explains to its player in his own language.</summary>
    public StorageTrouble Trouble { get; } = trouble;
}
