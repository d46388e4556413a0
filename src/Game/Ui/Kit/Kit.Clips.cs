namespace Hexbanner;

/// <summary>Animated figures in windows.</summary>
public static partial class Kit
{
    /// <summary>Adds a controller for a figure whose feet are at (x, y); see <see cref="PlayClip"/>.</summary>
    public static ClipController Clip(Transform parent, float x, float y, float scale)
    {
        var place = Group(parent, "clip", x, y);
        place.localScale = new Vector3(scale, scale, 1);
        place.gameObject.AddComponent<ClipRenderer>();
        place.gameObject.AddComponent<SwfClipOpacity>(it => it.opacityController = NodeAbove(parent));
        return place.gameObject.AddComponent<ClipController>(it => it.playAutomatically = false);
    }

    /// <summary>Plays a clip from its start; null shows nothing.</summary>
    public static void PlayClip(ClipController player, ClipAssetInfo? found)
    {
        player.clip!.asset = found?.asset;
        if (found is null)
            return;
        player.loopMode = found.loopMode;
        player.Play(true);
    }
}
