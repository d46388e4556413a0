/*
 * Preloads a spell's sprite bundles and sounds when it is created, and gives the sounds back when
 * it is destroyed.
 */
namespace Hexbanner;

public abstract partial class Spell
{
    /// <summary>
    /// Holds just the sounds that the manager returned, so a failed request isn't released later.
    /// </summary>
    private readonly List<QvSound> _preloadedSounds = [];

    protected override void WhenCreated()
    {
        for (var i = preloadSpriteBundles.Length - 1; i >= 0; i--)
            if (preloadSpriteBundles[i] != null)
                preloadSpriteBundles[i]!.Preload();
        for (var i = preloadSounds.Length - 1; i >= 0; i--)
            if (QvSoundManager.current.RequestSound(preloadSounds[i]) is { } sound)
                _preloadedSounds.Add(sound);
    }

    protected override void WhenDestroyed()
    {
        for (var i = _preloadedSounds.Count - 1; i >= 0; i--)
            QvSoundManager.current.ReleaseSound(_preloadedSounds[i]);
        _preloadedSounds.Clear();
    }
}
