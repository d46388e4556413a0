namespace Hexbanner;

public static partial class Utilities
{
    private const string Ellipsis = "...";

    /// <summary>A label that <see cref="FitText"/> has scaled to exactly this width may be wider by a rounding error.</summary>
    private const float WidthTolerance = 0.5f;

    /// <summary>Shortens the text of a label until it is no wider than this, in the label's own units.</summary>
    public static void ScaleTextWidth(QvTextMesh? label, float maxSizeWidthTextBox)
    {
        if (label == null || string.IsNullOrEmpty(label.text))
            return;
        for (var dropped = 1; WidthOf(label) > maxSizeWidthTextBox + WidthTolerance; dropped = Ellipsis.Length + 1)
        {
            if (dropped > 1 && label.text!.Length <= dropped)
                return;
            label.text = label.text![..^dropped] + Ellipsis;
        }
    }

    /// <summary>Breaks the text of a label as soon as a line is wider than this; the character that made it so stays.</summary>
    public static void DivideTextWidth(QvTextMesh? label, float maxSizeWidthTextBox)
    {
        if (label == null || string.IsNullOrEmpty(label.text))
            return;
        var lines = new List<string>();
        var line = "";
        foreach (var letter in label.text)
        {
            label.text = line += letter;
            if (WidthOf(label) <= maxSizeWidthTextBox)
                continue;
            lines.Add(line);
            line = "";
        }
        if (line != "")
            lines.Add(line);
        label.text = string.Join('\n', lines);
    }

    private static float WidthOf(QvTextMesh label)
    {
        var width = label.GetComponent<Renderer>()?.bounds.size.X ?? 0;
        var scale = label.transform.lossyScale.X;
        return scale > float.Epsilon ? width / scale : width;
    }
}
