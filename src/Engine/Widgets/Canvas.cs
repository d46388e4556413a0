namespace Hexbanner.Engine;

/// <summary>A group of widgets between which the player can navigate with the keyboard.</summary>
public sealed class Canvas : Component
{
    /// <summary>The rendering camera; defaults to the main camera.</summary>
    public Camera? worldCamera;

    internal Vector2 ToWorld(Vector2 pixel)
    {
        var camera = worldCamera != null ? worldCamera : Camera.main;
        var point = camera?.ScreenToWorld(pixel) ?? default;
        return new Vector2(point.X, point.Y);
    }
}
