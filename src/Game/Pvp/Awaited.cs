// What saves ask of duels, until these land themselves: delete this file then.
namespace Hexbanner;

public static class DuelsConfiguration
{
    public static bool IsEmptyPreset(int preset) => Player.current._unitsPicked[preset].All(unit => unit is null);

    /// <summary>The squad as others fight it; nobody does yet.</summary>
    public static JValue? MakePlayerArmyJson(int equipPreset, int preset, bool forPvp, bool friendlyPvp) => null;
}

public static class DuelsTopPopup { public static void ClearCache() { } }
