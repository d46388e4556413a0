/*
 * Shows a friend as a figure that fades in, breathes and can carry a speech bubble. CityInvites
 * fills in the friend's data, sets isActive and calls Init, which picks the figure and starts the
 * fade. Bubbles are created hidden behind the loading of textures and revealed by a coroutine,
 * while _bubblePosition keeps the offset that creation, moving and revealing share.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>A person in the city who represents a friend of the player. A tap invites friends.</summary>
public sealed class CityMan : Component
{
    /// <summary>
    /// Opacity added per frame, so the fade takes about 20 frames, whatever their duration.
    /// </summary>
    private const float AppearStep = 0.05f;

    private const float BreathSeconds = 3.4f;
    private const float BreathHeight = 0.012f;

    /// <summary>
    /// Both arrays are indexed by visualBundle: 0 gives the first name, any other value the second.
    /// </summary>
    private static readonly string[] men = ["knight_idle", "pirate_idle"], women = ["wizard_idle", "daredevil_idle"];

    public QvSpriteButton button;
    public QvSprite sprite;

    /// <summary>A copy of the sprite with additive blending, for the hover effect.</summary>
    public QvSprite light;

    /// <summary>Which pair of figures to use: 0 for knight and wizard, otherwise pirates.</summary>
    public int visualBundle;

    public Vector2 _bubblePosition;

    public string invName = "";
    public string id = "";
    public bool isFemale;

    /// <summary>Whether the person represents a friend. Others are invisible.</summary>
    public bool isActive;

    private ManBubble? _bubble;
    private float _scale;

    /// <summary>
    /// Needs isFemale and visualBundle beforehand. It belongs in the same frame as setting
    /// isActive: until it stores _scale, EachFrame would flatten the figure to zero height.
    /// </summary>
    public void Init()
    {
        sprite.opacity = 0;
        var figure = (isFemale ? women : men)[visualBundle != 0 ? 1 : 0];
        button.ChangeSprite(sprite.startSprite = figure);
        light.Play(figure);
        button.ShouldReceiveInput = true;
        _scale = transform.localScale.Y;
        StartCoroutine(Appear());
    }

    public ManBubble CreateBubble()
    {
        // Settles the side first, because the placement and mirroring below use _bubblePosition.
        SetBubblePosition(_bubblePosition);
        var bubble = Instantiate(Templates.Load<ManBubble>("Prefabs/BubbleVK")!);
        bubble.picture.Play(RegisterProvider.GetIconBubble(Player.current.cache.registerType));
        Utilities.AttachTo(bubble.transform, transform);
        bubble.transform.localPosition = new Vector3(_bubblePosition, -0.1f);
        CityScenery.SetLayer(bubble.transform);
        if (_bubblePosition.X < 0)
            bubble.Mirror();
        return _bubble = bubble;
    }

    /// <summary>Places the speech bubble at the side towards the middle of the city.</summary>
    public void SetBubblePosition(Vector2 position)
    {
        // The middle counts as left. A person at x = 300 with an offset of 40 gets -40; one at
        // -300 keeps 40.
        var isLeft = transform.localPosition.X <= 0;
        if (isLeft ? position.X <= 0 : position.X > 0)
            position.X = -position.X;
        _bubblePosition = position;
        if (_bubble == null || _bubble.isFixed)
            return;
        _bubble.transform.localPosition = new Vector3(position, _bubble.transform.localPosition.Z);
        // Mirrors only if the bubble's present direction differs from the wanted side.
        if (_bubble.transform.localScale.X < 0 != position.X < 0)
            _bubble.Mirror();
    }

    /// <summary>
    /// Returns before the bubble is revealed, so the caller can still attach its tap handler.
    /// </summary>
    public ManBubble ShowBubble()
    {
        var bubble = CreateBubble();
        StartCoroutine(ShowStaticBubble(bubble));
        return bubble;
    }

    public IEnumerator ShowStaticBubble(ManBubble? bubble)
    {
        // Null is tested on each pass, as the bubble may disappear during the wait.
        while (bubble != null && QvTextureManager.current.isLoading)
            yield return null;
        if (bubble == null)
            yield break;
        // The side may have changed while waiting, so the position is applied again.
        bubble.transform.localPosition = new Vector3(_bubblePosition, bubble.transform.localPosition.Z);
        bubble.opacityController.opacity = 1;
    }

    protected override void EachFrame()
    {
        if (isActive)
            transform.localScale = transform.localScale with
            {
                Y = _scale * (1 + BreathHeight * MathF.Sin(Time.now * MathF.Tau / BreathSeconds + _scale * transform.localPosition.X)),
            };
    }

    private IEnumerator Appear()
    {
        while (QvTextureManager.current.isLoading)
            yield return null;
        while (sprite.opacity < 1)
        {
            sprite.opacity += AppearStep;
            yield return null;
        }
    }
}
