namespace Hexbanner.Engine;

/// <summary>A sheet with widgets: the player goes from one to the next without leaving it.</summary>
public sealed class Canvas : Component
{
    /// <summary>Shows the sheet; the main camera if there is none.</summary>
    public Camera? worldCamera;

    internal Vector2 ToWorld(Vector2 pixel)
    {
        var camera = worldCamera != null ? worldCamera : Camera.main;
        var point = camera?.ScreenToWorld(pixel) ?? default;
        return new Vector2(point.X, point.Y);
    }
}
