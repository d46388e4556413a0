namespace Hexbanner;

/// <summary>Speech bubble of a person in the city.</summary>
public sealed class ManBubble : Component
{
    private const float Size = 52;

    public QvOpacityController opacityController;

    /// <summary>Mirrored again with the bubble, so that the text stays readable.</summary>
    public Transform content;

    public QvSprite picture;
    public QvButtonBase button;
    public QvTextMesh label, _name;

    /// <summary>Whether the position is independent of the person.</summary>
    public bool isFixed;

    [Template("Prefabs/BubbleVK")]
    private static ManBubble Template()
    {
        var root = new GameObject("Bubble");
        var node = root.AddComponent<QvOpacityController>(it => it.startOpacity = 0);
        return root.AddComponent<ManBubble>(it =>
        {
            it.opacityController = node;
            it.picture = Kit.Sprite(root.transform, "chat_bubble_small_fb", 0, 0, Size, "Duels");
            it.content = Kit.Group(root.transform, "content");
            it.label = Kit.Label(it.content, "", 0, 4, TextLook.PaperBold, 16);
            it._name = Kit.Label(it.content, "", 0, -12, TextLook.Paper, 14);
            it.button = Kit.TapArea(root.transform, 0, 0, Size, Size);
        });
    }

    public void Mirror()
    {
        foreach (var part in (Transform[])[transform, content])
            part.localScale *= new Vector3(-1, 1, 1);
    }
}
