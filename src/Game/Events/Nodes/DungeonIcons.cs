using System.Collections;

namespace Hexbanner;

/// <summary>The icon above an event's node: a coin when the event is available, a clock while it is locked.</summary>
public sealed class DungeonIcons : Component
{
    public QvSprite? coinSprite;
    public QvSprite? clockSprite;

    /// <summary>The duration of a fade in seconds.</summary>
    public float tweenTime = 0.5f;

    public void SetCoins(string animation)
    {
        if (coinSprite != null)
            coinSprite.Play(animation);
    }

    /// <summary>Moves the icon to its node, and in front of everything that is higher on the map.</summary>
    public void Place(Node node) =>
        transform.position = new Vector3(node.place, node.map != null ? node.map.view.GetZForY(node.place.Y) : 0);

    public void Show(bool visible, bool isAvailable)
    {
        TweenOpacity(coinSprite, visible && isAvailable ? 1 : 0);
        TweenOpacity(clockSprite, visible && !isAvailable ? 1 : 0);
    }

    private void TweenOpacity(QvSprite? sprite, float target)
    {
        if (sprite != null && sprite.opacity != target)
            sprite.StartCoroutine(Tween(sprite, target));
    }

    private IEnumerator Tween(QvSprite sprite, float target)
    {
        var (start, duration) = (sprite.opacity, Math.Max(tweenTime, 1 / 60f));
        for (var t = 0f; t < 1;)
        {
            t = Math.Min(1, t + Time.delta / duration);
            sprite.opacity = start + (target - start) * t;
            yield return null;
        }
    }

    [Template("Map/DungeonIcons")]
    private static DungeonIcons Template()
    {
        var at = new GameObject("DungeonIcons").transform;
        var coin = Kit.Sprite(at, "coin", 26, 54, 34, "Map");
        var clock = Kit.Sprite(at, "clock", 26, 54, 34, "Map");
        coin.startOpacity = 0;
        clock.startOpacity = 0;
        return at.gameObject.AddComponent<DungeonIcons>(it => (it.coinSprite, it.clockSprite) = (coin, clock));
    }
}
