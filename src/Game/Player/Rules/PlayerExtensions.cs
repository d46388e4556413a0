namespace Hexbanner;

/// <summary>Rules that the server can change through its variables. The code contains the defaults.</summary>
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
