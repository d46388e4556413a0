/*
 * Builds its buttons from PvpBattleConfiguration.ChatMessages, where the first character of an
 * entry tells its kind. OnConfigure turns each entry into an emoticon, a phrase or the button for
 * writing a message. Emoticons and phrases go through Wire, which reports the entry's index to
 * onPick and closes the popup; the writing button opens CustomMessagePopup instead.
 */
namespace Hexbanner;

/// <summary>The chat of a live battle, with phrases and emoticons. In some modes the player can also write a message.</summary>
public sealed class PvpChatPopup : Popup
{
    private const float EmoticonSize = 104, PhraseWidth = 284;

    public QvSpriteButton _closeButton;
    public Transform _emoticons, _phrases;

    /// <summary>Called with the index in <see cref="PvpBattleConfiguration.ChatMessages"/>.</summary>
    public Action<int>? onPick;

    public static bool IsCustomMessage(string message) => message.StartsWith('#');
    public static bool IsEmoticonMessage(string message) => message.StartsWith('!');

    /// <summary>
    /// onPick is set after spawning. That is early enough, because Wire's handler reads it at the
    /// tap and not when the buttons are built.
    /// </summary>
    public static void Open(Action<int> onPick) => Spawn(Prototype<PvpChatPopup>()).onPick = onPick;

    [Template("Popups/PvpChatPopup")]
    private static PvpChatPopup Template() => Kit.Popup<PvpChatPopup>((it, at) =>
    {
        var window = Kit.Window(at, "PvpChatPopup.Title", WindowStyle.Paper, 640);
        it._closeButton = window.close;
        it._emoticons = Kit.Row(window.content);
        it._phrases = Kit.Grid(window.content, columns: 2, gap: 12);
    });

    [Example("battle-chat")]
    private static void Show()
    {
        ExampleGround.Show();
        Spawn(Prototype<PvpChatPopup>());
    }

    protected override void OnConfigure()
    {
        _closeButton.Tap = CloseHandler;
        var scene = BattleScene.current;
        // Writing needs a battle scene that has activated it.
        var canWrite = scene != null && scene.activateCustomPvpMessage;
        for (var i = 0; i < PvpBattleConfiguration.ChatMessages.Length; i++)
        {
            var message = PvpBattleConfiguration.ChatMessages[i];
            // The order matters: a custom entry that the player may not use falls through to
            // GetPhrase, and gets a button if that returns a phrase.
            if (IsEmoticonMessage(message))
                AddEmoticon(i, message);
            else if (IsCustomMessage(message) && canWrite)
                AddPhrase("BattlePhrases.CustomMessage.Text").Tap = _ =>
                {
                    Close();
                    Spawn(Prototype<CustomMessagePopup>());
                };
            else if (PvpBattleConfiguration.GetPhrase(i, isOwn: true) is { } phrase)
                Wire(AddPhrase(phrase), i);
        }
    }

    private TextButton AddPhrase(string key)
    {
        var button = Kit.Button(_phrases, key, ButtonLook.Info);
        button.smallestWidth = PhraseWidth;
        return button;
    }

    private void AddEmoticon(int index, string message)
    {
        var cell = Kit.Cell(_emoticons, EmoticonSize, EmoticonSize);
        Kit.Inset(cell, 0, 0, EmoticonSize, EmoticonSize);
        // The clip's name is the entry without its leading "!".
        Kit.PlayClip(Kit.Clip(cell, 0, 0, 1.6f), CreatureSwf.FindClipAsset("Emoticons", message[1..]));
        Wire(Kit.TapArea(cell, 0, 0, EmoticonSize, EmoticonSize), index);
    }

    /// <summary>
    /// The index is a parameter, so each handler keeps its own. A handler made in the loop over i
    /// itself would see the value that i has after the loop.
    /// </summary>
    private void Wire(QvButtonBase button, int index) => button.Tap = _ =>
    {
        if (!isReady)
            return;
        onPick?.Invoke(index);
        Close();
    };
}
