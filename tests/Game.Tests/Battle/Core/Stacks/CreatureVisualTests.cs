/*
 * Checks which animations a creature starts and how visible it is, with a puppet that records
 * names and draws nothing. The puppet sits on a real stack, so damage, death and resurrection
 * reach it through the normal calls. Time is advanced by hand to just before or just after the
 * half second that an animation lasts.
 */
namespace Hexbanner.Tests;

public class CreatureVisualTests : BattleTest
{
    /// <summary>Records the animations that it plays. Each takes half a second.</summary>
    private sealed class Puppet : Creature, IQvOpaque
    {
        public readonly List<string> played = [];

        public float opacity { get; set; } = 1;
        public override IQvOpaque opaque => this;
        public override float opacityPhantom => 1;
        public override float GetStartOpacity() => 1;
        public override void Look(bool left) => isLookingLeft = left;
        public override void Play(string name) => played.Add(name);
        public override IAnimation GetAnimation() => new Lasting(0.5f);
        /// <summary>
        /// Appends the speed to the latest name, so an animation must have been played before, as
        /// in "hit@12".
        /// </summary>
        public override void SetFps(float fps) => played[^1] += "@" + fps;
        public override void SetOpacityController(QvOpacityController? controller) { }
        public override void SetMaterial(Material? material) { }
        public override void SetFinishedEvent() { }
        public override void OnAwake() { }
        public override void OnStart() { }
    }

    private sealed class Custom : AnimationBase
    {
        /// <summary>
        /// It never finishes by itself, so nothing follows it during the test.
        /// </summary>
        public override bool isFinished => false;
    }

    private Puppet Make(Action<Puppet>? set = null)
    {
        var stack = Stack(0, 0);
        var puppet = new GameObject("Puppet", stack.transform).AddComponent<Puppet>(made =>
        {
            made.idleAnimation = "idle";
            made.damagedAnimation = "hit";
            made.deathAnimation = "fall";
            // Runs after the defaults, so a test can override them.
            set?.Invoke(made);
        });
        puppet.gameObject.AddComponent<CreatureMetadata>();
        puppet.Initialize(stack);
        stack.creature = puppet;
        // Records the first "idle", with which the expected lists therefore begin.
        puppet.SetIdle();
        return puppet;
    }

    [Fact]
    public void TheIdleAnimationFollowsAnAction()
    {
        var puppet = Make(made => made.spriteAnimationProperties = [new() { name = "hit", fps = 12 }]);
        puppet.SetDamaged();
        // After 0.4 of 0.5 seconds the hit is still playing; 0.2 seconds later it is over and the
        // creature returns to idle.
        RunSeconds(0.4f);
        Assert.Equal(["idle", "hit@12"], puppet.played);
        RunSeconds(0.2f);
        Assert.Equal(["idle", "hit@12", "idle"], puppet.played);
    }

    [Fact]
    public void ACustomAnimationReplacesTheOriginalOne()
    {
        var custom = new GameObject("Custom").AddComponent<Custom>();
        var puppet = Make(made => made.customAnimations = [new() { name = "hit", animation = custom }]);
        Assert.Same(custom, puppet.SetDamaged());
        Assert.Equal((puppet.stack, Tile(0, 0)), (custom.owner, custom.target));
        // The replaced animation must not start as well, so its name is missing from the record.
        Assert.Equal(["idle"], puppet.played);
    }

    [Fact]
    public void ABodyIsTranslucentUntilItIsResurrected()
    {
        var puppet = Make();
        puppet.stack.Die(null, null, null, null, ActionDamageFlags.None);
        // The body stays opaque while the fall plays and changes its opacity only when those 0.5
        // seconds are over.
        Assert.Equal(1, puppet.opacity);
        RunSeconds(0.6f);
        Assert.Equal(Creature.DeadOpacity, puppet.opacity);
        puppet.MakeInvisible(true);
        RunSeconds(0.6f);
        // Fading may end slightly below 0, which is accepted as invisible.
        Assert.InRange(puppet.opacity, -0.1f, 0);
        Assert.False(puppet.isVisible);
        Assert.True(puppet.stack.Resurrect(2));
        // Resurrection has to undo both the translucency of the dead and the separate
        // invisibility, and to start the idle animation again.
        Assert.Equal((1, true, "idle"), (puppet.opacity, puppet.isVisible, puppet.played[^1]));
    }

    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 0)]
    public void AStunnedCreaturePlaysNoRareAnimations(bool mustSkip, int expected)
    {
        var puppet = Make(made =>
        {
            made.rareAnimation = "yawn";
            made.rareInterval = 2;
            if (mustSkip)
                made.attributes.AddFlag(CreatureAttributes.SkipTurn);
        });
        // Three seconds have room for one interval of 2 seconds but not for two, so one rare
        // animation is expected.
        RunSeconds(3);
        Assert.Equal(expected, puppet.played.Count(name => name == "yawn"));
    }
}
