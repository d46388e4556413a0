using System.Collections;

namespace Hexbanner;

/// <summary>A speech bubble with a text or an emoticon. It is destroyed by its own timeline.</summary>
public sealed partial class BattleHeroBubble : Component
{
    /// <summary>Behind all popups.</summary>
    public const float Depth = 20.5f;

    private const float LineWidth = 240;

    public QvTextMesh text;

    /// <summary>From the hero's mouth to the upper edge.</summary>
    public float visualHeight;

    /// <summary>
    /// From the speaker to the edge of the screen behind him, for one who stands beside the field: his text is above him, so that it
    /// doesn't hide any stacks.
    /// </summary>
    public float roomBehind;

    public GameObject textMessageObject;
    public GameObject emoticonMessageObject;

    /// <summary>Plays the emoticon.</summary>
    public ClipController clipController;

    /// <summary>The animation that shows and hides the bubble.</summary>
    public Timeline? life;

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

    /// <summary>Free text of players is shown longer.</summary>
    public void ShowMessage(string message)
    {
        if (life != null)
            life.speed = 0.5f;
        text.text = message;
        Utilities.DivideTextWidth(text, LineWidth);
    }

    /// <summary>Mirrors the bubble, but not its text.</summary>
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
