namespace Hexbanner;

/// <summary>Lets a creature on the map do something else than breathe, now and then.</summary>
public sealed class WorldMapUnitRare : Component, IQvOpacityControllable
{
    public ClipController player;
    public ClipAsset? idle;
    public ClipAsset? rare;
    public QvOpacityController? opacityController;

    private float wait, breath;

    private static WorldMapSceneBuilder? rules => WorldMap.current?.builder;

    /// <summary>Who can't be seen doesn't wait.</summary>
    public void ControllerOpacityChanged(float value) => enabled = value > 0 && rare is not null;

    protected override void WhenStarted()
    {
        // Or all would breathe as one.
        breath = GlobalRandom.Range(0.85f, 1.1f);
        player.stopped += _ => Rest();
        Rest();
        if (opacityController != null)
            opacityController.Register(this);
    }

    protected override void EachFrame()
    {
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
