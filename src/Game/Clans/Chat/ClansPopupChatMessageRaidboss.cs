/*
 * Shows a member's call for help against a raid boss or in a story battle, and later who fought
 * and how it ended. Configure chooses between a hidden row, a started battle, a result and an open
 * invitation, and stores what joining needs. OnDuelPressed checks the player's level against those
 * values, and ChooseArmy then opens the army popup, whose start action opens the matching. Story
 * battles have their own texts, level rule and matching arguments.
 */
using System.Globalization;

namespace Hexbanner;

/// <summary>An invitation to help a member against a raid boss or in a campaign battle, and later its result.</summary>
public sealed class ClansPopupChatMessageRaidboss : ClansPopupChatInvitation
{
    private const int MaxShown = 3;

    private string[] _army = [], _playerArmy = [];
    private bool _isStoryBattle;
    private int _authorLevel, _connectionMinLevel;
    private BossComplexity _complexity;

    public static ClansPopupChatMessageRaidboss Add(Transform parent) => AddView<ClansPopupChatMessageRaidboss>(parent, AddCard);

    public void Configure(JObject message, bool canConnect, JObject? bossConfig)
    {
        var hasStarted = message.Bool("battleStart");
        // Started and finished battles are shown even without an army, because their texts need
        // only the two names.
        _army = ReadNames(message.Array("army"));
        // An invitation without an army can't be joined.
        isUnknown = _army.Length == 0 && !message.Bool("isOver") && !hasStarted;
        if (isUnknown)
            return;
        _playerArmy = [.. ReadNames(message.Array("pArmy")).Take(MaxShown)];
        // A number or a text.
        _authorLevel = int.TryParse(message.String("level"), CultureInfo.InvariantCulture, out var level) ? level : 0;
        _isStoryBattle = message.Bool("isStoryBattle");
        _complexity = (BossComplexity)message.Int("complexity");
        // The boss settings have a section for each complexity, named like the enum value in lower
        // case.
        _connectionMinLevel = bossConfig.Object(_complexity.ToString().ToLowerInvariant()).Int("connectionMinLevel");
        // A started battle takes precedence over a finished one if the message has both flags.
        if (hasStarted)
            ShowOver(WriteNames(message, _isStoryBattle ? "GoFightScript" : "GoFight"), _isStoryBattle ? "raid_story" : null);
        else if (message.Bool("isOver"))
        {
            // In a result, -1 stands for a story battle and a missing value counts as 1. A win
            // with -1 therefore uses the key ending in "WinFightScript" and the picture
            // "raid_story".
            var complexity = message.Int("battleComplexity", 1);
            ShowOver(WriteNames(message, (message.Bool("battleWin") ? "WinFight" : "LoseFight") + (complexity == -1 ? "Script" : "")),
                complexity switch { -1 => "raid_story", 1 => "raid_normal", 2 => "raid_hard", _ => "raid_easy" });
        }
        else
            Invite(Escape(message.String("author")), canConnect);
    }

    private void Invite(string author, bool canConnect)
    {
        var (title, description) = self
            ? (Localization.GetMessage("ClansPopupChatMessageRaidboss." + (_isStoryBattle ? "YouInviteHelp" : "YouInvite")), "")
            : (Format("ClansPopupChatMessageRaidboss.AuthorLevel", Grey + author + EndOfColor, _authorLevel),
                Localization.GetMessage("ClansPopupChatMessageRaidboss." + (_isStoryBattle ? "InviteToBossHelp" : "InviteToBoss")));
        // The player's own invitation passes no button key. The clamp keeps the picture within
        // boss1 to boss3, so a complexity of 7 shows boss3.
        ShowOpen(title, description, self ? null : "ClansPopupChat.Join2", _isStoryBattle ? "raid_story" : $"boss{Math.Clamp((int)_complexity, 0, 2) + 1}");
        // canConnect matters only outside story battles. When it is false, the label is dimmed and
        // the hint gives the reason.
        duelButton.label.opacity = canConnect || _isStoryBattle ? 1 : 0.5f;
        duelButton.Explain(() => canConnect || _isStoryBattle ? null : new Hint(
            "", Localization.GetMessage("ClansPopupChatMessageRaidboss.Resting")));
    }

    /// <summary>
    /// A missing list gives an empty array, and OfType drops entries without a text, so the length
    /// counts usable names only.
    /// </summary>
    private static string[] ReadNames(JArray? names) => [.. (names ?? []).Select(name => name.String()).OfType<string>()];

    private static string WriteNames(JObject message, string key) => Format(
        "ClansPopupChatMessageRaidboss." + key, Shorten(message.String("startingPlayer")), Shorten(message.String("connectingPlayer")));

    /// <summary>
    /// A story battle lets the player be a margin of levels below the author. With an author of
    /// level 20 and a margin of 3, level 17 may join, while level 16 gets an alert that names 17.
    /// Other battles compare with the minimum for the complexity instead.
    /// </summary>
    protected override void OnDuelPressed()
    {
        player.isWeakArmy = false;
        var margin = player.cache.vars.storyBattleLevelRestriction;
        if (_isStoryBattle && player.level + margin < _authorLevel)
            AlertPopup.Create(Format("ClansPopupChatMessageRaidboss.NeedLevelUp", _authorLevel - margin));
        else if (_isStoryBattle)
            PromptPopup.Ask(Localization.GetMessage("ClansPopupChatMessageRaidboss.FreeConnection"), ChooseArmy);
        else if (player.level < _connectionMinLevel)
            AlertPopup.Create(Format("ClansPopupChatMessageRaidboss.Complexity",
                Localization.GetMessage("ClansPopupChatMessageRaidboss." + _complexity), _connectionMinLevel));
        else
            ChooseArmy();
    }

    private void ChooseArmy()
    {
        var popup = RaidbossBattleStartPopup.Spawn(_army, _isStoryBattle, _playerArmy);
        popup.complexity = _complexity;
        popup.OnComplete = OnComplete;
        popup.isRaidbossBattle = true;
        // popup.army is read at the start of the battle, so it holds the army as it is then. A
        // story battle is matched without a complexity.
        popup.onStart = () => PveMatchingPopup.CreatePve(_isStoryBattle
            ? new DuelsMatching(id, popup.army, new JObject(), trim: true)
            : new DuelsMatching(id, popup.army, _complexity));
    }
}
