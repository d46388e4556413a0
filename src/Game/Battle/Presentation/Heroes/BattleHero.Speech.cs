using System.Collections;

namespace Hexbanner;

// Phrases are localization keys, "#" followed by free text of a player, or "!" followed by the name of an emoticon.
public sealed partial class BattleHero
{
    private const int LongestMessage = 200;

    /// <summary>The upper edge of the field in the HUD.</summary>
    private const float FieldTop = 130;

    /// <summary>The position of the speech bubble relative to the hero.</summary>
    private static readonly Vector3 mouth = new(29, 100, 0);

    /// <param name="sound">Plays a sound with the bubble.</param>
    /// <param name="cache">Adds the text to the history of received messages.</param>
    private readonly record struct Pending(string id, bool sound, bool cache);

    private readonly Queue<Pending> _pendingPhrases = new();
    private QvSound? _messageSound;
    private Routine? _say;

    /// <summary>Queues a phrase behind those that are still waiting.</summary>
    public void Say(string phraseId, bool sound, bool cache)
    {
        _pendingPhrases.Enqueue(new Pending(phraseId, sound, cache));
        if (_say is not { isDone: false })
            _say = StartCoroutine(SayAll());
    }

    private IEnumerator SayAll()
    {
        while (_pendingPhrases.TryDequeue(out var phrase))
        {
            if (Open(phrase) is not { } bubble)
                continue;
            while (bubble != null)
            {
                // Its text is only measured now, and the window can be resized.
                bubble.transform.position = PlaceBubble(bubble);
                yield return null;
            }
        }
    }

    /// <summary>Null for an unknown emoticon.</summary>
    private BattleHeroBubble? Open(in Pending phrase)
    {
        var emoticon = phrase.id.StartsWith('!') ? CreatureSwf.FindClipAsset("Emoticons", phrase.id[1..]) : null;
        var template = BattleScene.current.battleHeroBubblePrototype;
        if (template == null || (phrase.id.StartsWith('!') && emoticon is null))
            return null;
        var made = Instantiate(template);
        made.SetActive(true);
        var bubble = made.GetComponent<BattleHeroBubble>()!;
        if (emoticon is not null)
            bubble.ShowEmoticon(emoticon, phrase.sound);
        else if (phrase.id.StartsWith('#'))
            ShowMessage(bubble, phrase);
        else
            bubble.text.SetLocalizedText(phrase.id, 18);
        bubble.transform.position = PlaceBubble(bubble);
        if (transform.lossyScale.X < 0)
            bubble.Mirror();
        if (phrase.sound && emoticon is null)
            QvSoundManager.current.PlaySound(_messageSound);
        return bubble;
    }

    /// <summary>Free text of other players is shown literally: markup isn't interpreted.</summary>
    private static void ShowMessage(BattleHeroBubble bubble, in Pending phrase)
    {
        var message = phrase.id[1..];
        if (phrase.cache && BattleScene.current.userPlayer is { } user && user != null)
            user.lastTakenMessage = message;
        if (message.Length > LongestMessage)
            message = message[..LongestMessage] + "...";
        bubble.ShowMessage(message.EscapeMarkup());
    }

    /// <summary>
    /// Converts the position from the field's camera to that of the HUD, and keeps the bubble below the names and buttons at the top.
    /// </summary>
    private Vector3 PlaceBubble(BattleHeroBubble bubble)
    {
        var scene = BattleScene.current;
        var place = transform.TransformPoint(mouth);
        if (scene.worldCamera is not { } world || scene.uiCamera is not { } ui || world == null || ui == null)
            return place with { Z = BattleHeroBubble.Depth };
        place = ui.ScreenToWorld(world.WorldToScreen(place));
        // In team battles, two heroes stand beside the field and not above it.
        if (place.Y < FieldTop)
            bubble.KeepOffField(ui.orthographicSize * ui.aspect - MathF.Abs(place.X));
        return new Vector3(
            place.X, Math.Min(place.Y, ui.orthographicSize - BattleSceneUI.TopRowHeight - bubble.visualHeight), BattleHeroBubble.Depth);
    }
}
