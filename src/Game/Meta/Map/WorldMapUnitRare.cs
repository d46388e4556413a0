/*
 * Alternates between two clips of one player: Rest loops the idle clip and draws a random wait,
 * EachFrame counts it down and plays the rare clip once, and the player's stopped event leads back
 * to Rest.
 */
namespace Hexbanner;

/// <summary>Plays a creature's special animation from time to time.</summary>
public sealed class WorldMapUnitRare : Component, IQvOpacityControllable
{
    public ClipController player;
    public ClipAsset? idle;
    public ClipAsset? rare;
    public QvOpacityController? opacityController;

    private float wait, breath;

    private static WorldMapSceneBuilder? rules => WorldMap.current?.builder;

    /// <summary>The timer is paused while the creature is hidden.</summary>
    public void ControllerOpacityChanged(float value) => enabled = value > 0 && rare is not null;

    protected override void WhenStarted()
    {
        // Different speeds, so that the creatures' animations aren't synchronous.
        breath = GlobalRandom.Range(0.85f, 1.1f);
        // Without this, the creature wouldn't return to its idle clip after the rare one, and no
        // new wait would start.
        player.stopped += _ => Rest();
        Rest();
        if (opacityController != null)
            opacityController.Register(this);
    }

    protected override void EachFrame()
    {
        // Once the wait has run out, it stays at 0 or below, so the rare clip is started only once
        // until Rest sets a new wait.
        if (wait > 0 && (wait -= Time.delta) <= 0)
            Play(rare, ClipLoopMode.Once, rules?.rarePlaySpeed ?? 1);
    }

    protected override void WhenDestroyed()
    {
        if (opacityController != null)
            opacityController.Unregister(this);
    }

    private void Rest()
    {
        Play(idle, ClipLoopMode.Loop, breath);
        if (rules is { } times)
            wait = GlobalRandom.Range(times.minRareTime, times.maxRareTime);
    }

    private void Play(ClipAsset? clip, ClipLoopMode mode, float speed)
    {
        player.rateScale = speed;
        if (clip is null)
            return;
        player.clip!.asset = clip;
        player.loopMode = mode;
        player.Play(true);
    }
}
