namespace Hexbanner;

public partial class PvpBattleConfiguration
{
    [TextKeys]
    private static IEnumerable<string> TextKeys() =>
    [
        .. ChatMessages.Where(phrase => char.IsLetter(phrase[0])).Select(phrase => $"BattlePhrases.{phrase}.Text"),
        .. Enum.GetNames<CreatureFaction>().Select(faction => $"Factions.{faction}.ChatIntro"),
    ];

    /// <summary>What a hero says for a place in the table of phrases; null for nothing.</summary>
    /// <param name="isOwn">The player's own words follow by themselves on his device.</param>
    public static string? GetPhrase(int place, bool isOwn)
    {
        var scene = BattleScene.current;
        var isTeam = scene != null && scene.configuration is { teamBattle: true };
        return ChatMessages[place] switch
        {
            ['#', ..] => isTeam ? "BattlePhrases.Defense.Text" : isOwn ? null : "BattlePhrases.GoodGame.Text",
            ['!', ..] and var emoticon => emoticon,
            "Destroy" when isTeam || (scene != null && scene.isRaidbossBattle) => "BattlePhrases.Wait.Text",
            var phrase => $"BattlePhrases.{phrase}.Text",
        };
    }

    /// <summary>A question after the other device, or the answer, with the state of the battle.</summary>
    internal JObject MakeCheck(string command, BattleScene? scene)
    {
        var message = new JObject { ["c"] = command };
        if (!reportStateOnCheck)
            return message;
        if (scene == null)
        {
            message["state"] = "unknown";
            return message;
        }
        var state = new JObject();
        scene.FillStateLog(state);
        message["state"] = state;
        return message;
    }

    // Raids tell the server their gold.
    internal virtual int goldOfVictory => 0;

    internal virtual float GetReportedGoldFactor(BattleWinMode mode) => 1;
}
