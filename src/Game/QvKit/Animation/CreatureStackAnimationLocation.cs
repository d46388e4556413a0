namespace Hexbanner;

/// <summary>The position of an effect on a stack: at its feet, or above its head.</summary>
public enum CreatureStackAnimationLocation { Bottom, Top }

internal static class CreatureStackAnimationLocationExtensions
{
    /// <summary>In front of everything in the same row.</summary>
    private const float Depth = -5;

    /// <summary>Moves an effect to a tile, or above the stack there.</summary>
    public static void MoveTo(
        this Transform effect, FieldTile tile, CreatureStackAnimationLocation location, Vector3 offset)
    {
        var place = tile.transform.position;
        var depth = tile.field.GetZForY(place.Y) + Depth;
        if (location == CreatureStackAnimationLocation.Top && tile.creature != null)
            place.Y += tile.creature.creature.visualHeight;
        effect.position = place with { Z = depth } + offset;
    }
}
