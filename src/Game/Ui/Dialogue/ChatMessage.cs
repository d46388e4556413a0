namespace Hexbanner;

/// <summary>A speech bubble with a portrait. Templates have it on the left.</summary>
public partial class ChatMessage : ChatMessageBase
{
    public QvSprite bubble;
    public QvSprite portrait;
    public Transform portraitTransform;

    /// <summary>The additional height of the portrait on the right.</summary>
    public float portraitRightOffset;

    /// <summary>Mirrored when a character speaks from the right.</summary>
    public Transform[] invertTransforms = [];

    private string? _portrait;
    private bool _left = true;

    public override bool CanReuse(string? portrait, bool left) => left == _left && portrait == _portrait;

    public override void Reuse(string? newText) => SetContent(newText);

    public void Configure(string? newText, string face, bool left)
    {
        if (left != _left)
            SwitchSide(left);
        SetContent(newText);
        _portrait = face;
        portrait.Play(face);
        portrait.Preload();
    }

    private void SwitchSide(bool left)
    {
        _left = left;
        portraitTransform.localPosition += new Vector3(0, left ? -portraitRightOffset : portraitRightOffset, 0);
        var middle = transform.position.X;
        foreach (var part in invertTransforms)
            part.position = part.position with { X = 2 * middle - part.position.X };
        bubble.scale = bubble.scale with { X = left ? 1 : -1 };
        portrait.scale = portrait.scale with { X = left ? 1 : -1 };
    }
}
