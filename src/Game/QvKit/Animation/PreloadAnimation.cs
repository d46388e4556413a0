/*
 * Requests assets ahead of use, either as a step of a sequence or when a component is created.
 * PreloadAnimation starts the loads in Play, and its finished state and event follow the global
 * loading flag. Preload just starts its bundles and reports nothing.
 */
namespace Hexbanner;

public readonly record struct PreloadAnimationSprite(QvSpriteBundle bundle, string sprite);

/// <summary>Preloads assets, and waits until nothing is being loaded any more.</summary>
public sealed class PreloadAnimation : AnimationBase
{
    public QvSpriteBundle[] bundles = [];
    public PreloadAnimationSprite[] sprites = [];
    public string[] sounds = [];
    public string[] creatureSwfs = [];
    public string signalEvent = "";

    /// <summary>
    /// Not tied to the lists above: loads requested elsewhere delay it as well, and it is true
    /// before Play if nothing is loading.
    /// </summary>
    public override bool isFinished => !Utilities.areAssetsLoading;
    public override string? currentEvent => signalEvent != "" && isFinished ? signalEvent : null;

    public override void Play()
    {
        foreach (var bundle in bundles)
            bundle.Preload();
        foreach (var (bundle, sprite) in sprites)
            bundle.PreloadAnimation(sprite);
        foreach (var sound in sounds)
            QvSoundManager.current.PreloadSound(sound);
        foreach (var name in creatureSwfs)
            CreatureSwf.Find(name);
    }
}

/// <summary>Loads the sprites that will be needed next.</summary>
public sealed class Preload : Component
{
    public QvSpriteBundle?[] spriteBundles = [];

    protected override void WhenCreated()
    {
        foreach (var bundle in spriteBundles)
            if (bundle != null)
                bundle.Preload();
    }
}
