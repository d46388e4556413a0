namespace Hexbanner;

/// <summary>Something with an invisible outline that can be shown for debugging, such as a touch area.</summary>
public interface IQvOutlined
{
    void DrawOutline();
}

/// <summary>Draws debug boxes in the current colour.</summary>
public static class QvGizmos
{
    public static Color color = Color.white;

    public static void DrawBox(Vector3 centre, float width, float height) =>
        QvDebug.DrawBox(centre, width, height, color);

    internal static void DrawBox(Rect area, Color inColor)
    {
        color = inColor;
        DrawBox(new Vector3(area.center, 0), area.width, area.height);
    }
}
