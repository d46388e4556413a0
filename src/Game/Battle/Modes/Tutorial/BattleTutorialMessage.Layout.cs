namespace Hexbanner;

// Where the text lies. It is placed anew in every frame, for the window may change its shape.
public partial class BattleTutorialMessage
{
    /// <summary>To the sides of the screen, and to the edges that have buttons.</summary>
    private const float Margin = 12, UpperMargin = 76, LowerMargin = 100;

    private const float PromptHeight = 26;

    /// <summary>The tip keeps so far from the corners.</summary>
    private const float Corner = 46;

    private static readonly Vector2 padding = new(26, 18);

    // How far things reach below and above their middle.
    public static readonly (float below, float above) Tile = (36, 36), Stack = (40, 86), Button = (80, 50);

    /// <summary>What must stay to be seen.</summary>
    public (float below, float above) subject;

    /// <summary>The bubble goes where this goes.</summary>
    public Transform? followed;

    public Transform body;
    public QvSprite paper;

    /// <summary>Points down at the subject, or is mirrored; it needs so much room.</summary>
    public Transform tip;
    public float tipLength;

    private Vector2 _size;
    private HeadShake _shake;

    /// <summary>What the text covers, in the world.</summary>
    public Rect area => new(body.position.X - _size.X / 2, body.position.Y - _size.Y / 2, _size.X, _size.Y);

    /// <summary>Where the tip would like to be: at the lower edge or the upper one, and from left (-1) to right (1).</summary>
    protected virtual (bool isDown, int side) wish => (true, 0);

    /// <summary>The player has done something else: the bubble shakes its head.</summary>
    public void Insist() => _shake.Start();

    protected override void LateInFrame()
    {
        if (followed != null)
            transform.position = followed.position with { Z = transform.position.Z };
        if (Camera.main is not { } camera)
            return;
        var (view, at) = (camera.view, transform.position);
        var (above, below) = (subject.above + tipLength + _size.Y, subject.below + tipLength + _size.Y);
        var isDown = wish.isDown ? at.Y + above <= view.yMax - UpperMargin : at.Y - below < view.yMin + LowerMargin;
        var room = Math.Max(0, view.width / 2 - Margin - _size.X / 2);
        var x = Math.Clamp(at.X - wish.side * (_size.X / 2 - Corner), view.center.X - room, view.center.X + room) - at.X;
        body.localPosition = new Vector3(x + _shake.Step(), isDown ? above - _size.Y / 2 : _size.Y / 2 - below, 0);
        tip.localPosition = new Vector3(0, isDown ? subject.above : -subject.below, 0);
        tip.localScale = new Vector3(1, isDown ? 1 : -1, 1);
    }

    private void Fit()
    {
        var words = textMesh.textMesh!.size;
        var footer = isAwaited ? new Vector2(prompt.textMesh!.size.X, PromptHeight) : default;
        _size = new Vector2(Math.Max(words.X, footer.X), words.Y + footer.Y) + 2 * padding;
        Kit.Stretch(paper, _size.X, _size.Y);
        textMesh.transform.localPosition = new Vector3(0, footer.Y / 2, 0);
        prompt.transform.localPosition = new Vector3(0, padding.Y + 9 - _size.Y / 2, 0);
        prompt.opacity = isAwaited ? 1 : 0;
        body.gameObject.SetActive(text != "");
    }
}
