namespace Hexbanner;

public sealed partial class Player
{
    /// <summary>Set after the game was suspended. That time was applied already, so the next frame is skipped.</summary>
    public bool _skipFrame;

    public Behaviour hostBehaviour => _helper;

    protected override Behaviour AddHelper(GameObject helperObject) => helperObject.AddComponent<PlayerBehaviour>();

    /// <summary>Advances the player's timers, and runs coroutines that have to survive changes of the scene.</summary>
    public abstract class Behaviour : GlobalSingletonHelper2<Player, Behaviour>
    {
        /// <summary>
        /// In seconds. Timers advance by multiples of it, which floats add exactly. Adding the time of single frames would make a
        /// timer of several hours up to 6 % too slow or too fast.
        /// </summary>
        private const double TimerStep = 0.25;

        private static readonly TimeSpan longestFrame = TimeSpan.FromMinutes(1);

        public DateTime? pausedTimestamp;

        /// <summary>The same moment as a monotonic timestamp, which doesn't depend on the system's clock.</summary>
        public double? pausedElapsed;

        private DateTime lastFrame;

        /// <summary>Seconds by which the timers haven't advanced yet.</summary>
        private double timeForTimers;

        protected override void WhenStarted() => Scenes.loaded += ForgetDeadListeners;

        protected override void WhenDestroyed()
        {
            Scenes.loaded -= ForgetDeadListeners;
            base.WhenDestroyed();
        }

        private void ForgetDeadListeners(string scene)
        {
            owner.onGoldChanged.RemoveDeadListeners();
            owner.onDiamondsChanged.RemoveDeadListeners();
            owner.onXPChanged.RemoveDeadListeners();
        }

        protected override void EachFrame()
        {
            if (_singleton is not { isLoaded: true } player)
                return;
            var now = Clock.utcNow;
            // The device was suspended without the window being minimised before.
            var hasSlept = now - lastFrame > longestFrame;
            if (lastFrame - now is var error && error > StoredTimes.Tolerance)
                player.MoveTimesBack(error);
            lastFrame = now;
            if (player._skipFrame)
                player._skipFrame = false;
            else
                player.Step(TakeWholeSteps(Time.unscaledDelta + Time.skipped), refreshTime: hasSlept);
        }

        private float TakeWholeSteps(double frameSeconds)
        {
            timeForTimers += frameSeconds;
            var whole = Math.Floor(timeForTimers / TimerStep) * TimerStep;
            timeForTimers -= whole;
            return (float)whole;
        }

        protected override void WhenQuitting()
        {
            if (_singleton is not { isLoaded: true, isOnline: true, hasContent: true } player)
                return;
            // With an account, the game may go on at another computer, which then needs the small changes too.
            player.isImportant |= player.cache.isRegistered && Remote.isOnline;
            // Not every change of the player requests a save.
            SaveManager.Save(player, false);
        }

        protected override void WhenPaused(bool isPaused)
        {
            if (isPaused)
                Leave();
            else
                Return();
        }

        private void Leave()
        {
            pausedTimestamp = Clock.utcNow;
            pausedElapsed = PlatformExtrasManager.GetTimeElapsed();
            if (_singleton is { isLoaded: true, hasContent: true } player)
                player.ScheduleReminders(pausedTimestamp.Value);
        }

        private void Return()
        {
            RemoteRequest.CachedHost = 0;
            var player = owner;
            player.refreshStatus = true;
            NotificationManager.CancelAllLocalNotifications();
            var away = GetTimeAway();
            pausedTimestamp = null;
            pausedElapsed = null;
            player._skipFrame = true;
            if (away > 0)
                player.Step((float)away, true);
        }

        /// <summary>The smaller difference of both clocks, so that changing the system's clock gains nothing.</summary>
        private double GetTimeAway()
        {
            var byDate = (Clock.utcNow - pausedTimestamp)?.TotalSeconds ?? double.MaxValue;
            var byClock = PlatformExtrasManager.GetTimeElapsed() - pausedElapsed ?? double.MaxValue;
            var away = Math.Min(byDate, byClock);
            return away == double.MaxValue ? 0 : away;
        }
    }
}

public sealed class PlayerBehaviour : Player.Behaviour
{
    protected override bool WhenRoutineFailed(Exception error) => RemoteError.WarnIfUnreadable(error);
}
