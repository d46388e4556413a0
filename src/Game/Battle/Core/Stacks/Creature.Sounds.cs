/*
 * Holds the creature's sounds from its creation to its destruction. WhenCreated calls
 * RequestSounds, which turns the aliases into sounds of the QvSoundManager, and WhenDestroyed
 * gives them back through ReleaseSounds. A null field means that there is no sound, and the
 * helpers skip it.
 */
namespace Hexbanner;

public abstract partial class Creature
{
    private QvSound? requestedDeathSound;
    private QvSound? requestedMoveStartSound;
    private QvSound? requestedMoveEndSound;
    private List<QvSound>? preloadedSounds;

    private void RequestSounds()
    {
        requestedDeathSound = RequestSound(deathSound);
        requestedMoveStartSound = RequestSound(moveStartSound);
        requestedMoveEndSound = RequestSound(moveEndSound);
        // A missing array counts as length 0, so the loop starts at -1 and doesn't run.
        for (var i = (preloadSounds?.Length ?? 0) - 1; i >= 0; i--)
            if (RequestSound(preloadSounds![i]) is { } sound)
                (preloadedSounds ??= []).Add(sound);
    }

    private static QvSound? RequestSound(string? alias) =>
        string.IsNullOrEmpty(alias) ? null : QvSoundManager.current.RequestSound(alias);

    private static void ReleaseSound(QvSound? sound)
    {
        if (sound is not null)
            QvSoundManager.current.ReleaseSound(sound);
    }

    private static void PlaySound(QvSound? sound)
    {
        if (sound is not null)
            QvSoundManager.current.PlaySound(sound);
    }

    public void SetDeathSound(string sound)
    {
        // The new sound is requested before the former is released, so a sound that is both stays
        // requested throughout.
        var former = requestedDeathSound;
        deathSound = sound;
        requestedDeathSound = RequestSound(sound);
        ReleaseSound(former);
    }

    private void ReleaseSounds()
    {
        ReleaseSound(requestedDeathSound);
        ReleaseSound(requestedMoveStartSound);
        ReleaseSound(requestedMoveEndSound);
        for (var i = (preloadedSounds?.Count ?? 0) - 1; i >= 0; i--)
            ReleaseSound(preloadedSounds![i]);
        preloadedSounds = null;
    }
}
