namespace Hexbanner;

/// <summary>A sprite that plays once at a position and then destroys itself, without blocking the battle.</summary>
internal static class OneShotEffect
{
    /// <param name="place">The position of the sprite's centre.</param>
    /// <param name="scale">Negative values mirror the sprite.</param>
    public static QvSprite Show(string effect, Vector3 place, float scale = 1)
    {
        var root = new GameObject(effect);
        root.transform.position = place;
        root.transform.localScale = new Vector3(scale, Math.Abs(scale), 1) * BattleArt.EffectScale;
        var sprite = Kit.Sprite(root.transform, "", 0, 0, bundle: BattleArt.Effects);
        sprite.Play(effect);
        sprite.Event(QvSprite.FinishedEvent, (_, _) => EngineObject.Destroy(root));
        return sprite;
    }

    /// <summary>The position of the chest of a figure, in front of it.</summary>
    public static Vector3 Before(Vector3 place) =>
        new(place.X, place.Y + BattleArt.Chest, Field.current.GetZForY(place.Y) - 5);
}
