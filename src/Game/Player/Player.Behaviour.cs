namespace Hexbanner;

public sealed partial class Player
{
    /// <summary>Set after a time away, which has passed already: the next frame doesn't count.</summary>
    public bool _skipFrame;

    public Behaviour hostBehaviour => _helper;

    protected override Behaviour AddHelper(GameObject helperObject) => helperObject.AddComponent<PlayerBehaviour>();

    /// <summary>Lets the player's time pass, and runs what has to outlive the screens.</summary>
    public abstract class Behaviour : GlobalSingletonHelper2<Player, Behaviour>
    {
        private static readonly TimeSpan longestFrame = TimeSpan.FromMinutes(1);

        public DateTime? pausedTimestamp;

        /// <summary>The same moment by a clock that nobody can turn.</summary>
        public double? pausedElapsed;

        private DateTime lastFrame;

        protected override void WhenStarted() => Scenes.loaded += ForgetDeadListeners;

        protected override void WhenDestroyed()
        {
            Scenes.loaded -= ForgetDeadListeners;
            base.WhenDestroyed();
        }

        private void ForgetDeadListeners(string scene)
        {
            _singleton!.onGoldChanged.RemoveDeadListeners();
            _singleton.onDiamondsChanged.RemoveDeadListeners();
            _singleton.onXPChanged.RemoveDeadListeners();
        }

        protected override void EachFrame()
        {
            if (_singleton is not { isLoaded: true } player)
                return;
            var now = Clock.utcNow;
            // The computer slept meanwhile, and nobody minimised the game before.
            var hasSlept = now - lastFrame > longestFrame;
            lastFrame = now;
            if (player._skipFrame)
                player._skipFrame = false;
            else
                player.Step(Time.unscaledDelta, refreshTime: hasSlept);
        }

        protected override void WhenQuitting()
        {
            // Not everything that changes the player asks for a save.
            if (_singleton is { isLoaded: true, isOnline: true, hasContent: true } player)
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
            var player = _singleton!;
            player.refreshStatus = true;
            NotificationManager.CancelAllLocalNotifications();
            var away = GetTimeAway();
            pausedTimestamp = null;
            pausedElapsed = null;
            player._skipFrame = true;
            if (away > 0)
                player.Step((float)away, true);
        }

        /// <summary>The shorter of what the two clocks say: turning one forwards gains nothing.</summary>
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
