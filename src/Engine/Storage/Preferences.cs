namespace Hexbanner.Engine;

/// <summary>
/// Small local settings: integers, floats and strings by key. Changes are written by <see cref="Save"/>, and when the game quits.
/// </summary>
public static class Preferences
{
    private static readonly KeyValueFile file = new("preferences.json", isSecret: false);

    public static int GetInt(string key, int missing = 0) =>
        file.Get(key) is { } text && int.TryParse(text, out var value) ? value : missing;

    public static float GetFloat(string key, float missing = 0) =>
        file.Get(key) is { } text && float.TryParse(text, out var value) ? value : missing;

    public static string GetString(string key, string missing = "") => file.Get(key) ?? missing;

    public static void SetInt(string key, int value) => file.Set(key, value.ToString());

    public static void SetFloat(string key, float value) => file.Set(key, value.ToString("R"));

    public static void SetString(string key, string value) => file.Set(key, value);

    public static bool Has(string key) => file.Get(key) is not null;

    public static void Delete(string key) => file.Delete(key);

    public static void Save() => file.Save();
}
