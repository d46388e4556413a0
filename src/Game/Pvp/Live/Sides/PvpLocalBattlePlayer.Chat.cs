/*
 * Sends the local player's phrases, written messages and help arrows to the other devices and
 * shows them here as well. A tap on the hero or on his chat icon leads through OpenChat to the
 * popup, while written messages and arrows arrive at SendChatCustom and SendHelpArrow. Both chat
 * paths ask CheckChatLimit first and record the message with CountMessage. Nothing is sent while
 * the config says that the battle is disconnected.
 */
namespace Hexbanner;

// The local player's messages and help arrows, with their limits.
public partial class PvpLocalBattlePlayer
{
    public const int HelpArrowCount = 7;
    public const float ChatInterval1 = 1;
    public const int ChatCount2 = 5;
    public const int ChatCountRaid = 10;
    public const float ChatInterval2 = 60;

    /// <summary>
    /// Starting at minus 60 makes both intervals count as over at time 0, so the first message is
    /// not held back.
    /// </summary>
    private float _chatTime1 = -ChatInterval2, _chatTime2 = -ChatInterval2;

    /// <summary>Messages since the last pause of <see cref="ChatInterval2"/> seconds.</summary>
    private int _chatCounter2;

    /// <summary>Help arrows sent in this round.</summary>
    private int _helpArrowCounter;

    private bool _greeted;

    private static int chatLimit => BattleScene.current.isRaidbossBattle ? ChatCountRaid : ChatCount2;

    public override BattleHero? InitializeHero(BattleHeroSpot? spot)
    {
        var hero = base.InitializeHero(spot);
        if (hero == null)
            return null;
        hero.SetTap(OpenChat, DescribeChat);
        var icon = PvpHeroSigns.AddChat(hero, this);
        icon.Tap = _ => OpenChat();
        if (BattleScene.current.ui is { } hud)
            hud.hints.Explain(icon, DescribeChat);
        return hero;
    }

    private static Hint? DescribeChat() => new Hint(Localization.GetMessage("PvpChatPopup.Title"), Localization.GetMessage("PvpChatPopup.Hint"));

    public override bool Greet(CreatureFaction? previousFaction)
    {
        _greeted = true;
        return base.Greet(previousFaction);
    }

    private void OpenChat()
    {
        // Before the greeting a tap does nothing, and the limit is not checked, so no alert
        // appears either.
        if (!_greeted || !CheckChatLimit())
            return;
        PvpChatPopup.Open(picked =>
        {
            // The cast turns a negative index into a huge number, so one comparison rejects both
            // ends of the range.
            if ((uint)picked >= (uint)PvpBattleConfiguration.ChatMessages.Length)
                return;
            // Counted at the pick and not when the popup opens, so opening it uses up nothing.
            CountMessage();
            SendChat(picked);
            if (PvpBattleConfiguration.GetPhrase(picked, isOwn: true) is { } phrase && _hero != null)
                _hero.Say(phrase, true, false);
        });
    }

    /// <summary>False when the player has sent too many messages, which he is told.</summary>
    private bool CheckChatLimit()
    {
        var now = (float)Time.unscaled;
        if (now - _chatTime1 >= ChatInterval1 && (_chatCounter2 < chatLimit || now - _chatTime2 >= ChatInterval2))
            return true;
        AlertPopup.Create(Localization.GetMessageFormat("PvpLocalBattlePlayer.MessageCounter", 1, chatLimit));
        return false;
    }

    private void CountMessage()
    {
        var now = (float)Time.unscaled;
        // The pause is measured from the latest message, not from the first. With a limit of 5,
        // five messages sent 10 seconds apart block the sixth until 60 seconds after the fifth,
        // and that one then counts as the first again.
        if (now - _chatTime2 >= ChatInterval2)
            _chatCounter2 = 0;
        _chatCounter2++;
        _chatTime1 = now;
        _chatTime2 = now;
    }

    private void SendChat(int phrase)
    {
        if (!config.isDisconnected)
            _connection.Send(new JObject { ["c"] = "m", ["i"] = phrase }, NetworkConnection.ChatQueue);
    }

    /// <summary>Sends a message that the player has written.</summary>
    private void SendChatCustom(string text)
    {
        if (config.isDisconnected || !CheckChatLimit())
            return;
        CountMessage();
        _connection.Send(new JObject { ["c"] = "m", ["msg"] = text }, NetworkConnection.ChatQueue);
        if (_hero != null)
            _hero.Say("#" + text, false, false);
    }

    private void SendHelpArrow(FieldTile tile)
    {
        if (config.isDisconnected)
            return;
        // The old value is compared, so the calls that see 0 to 6 pass and the eighth in a round
        // sees 7 and is refused. StartNewTurn sets the counter back to 0.
        if (_helpArrowCounter++ >= HelpArrowCount)
        {
            AlertPopup.Create(Localization.GetMessageFormat("PvpLocalBattlePlayer.HelpArrow", HelpArrowCount));
            return;
        }
        BattleScene.current.ShowHelpArrow(tile);
        _connection.Send(
            new JObject { ["c"] = "ha", ["tx"] = tile.tileX, ["ty"] = tile.tileY }, NetworkConnection.ChatQueue);
    }
}
