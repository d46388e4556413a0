namespace Hexbanner;

/// <summary>A group of positions in the world.</summary>
public sealed class InfernalPointsSet : Component
{
    public Vector2[]? locations;

    public void FillTilesFor(Creature? creature, int maxCount, List<FieldTile> target)
    {
        var field = Field.current;
        var added = 0;
        foreach (var location in locations ?? [])
        {
            if (added >= maxCount)
                return;
            // Depends on the arena's scale, but not on the position of its field.
            var place = field.transform.TransformVector(new Vector3(location, 0));
            if (field.GetTileAtPosition(place.X, place.Y) is not { } tile || !tile.IsFreeForCreature(creature))
                continue;
            target.Add(tile);
            added++;
        }
    }
}
