using System.Collections;

namespace Hexbanner;

/// <summary>A speech bubble with a text or an emoticon. Its own timeline removes it.</summary>
public sealed partial class BattleHeroBubble : Component
{
    public const float Depth = 10;

    private const float LineWidth = 240;

    public QvTextMesh text;
    public float visualHeight;
    public GameObject textMessageObject;
    public GameObject emoticonMessageObject;

    /// <summary>Plays the emoticon.</summary>
    public ClipController clipController;

    /// <summary>What makes the bubble appear and go.</summary>
    public Timeline? life;

    /// <summary>Grows with the text.</summary>
    public QvSprite paper;

    private QvSound? _sound;

    public void ShowEmoticon(ClipAssetInfo emoticon, bool sound)
    {
        emoticonMessageObject.SetActive(true);
        textMessageObject.SetActive(false);
        clipController.clip!.asset = emoticon.asset;
        clipController.loopMode = emoticon.loopMode;
        clipController.Play(rewind: true);
        if (sound)
            StartCoroutine(PlayBubbleSound(emoticon.name));
    }

    /// <summary>There is more to read in what a player has written, so it stays longer.</summary>
    public void ShowMessage(string message)
    {
        if (life != null)
            life.speed = 0.5f;
        text.text = message;
        Utilities.DivideTextWidth(text, LineWidth);
    }

    /// <summary>The bubble points the other way; its text stays readable.</summary>
    public void Mirror()
    {
        transform.localScale = new Vector3(-1, 1, 1);
        text.transform.localScale = new Vector3(-1, 1, 1);
    }

    public IEnumerator PlayBubbleSound(string soundId)
    {
        _sound = QvSoundManager.current.RequestSound("ui_" + soundId);
        while (QvSoundManager.current.isLoading)
            yield return null;
        QvSoundManager.current.PlaySound(_sound);
    }

    public void Finish() => Destroy(gameObject);

    protected override void WhenDestroyed() => QvSoundManager.current.ReleaseSound(_sound);
}
