/*
 * Represents a player at another device, whose decisions, chat and arrows arrive as network
 * messages. Setup creates the state that filters these messages: it queues the decisions for its
 * own turn logic and passes chat and arrows to ShowChatMessage and ShowHelpArrow. The hero speaks
 * for the player, but only after Greet; phrases that come earlier wait in a list. Muting works on
 * this device alone and drops both chat and arrows.
 */
namespace Hexbanner;

/// <summary>The side of a player at another device.</summary>
public sealed partial class PvpRemoteBattlePlayer : PvpBattlePlayerBase
{
    private State _state;
    private BattleStateBase _aiState;
    private bool _muted;
    /// <summary>
    /// With 0 the hero gets no tap, so he can't be muted.
    /// </summary>
    private int _playerUserId;

    /// <summary>Phrases that arrived before the greeting, and are said after it.</summary>
    private List<string>? _pendingChat;

    private bool _greeted;

    /// <summary>
    /// The AI state is kept here for turns that require the AI, and also given to the new state,
    /// which falls back to it once the player has left.
    /// </summary>
    public INetworkEventFilter Setup(
        PvpBattleConfiguration config, int index, DuelsEnemy player, int playerUserId, NetworkConnection connection,
        AILogicState aiState)
    {
        Setup(index, config, player);
        _aiState = aiState;
        _playerUserId = playerUserId;
        return _state = new State(this, connection, aiState);
    }

    public override BattleStateBase GetDecisionState(BattleScene scene, CreatureStack stack, bool requireAi) =>
        requireAi ? _aiState : _state;

    public override BattleHero? InitializeHero(BattleHeroSpot? spot)
    {
        var hero = base.InitializeHero(spot);
        if (hero != null && _playerUserId != 0)
            hero.SetTap(AskToMute, DescribeHero);
        return hero;
    }

    private Hint? DescribeHero()
    {
        var (shown, rules) = (config._players[index], Player.current.cache.vars);
        var role = Localization.GetMessage(side == PlayerSide.Ally ? "BattleHints.Ally" : "BattleHints.Opponent.Title");
        // Rating and mana are shown only when the rules allow both; one of them alone adds
        // nothing.
        var numbers = rules is { showEnemyRating: true, showEnemyRunes: true }
            ? "\n" + Localization.GetMessageFormat("PvpRemoteBattlePlayer.Numbers", Tables.FormatAmount(shown.rating), runes) : "";
        // The name is escaped so that markup in it appears as plain text.
        return new Hint(shown.name.EscapeMarkup(), role + numbers)
            .With(Localization.GetMessage(_muted ? "PvpRemoteBattlePlayer.ClickToHear" : "PvpRemoteBattlePlayer.ClickToMute"));
    }

    private void AskToMute()
    {
        var question = _muted ? "PvpRemoteBattlePlayer.MessageEnable" : "PvpRemoteBattlePlayer.MessageDisable";
        PromptPopup.Create(20, Localization.GetMessage(question)).onResult =
            answer => _muted ^= answer.result == PromptPopupResult.Yes;
    }

    public override void InitializeHeroRunes(bool configure, QvTextMesh? runesLabel, BattleHero? hero)
    {
        if (configure && runesLabel != null && hero != null)
            PvpHeroSigns.AddMana(hero, this, runesLabel);
    }

    public override bool Greet(CreatureFaction? previousFaction)
    {
        var greets = base.Greet(previousFaction);
        // Set even if the hero said no greeting, otherwise later phrases would pile up in the list
        // without being said.
        _greeted = true;
        if (_hero != null)
            foreach (var phrase in _pendingChat ?? [])
                _hero.Say(phrase, true, false);
        _pendingChat = null;
        return greets;
    }

    /// <summary>Lets the hero say a phrase or a message of his player.</summary>
    private void ShowChatMessage(JObject message)
    {
        if (_muted || _hero == null)
            return;
        // A written message has no index, so -1 is read. As an unsigned number that lies beyond
        // the phrases, which leads to the branch for free text.
        var place = message.Int("i", -1);
        if ((uint)place >= (uint)PvpBattleConfiguration.ChatMessages.Length)
        {
            // Unlike a phrase, a written text that comes before the greeting is dropped and not
            // kept for later.
            if (_greeted && message.String("msg") is { Length: > 0 } text)
                _hero.Say("#" + text, false, true);
        }
        else if (PvpBattleConfiguration.GetPhrase(place, isOwn: false) is not { } phrase)
            return;
        else if (_greeted)
            _hero.Say(phrase, true, false);
        else
            (_pendingChat ??= []).Add(phrase);
    }

    private void ShowHelpArrow(JObject message)
    {
        var scene = BattleScene.current;
        // Only an ally's arrows are shown. Missing coordinates are read as -1, and without a tile
        // at the given place nothing happens.
        if (!_muted && side == PlayerSide.Ally
            && scene.field.GetTileAtIndex(new(message.Int("tx", -1), message.Int("ty", -1))) is { } tile)
            scene.ShowHelpArrow(tile);
    }
}
