namespace Hexbanner;

/// <summary>Where an effect on a stack is shown: at its feet, or above its head.</summary>
public enum CreatureStackAnimationLocation { Bottom, Top }

internal static class CreatureStackAnimationLocationExtensions
{
    /// <summary>In front of what stands in the same row.</summary>
    private const float Depth = -5;

    /// <summary>Puts an effect onto a tile, or above whoever stands there.</summary>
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
