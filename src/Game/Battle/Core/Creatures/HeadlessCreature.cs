/*
 * Fills in the abstract figure members, mostly with empty operations, so that the state logic of
 * Creature runs with nothing drawn.
 */
namespace Hexbanner;

/// <summary>A creature without visuals, for simulated battles and tests.</summary>
public sealed class HeadlessCreature : Creature, IQvOpaque
{
    public float opacity { get; set; } = 1;

    public override IQvOpaque opaque => this;
    public override float opacityPhantom => 1;
    public override float GetStartOpacity() => 1;
    public override void Look(bool left) => isLookingLeft = left;
    /// <summary>
    /// SetAction gets no animation here unless a custom one is set, and so runs its continuation at
    /// once.
    /// </summary>
    public override IAnimation? GetAnimation() => null;
    public override void Play(string name) { }
    public override void SetFps(float fps) { }
    public override void SetOpacityController(QvOpacityController? controller) { }
    public override void SetMaterial(Material? material) { }
    public override void SetFinishedEvent() { }
    public override void OnAwake() { }
    public override void OnStart() { }
}
