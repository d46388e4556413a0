/*
 * Supplies coroutines that run on the time of this clock, so they stop and change speed with it.
 * WaitFor and Animate take an enumerator from a static stack shared by all clocks, or make one,
 * then set its fields and reset it. Each MoveNext adds dt until the length is reached; End then
 * puts the enumerator back on its stack. One that is abandoned midway isn't returned to the stack.
 */
using System.Collections;

namespace Hexbanner;

public sealed partial class TimeController
{
    private static readonly Stack<WaitForEnumerator> waitCache = new();
    private static readonly Stack<AnimateEnumerator> animateCache = new();

    /// <summary>A coroutine that waits for some seconds of this clock. It is pooled, so don't keep a reference to it.</summary>
    public IEnumerator WaitFor(float seconds)
    {
        var wait = waitCache.TryPop(out var used) ? used : new WaitForEnumerator();
        wait.Controller = this;
        wait.WaitTime = seconds;
        wait.Reset();
        return wait;
    }

    /// <summary>A coroutine that passes interpolated values to a callback. The last one is exactly <c>to</c>.</summary>
    public IEnumerator Animate(float from, float to, float seconds, Action<float> animation)
    {
        var ramp = animateCache.TryPop(out var used) ? used : new AnimateEnumerator();
        ramp.Controller = this;
        ramp.From = from;
        ramp.To = to;
        ramp.AnimationTime = seconds;
        ramp.Animation = animation;
        ramp.Reset();
        return ramp;
    }

    /// <summary>Waits for some seconds of a clock. No time passes in its first step.</summary>
    public abstract class TimedEnumerator : IEnumerator
    {
        public TimeController Controller = null!;
        private bool first = true;
        private bool isOver;
        private float time;

        public object? Current => null;

        protected abstract float length { get; }

        public bool MoveNext()
        {
            if (isOver)
                return false;
            // With a length of 0.05 and a dt of 0.02, the calls see no time, 0.02, 0.04 and 0.06,
            // so the fourth one ends it. A length of 0 ends at the second call, unless the clock
            // is paused.
            if (first)
            {
                first = false;
                return true;
            }
            if (Controller.IsPaused)
                return true;
            time += Controller.dt;
            if (time < length)
            {
                Pass(time);
                return true;
            }
            // Set before End, because the callback run there may take this same object from the
            // stack and reset it; setting it afterwards would end the new animation at once.
            isOver = true;
            End();
            return false;
        }

        public void Reset()
        {
            first = true;
            isOver = false;
            time = 0;
        }

        protected virtual void Pass(float time) { }

        protected abstract void End();
    }

    public sealed class WaitForEnumerator : TimedEnumerator
    {
        public float WaitTime;

        protected override float length => WaitTime;

        protected override void End() => waitCache.Push(this);
    }

    public sealed class AnimateEnumerator : TimedEnumerator
    {
        public float From;
        public float To;
        public float AnimationTime;
        public Action<float>? Animation;

        protected override float length => AnimationTime;

        /// <summary>
        /// From 10 to 20 in 2 seconds, a time of 0.5 gives 10 + 0.5 * 5 = 12.5. Pass runs only
        /// while time is below AnimationTime, so a zero duration goes straight to End without this
        /// division, as long as dt isn't negative.
        /// </summary>
        protected override void Pass(float time) => Animation?.Invoke(From + time * ((To - From) / AnimationTime));

        protected override void End()
        {
            animateCache.Push(this);
            // The field is copied and cleared before the call, since the callback may start an
            // animation that reuses this object and stores its own callback here. Clearing it also
            // keeps the stack from holding on to the callback.
            var last = Animation;
            Animation = null;
            last?.Invoke(To);
        }
    }
}
