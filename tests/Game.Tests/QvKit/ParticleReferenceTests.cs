/*
 * Checks particle effects that are created from a template, shown through an opacity controller,
 * or played as a step of a sequence. Effect builds the particle system and Show a reference that
 * instantiates it; Flying counts the particles of that instance. One particle is emitted per frame
 * and lives for 12 frames, which gives the ranges in the assertions.
 */
namespace Hexbanner.Tests;

public class ParticleReferenceTests : GameTest
{
    /// <summary>
    /// A version without parameters, so that it can be handed to Templates.Of as a method.
    /// </summary>
    private static ParticleSystem Effect() => Effect(loop: true);

    private static ParticleSystem Effect(bool loop) => new GameObject("Sparks").AddComponent<ParticleSystem>(it =>
        (it.rate, it.duration, it.startLifetime, it.loop, it.playOnAwake) = (60, 0.5f, 0.2f, loop, loop));

    private static ParticleReference Show(Action<ParticleReference> set) =>
        new GameObject("Place").AddComponent<ParticleReference>(it =>
        {
            // Set before the caller's action, which can then replace the template.
            it.reference = Templates.Of(Effect);
            set(it);
        });

    private static int Flying(ParticleReference reference) => reference.particles[0].particleCount;

    [Fact]
    public void AParticleTemplateIsInstantiatedAtItsReference()
    {
        var reference = Show(it => it.offset = new Vector3(0, 10, 0));
        reference.transform.position = new Vector3(5, 5, 0);
        Run(3);
        // The template itself would play on awake, but its instance waits for the reference.
        Assert.Equal(0, Flying(reference));
        reference.Play();
        Run(3);
        Assert.InRange(Flying(reference), 1, 4);
        Assert.Equal(new Vector3(5, 15, 0), reference.particles[0].transform.position);
        Assert.Equal(reference.transform, reference.particles[0].transform.parent);
        reference.Stop();
        // Stop only ends the emission: particles in flight last up to 0.2 seconds more, and until
        // then the effect is alive.
        Assert.True(reference.IsAlive());
        RunSeconds(0.3f);
        Assert.False(reference.IsAlive());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ParticlesRunOnlyWhileFullyVisible(bool byItself)
    {
        var node = new GameObject("Node").AddComponent<QvOpacityController>(it => it.startOpacity = 0.5f);
        Run(1);
        var reference = Show(it =>
        {
            it.opacityController = node;
            it.playOnAwake = byItself;
            it.reference = Templates.Of(() => Effect(loop: false));
        });
        Run(1);
        // Play is called at half opacity. The request is remembered and carried out when the
        // opacity reaches 1, just as with playOnAwake.
        if (!byItself)
            reference.Play();
        Run(5);
        Assert.Equal(0, Flying(reference));
        node.opacity = 1;
        Run(5);
        Assert.NotEqual(0, Flying(reference));
        node.opacity = 0.9f;
        var left = Flying(reference);
        Run(3);
        // Below full opacity nothing new is emitted, so the count can only fall, yet three frames
        // are too few for all to expire. At zero they are removed at once.
        Assert.InRange(Flying(reference), 1, left);
        node.opacity = 0;
        Assert.Equal(0, Flying(reference));
    }

    [Fact]
    public void ADisabledParticleEffectDoesNotBlockItsSequence()
    {
        var effect = Effect();
        effect.gameObject.SetActive(false);
        var animation = new GameObject().AddComponent<ParticleAnimation>(it => it.particles = [effect]);
        animation.Play();
        // An inactive effect could never report its end, so it counts as finished from the start.
        Assert.True(animation.isFinished);
    }

    [Fact]
    public void ATimerReleasesTheSequenceWhileParticlesFinish()
    {
        var effect = Effect(loop: false);
        var animation = new GameObject().AddComponent<ParticleAnimationFinishTimer>(it =>
        {
            it.particles = [effect];
            it.timerFinishEvent = 0.2f;
            it.destroyOnStop = true;
        });
        Run(3);
        var sequence = AnimationSequence.Acquire();
        sequence.Play(animation, null, null);
        var frames = 0;
        for (; !sequence.CheckFinished(); frames++)
            Run(1);
        sequence.Release();
        // The timer of 0.2 seconds is 12 frames, with up to two more for starting and checking.
        Assert.InRange(frames, 12, 14);
        // The effect needs up to 0.5 + 0.2 seconds, so it outlasts the released sequence;
        // destroyOnStop removes the object afterwards.
        Assert.True(animation != null && effect.isPlaying);
        RunSeconds(0.7f);
        Assert.True(animation == null);
    }
}
