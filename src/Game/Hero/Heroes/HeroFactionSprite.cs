using System.Collections;

namespace Hexbanner;

/// <summary>Plays the sprite that belongs to the player's faction.</summary>
public sealed class HeroFactionSprite : Component
{
    /// <summary>First part of the sprite's name; the faction's name follows.</summary>
    public string baseName = "";

    protected override void WhenStarted() => StartCoroutine(Show());

    private IEnumerator Show()
    {
        while (!Player.current.isLoaded)
            yield return null;
        var picture = baseName + Player.current.faction;
        if (GetComponent<QvSpriteButton>() is { } button)
            button.ChangeSprite(picture);
        else
            GetComponent<QvSprite>()!.TryPlay(picture);
    }
}
