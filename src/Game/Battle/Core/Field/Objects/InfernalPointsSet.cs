namespace Hexbanner;

/// <summary>Places in the world that belong together.</summary>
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
            // The arena's size counts for the places, where its field stands doesn't.
            var place = field.transform.TransformVector(new Vector3(location, 0));
            if (field.GetTileAtPosition(place.X, place.Y) is not { } tile || !tile.IsFreeForCreature(creature))
                continue;
            target.Add(tile);
            added++;
        }
    }
}
