namespace Hexbanner;

/// <summary>Unblocks the waiting sequence after a time or at once, while its particles finish.</summary>
public sealed class ParticleAnimationFinishTimer : ParticleAnimation
{
    /// <summary>In seconds. Negative: at once; 0: when the last particle has disappeared.</summary>
    public float timerFinishEvent = -1;

    private float timeLeft = -1;
    private bool isStop = true;

    public override bool isFinished => timeLeft < 0 || base.isFinished;

    public override void Play()
    {
        base.Play();
        timeLeft = timerFinishEvent;
        isStop = false;
    }

    public override void ReleaseAnimationSequence(AnimationSequence sequence)
    {
        if (isStop)
            Stop();
    }

    protected override void EachFrame()
    {
        if (timeLeft > 0)
            timeLeft -= Time.delta;
        if (isStop || isAlive)
            return;
        isStop = true;
        Stop();
    }
}
