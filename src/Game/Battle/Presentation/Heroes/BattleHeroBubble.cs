using System.Collections;

namespace Hexbanner;

/// <summary>A speech bubble with a text or an emoticon. It is destroyed by its own timeline.</summary>
public sealed partial class BattleHeroBubble : Component
{
    /// <summary>Behind all popups.</summary>
    public const float Depth = 20.5f;

    private const float LineWidth = 240;
    private const float SpeakerWidth = 60;

    public QvTextMesh text;

    /// <summary>From the hero's mouth to the upper edge.</summary>
    public float visualHeight;

    /// <summary>From the hero's mouth to the edge above the field.</summary>
    public float visualWidth;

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

    /// <summary>Moves the text over its speaker, who stands beside the field, so that it doesn't hide any stacks.</summary>
    /// <param name="room">From the speaker to the edge of the screen behind him.</param>
    public void KeepOffField(float room) =>
        textMessageObject.transform.localPosition = new Vector3(-Math.Clamp(visualWidth - SpeakerWidth, 0, Math.Max(0, room)), 0, 0);

    public IEnumerator PlayBubbleSound(string soundId)
    {
        _sound = QvSoundManager.current.RequestSound("ui_" + soundId);
        while (QvSoundManager.current.isLoading)
            yield return null;
        QvSoundManager.current.PlaySound(_sound);
    }

    public void Finish() => Destroy(gameObject);

    /// <summary>Keeps the text on the screen when the window gets narrower.</summary>
    protected override void LateInFrame()
    {
        if (QvGraphicsCore.FindCameraFor(gameObject) is not { view: var view })
            return;
        var size = text.requiredTextMesh.size + new Vector2(2 * Margin, 0);
        var area = text.transform.AreaInWorld(new Rect(-size.X / 2, -size.Y / 2, size.X, size.Y)).Upright();
        var move = Math.Max(0, view.xMin - area.xMin) - Math.Max(0, area.xMax - view.xMax);
        if (move != 0)
            transform.position += new Vector3(move, 0, 0);
    }

    protected override void WhenDestroyed() => QvSoundManager.current.ReleaseSound(_sound);
}
