using System.Collections;

namespace Hexbanner;

public sealed partial class TimeController
{
    private static readonly Stack<WaitForEnumerator> waitCache = new();
    private static readonly Stack<AnimateEnumerator> animateCache = new();

    /// <summary>A routine that lasts for a time of this clock. It is used again after its end: don't keep it.</summary>
    public IEnumerator WaitFor(float seconds)
    {
        var wait = waitCache.TryPop(out var used) ? used : new WaitForEnumerator();
        (wait.Controller, wait.WaitTime) = (this, seconds);
        wait.Reset();
        return wait;
    }

    /// <summary>A routine that hands values between two ends to a callback; the last one is the end itself.</summary>
    public IEnumerator Animate(float from, float to, float seconds, Action<float> animation)
    {
        var ramp = animateCache.TryPop(out var used) ? used : new AnimateEnumerator();
        (ramp.Controller, ramp.From, ramp.To, ramp.AnimationTime, ramp.Animation) = (this, from, to, seconds, animation);
        ramp.Reset();
        return ramp;
    }

    public sealed class WaitForEnumerator : IEnumerator
    {
        public float WaitTime;
        public TimeController Controller = null!;
        private bool first = true;
        private bool isOver;
        private float time;

        public object? Current => null;

        public bool MoveNext()
        {
            if (isOver)
                return false;
            if (first)
            {
                first = false;
                return true;
            }
            if (Controller.IsPaused)
                return true;
            time += Controller.dt;
            if (time < WaitTime)
                return true;
            isOver = true;
            waitCache.Push(this);
            return false;
        }

        public void Reset() => (first, isOver, time) = (true, false, 0);
    }

    public sealed class AnimateEnumerator : IEnumerator
    {
        public float From;
        public float To;
        public float AnimationTime;
        public Action<float>? Animation;
        public TimeController Controller = null!;
        private bool first = true;
        private bool isOver;
        private float time;
        private float factor;

        public object? Current => null;

        public bool MoveNext()
        {
            if (isOver)
                return false;
            if (first)
            {
                first = false;
                if (AnimationTime > 0)
                    factor = (To - From) / AnimationTime;
                return true;
            }
            if (Controller.IsPaused)
                return true;
            time += Controller.dt;
            if (time < AnimationTime)
            {
                Animation?.Invoke(From + time * factor);
                return true;
            }
            isOver = true;
            animateCache.Push(this);
            var last = Animation;
            Animation = null;
            last?.Invoke(To);
            return false;
        }

        public void Reset() => (first, isOver, time) = (true, false, 0);
    }
}
