/*
 * Fits the label when it is created and again after each text change, first by its width and then
 * by whether a word is split.
 */
namespace Hexbanner;

/// <summary>Scales the label on its object down when a translation, or one of its words, is too long.</summary>
public class FitText : Component
{
    private const float Smallest = 0.6f;
    private const float Step = 0.05f;

    public float width;

    private QvTextMesh label;
    private float characterSize;

    public static void Add(QvTextMesh label, float width) =>
        label.gameObject.AddComponent<FitText>(it => it.width = width);

    protected override void WhenCreated()
    {
        label = GetComponent<QvTextMesh>()!;
        characterSize = label.requiredTextMesh.characterSize;
        label.onTextChanged.AddListener(Fit);
        Fit(label);
    }

    protected override void WhenDestroyed() => label.onTextChanged.RemoveListener(Fit);

    private void Fit(QvTextMesh changed)
    {
        var mesh = changed.requiredTextMesh;
        // The full size comes back before measuring; otherwise the width would include the last
        // scaling, and a shorter text would stay small.
        mesh.characterSize = characterSize;
        // A text 400 wide gets 0.75 in a width of 300; one 600 wide would need 0.5 but stops at
        // 0.6 and stays too wide.
        if (mesh.width > width)
            mesh.characterSize = characterSize * Math.Max(Smallest, width / mesh.width);
        // Tries 0.95, 0.9 and so on, checking the mesh again after each change, until no word is
        // split or the limit is passed.
        for (var size = 1 - Step; size >= Smallest && mesh.hasSplitWord; size -= Step)
            mesh.characterSize = characterSize * size;
    }
}
