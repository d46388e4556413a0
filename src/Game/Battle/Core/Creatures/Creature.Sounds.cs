/*
 * Holds the creature's sounds from creation to destruction: RequestSounds turns the aliases into
 * handles, the animation methods pass these to PlaySound, and ReleaseSounds gives them back. An
 * empty alias becomes a null handle, which playing and releasing ignore.
 */
namespace Hexbanner;

public abstract partial class Creature
{
    private const float UsualHeight = 100;
    private const float HalfScreenWidth = 683;
    private const float WidestPan = 0.35f;

    private QvSound? requestedDeathSound;
    private QvSound? requestedMoveStartSound;
    private QvSound? requestedMoveEndSound;
    private List<QvSound>? preloadedSounds;

    private void RequestSounds()
    {
        requestedDeathSound = RequestSound(deathSound);
        requestedMoveStartSound = RequestSound(moveStartSound);
        requestedMoveEndSound = RequestSound(moveEndSound);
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

    /// <summary>Played at the creature's position; large creatures have a lower pitch than small ones.</summary>
    public void PlaySound(QvSound? sound)
    {
        // Height 100 gives pitch 1; 64 or less reaches the limit of 1.25, and about 139 or more
        // that of 0.85. Math.Max keeps a height of zero from dividing by zero.
        var pitch = Math.Clamp(MathF.Sqrt(UsualHeight / Math.Max(1, visualHeight)), 0.85f, 1.25f);
        // An x of 341.5 gives 0.5 and thus a pan of 0.175; beyond 683 the pan stays at 0.35.
        var side = Math.Clamp(transform.position.X / HalfScreenWidth, -1, 1);
        if (sound is not null)
            QvSoundManager.current.PlaySound(sound, pitch, side * WidestPan);
    }

    public void SetDeathSound(string sound)
    {
        var former = requestedDeathSound;
        deathSound = sound;
        // Requested before the former one is released, so that a sound named by both aliases is
        // held throughout.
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
