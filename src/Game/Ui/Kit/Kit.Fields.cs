/*
 * Builds the text inputs of windows. The public methods pass their size, wrapping and a callback
 * for their own properties to Field, which does the building. Field first ensures that there is a
 * canvas at or above the parent, then adds the sunken background, the ring, the masked text and
 * the input component, from back to front. The InputField it returns is what callers keep.
 */
namespace Hexbanner;

/// <summary>Input fields. Tab moves the focus to the next one below in the same window.</summary>
public static partial class Kit
{
    private const float FieldMargin = 16;
    private const int TextSize = 24;

    /// <param name="maxLength">In characters; 0 for any number.</param>
    public static InputField TextField(
        Transform parent, string text, float x, float y, float width, int maxLength = 0, string placeholder = "") =>
        Field(parent, x, y, width, 46, it =>
        {
            it.text = text;
            it.characterLimit = maxLength;
            it.placeholder = placeholder;
        });

    /// <summary>Shows dots instead of the text.</summary>
    public static InputField PasswordField(Transform parent, float x, float y, float width, string placeholder) =>
        Field(parent, x, y, width, 46, it => (it.isPassword, it.placeholder) = (true, placeholder));

    /// <summary>A field for longer texts with line breaks.</summary>
    public static InputField TextArea(
        Transform parent, float x, float y, float width, float height, int maxLength, string placeholder, int textSize = TextSize) =>
        Field(parent, x, y, width, height, it => (it.characterLimit, it.placeholder) = (maxLength, placeholder), wraps: true, textSize);

    private static InputField Field(
        Transform parent, float x, float y, float width, float height, Action<InputField> set, bool wraps = false, int textSize = TextSize)
    {
        EnsureCanvas(parent);
        Inset(parent, x, y, width, height);
        // Belongs to the parent, not to the masked object, so the text's mask isn't above it in
        // the hierarchy.
        var ring = Selection(parent, x, y, width, height);
        var place = Group(parent, "field", x, y).gameObject;
        // Relative to the field's centre: a field of 300 by 46 leaves 268 by 38 for text, with x
        // from -134 to 134.
        var window = Centered(width - 2 * FieldMargin, height - 8);
        place.AddComponent<RectMask>(it => it.area = window);
        // A single line starts halfway up, matching its MiddleLeft anchor; wrapped text hangs from
        // 6 below the top edge, matching UpperLeft.
        var content = Group(place.transform, "text", window.xMin, wraps ? window.yMax - 6 : 0).gameObject;
        var marks = content.AddComponent<CaretRenderer>(it => (it.window, it.caretColor, it.selectionColor) =
            (window, TextLook.PaperBold.ink, Color.Hex("#F0A52E73")));
        var label = content.AddComponent<TextMesh>(mesh =>
        {
            mesh.font = TextLook.Paper.typeface;
            mesh.fontSize = textSize;
            mesh.color = TextLook.Paper.ink;
            (mesh.anchor, mesh.wrapWidth) = wraps ? (TextAnchor.UpperLeft, window.width) : (TextAnchor.MiddleLeft, 0);
        });
        // The caller's callback runs last, once label and marks are assigned, so its values win
        // over those set here.
        var field = place.AddComponent<InputField>(it =>
        {
            it.area = Centered(width, height);
            it.label = label;
            it.marks = marks;
            it.placeholderColor = Color.Hex("#A08468");
            set(it);
        });
        place.AddComponent<InputFieldHighlight>(it => (it.field, it.ring) = (field, ring));
        return field;
    }

    /// <summary>One canvas for all fields of a window, on the object with the opacity node.</summary>
    private static void EnsureCanvas(Transform parent)
    {
        // Later fields under the same canvas stop here, which avoids a second raycaster and Tab
        // handler.
        if (parent.gameObject.GetComponentInParent<Canvas>() is not null)
            return;
        var node = NodeAbove(parent);
        // Without an opacity node the parent itself gets the canvas, so only fields at or below
        // that parent share it.
        var sheet = (node != null ? node.transform : parent).gameObject;
        sheet.AddComponent<Canvas>();
        sheet.AddComponent<WidgetCanvasSupport>(it => it.opacityController = node);
        sheet.AddComponent<WidgetGraphicRaycaster>();
        sheet.AddComponent<WidgetNextOnTab>();
    }
}
