namespace Hexbanner;

/// <summary>Draws debug outlines over the scene. While the component exists, all outlines are visible.</summary>
public sealed class QvDebug : AutoSingletonBehaviour<QvDebug>
{
    /// <summary>Visible for one frame.</summary>
    public static void DrawBox(Vector3 centre, float width, float height, Color color)
    {
        var middle = new Vector2(centre.X, centre.Y);
        var half = new Vector2(width, height) / 2;
        var corner = middle - half with { X = -half.X };
        DebugLines.Draw(middle - half, corner, color);
        DebugLines.Draw(corner, middle + half, color);
        corner = middle + half with { X = -half.X };
        DebugLines.Draw(middle + half, corner, color);
        DebugLines.Draw(corner, middle - half, color);
    }

    protected override void LateInFrame()
    {
        foreach (var outlined in FindObjectsOfType<IQvOutlined>())
            outlined.DrawOutline();
    }
}
