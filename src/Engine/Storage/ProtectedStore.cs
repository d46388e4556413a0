namespace Hexbanner.Engine;

/// <summary>Strings that only the owner of this user account may read, such as server keys.</summary>
public static class ProtectedStore
{
    private static readonly KeyValueFile file = new("secrets.json", isSecret: true);

    public static string GetString(string key, string missing = "") => file.Get(key) ?? missing;

    public static void SetString(string key, string value) => file.Set(key, value);

    public static bool Has(string key) => file.Get(key) is not null;

    public static void Delete(string key) => file.Delete(key);

    /// <summary>False when the changes couldn't be written.</summary>
    public static bool Save() => file.Save();
}
