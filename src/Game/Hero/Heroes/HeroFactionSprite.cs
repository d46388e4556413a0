using System.Collections;

namespace Hexbanner;

/// <summary>Shows the picture that belongs to the player's faction.</summary>
public sealed class HeroFactionSprite : Component
{
    /// <summary>The name of the faction follows it.</summary>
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
