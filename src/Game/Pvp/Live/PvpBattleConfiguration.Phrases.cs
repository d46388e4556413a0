namespace Hexbanner;

public partial class PvpBattleConfiguration
{
    [TextKeys]
    private static IEnumerable<string> TextKeys() =>
    [
        .. ChatMessages.Where(phrase => char.IsLetter(phrase[0])).Select(phrase => $"BattlePhrases.{phrase}.Text"),
        .. Enum.GetNames<CreatureFaction>().Select(faction => $"Factions.{faction}.ChatIntro"),
    ];

    /// <summary>The text key or the emoticon for an index of <see cref="ChatMessages"/>. Null when nothing is shown.</summary>
    /// <param name="isOwn">Whether the local player has sent it. A message that he has written himself is shown separately.</param>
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

    /// <summary>Creates a "check" message or its answer, with the state of the battle if the match asks for it.</summary>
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

    // The gold that raids report to the server.
    internal virtual int goldOfVictory => 0;

    internal virtual float GetReportedGoldFactor(BattleWinMode mode) => 1;
}
