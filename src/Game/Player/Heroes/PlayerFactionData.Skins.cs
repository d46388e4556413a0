/*
 * Holds the class names of the owned skins and the one that is worn. A skin must be added before
 * ChangeSkin accepts it, and AddSkin returns false for a repeated one without touching the choice.
 */
namespace Hexbanner;

public sealed partial class PlayerFactionData
{
    public bool HasSkin(SkinMetadata? skin) => skin != null && _skinsId.Contains(skin.className);

    /// <summary>Adds a skin. The first one is worn at once.</summary>
    public bool AddSkin(SkinMetadata? skin)
    {
        if (skin == null || HasSkin(skin))
            return false;
        _skinsId.Add(skin.className);
        if (string.IsNullOrEmpty(currentSkinId))
            currentSkinId = skin.className;
        return true;
    }

    public void ChangeSkin(SkinMetadata? skin)
    {
        if (HasSkin(skin))
            currentSkinId = skin!.className;
    }

    public JArray SkinsToJson() => [.. _skinsId.Select(id => (JValue)id)];

    /// <summary>
    /// Ids that no longer match a skin are skipped, and null data adds nothing. The worn skin isn't
    /// chosen here, unlike in AddSkin.
    /// </summary>
    public void SkinsFromJson(JArray? data)
    {
        foreach (var id in data ?? [])
            if (id is JString && SkinMetadata.Find(id.ToString()) is { } skin)
                _skinsId.Add(skin.className);
    }
}
