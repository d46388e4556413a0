/*
 * Checks the emission, lifetime and coordinate space of particles. Each test configures a system
 * in the callback of AddComponent, so that the settings are there before it starts, then steps
 * frames and counts what is alive.
 */
namespace Hexbanner.Engine.Tests.Particles;

public class ParticleSystemTests : EngineTest
{
    private static ParticleSystem System(Action<ParticleSystem> set) =>
        new GameObject("system").AddComponent(set);

    [Fact]
    public void BurstsAndRateEmitParticlesWithALimitedLifetime()
    {
        var system = System(s =>
        {
            s.duration = 1;
            s.rate = 30;
            s.startLifetime = 0.5f;
            s.bursts.Add(new Burst(0, 5));
        });
        Run(1);
        Assert.Equal(5, system.particleCount);
        Run(28);
        // After 29 frames the rate has given 30 * 29 / 60 = 14.5, so 14 whole particles, besides
        // the 5 of the burst.
        Assert.Equal(5 + 14, system.particleCount);
        Run(20);
        // After 49 frames the burst has expired, and the particles of the last half second remain:
        // 30 * 0.5 = 15.
        Assert.Equal(15, system.particleCount, 1f);
        Run(15);
        // Emission ended at frame 60, but its last particles live until about frame 90. This is
        // frame 64; the next check is at 104.
        Assert.True(system.IsAlive());
        Run(40);
        Assert.False(system.IsAlive());
    }

    [Fact]
    public void StoppingEndsOnlyTheEmissionAndPlayingRestartsIt()
    {
        var system = System(s =>
        {
            s.playOnAwake = false;
            s.loop = true;
            s.bursts = [new Burst(0, 3)];
        });
        Run(5);
        Assert.False(system.isPlaying);
        system.Play();
        Run(2);
        system.Stop();
        Run(10);
        Assert.Equal(3, system.particleCount);
        system.Play();
        Run(1);
        // Playing again starts from time 0, so the burst comes a second time and joins the 3
        // living particles.
        Assert.Equal(6, system.particleCount);
        system.Clear();
        // Without particles the system still counts as alive, because it is playing.
        Assert.True(system.IsAlive());
        system.Simulate(0.00001f, restart: true);
        system.Play();
        Run(1);
        // Restarting through Simulate and then playing must give the burst once, not 3 + 3.
        Assert.Equal(3, system.particleCount);
    }

    [Fact]
    public void ParticlesInWorldSpaceDoNotFollowTheirObject()
    {
        var system = System(s =>
        {
            s.startSpeed = 0;
            s.startSize = 0;
            s.bursts = [new Burst(0, 1)];
        });
        Run(1);
        system.transform.localPosition = new(50, 0, 0);
        Assert.Equal(0, system.bounds.center.X);
        // The stored position stays 0 but is now read relative to the object, which is at 50.
        system.useWorldSpace = false;
        Assert.Equal(50, system.bounds.center.X);
    }
}
