namespace Hexbanner;

/// <summary>Rules of the game that the server may set. Where it doesn't, they have the values that stand here.</summary>
public static partial class PlayerExtensions
{
    public const string s_Restrictions = "restrictions";
    public const string s_UpComing = "upcomingCreature";
    public const string s_Special = "specialCreature";
    public const string s_ForgeItems = "forgeItems";
    public const string s_MainStoryLoot = "mainStoryLoot";
    public const string s_VolcanoLoot = "volcanoLoot";
    public const string s_SandLoot = "sandLoot";

    private static JObject? Rules(Player player, string key) => player.cache.vars.Object(key);

    private static JObject? Restrictions(Player player) => Rules(player, s_Restrictions);
}
