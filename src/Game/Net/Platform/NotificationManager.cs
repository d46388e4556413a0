namespace Hexbanner;

[Flags]
public enum NotificationType { None, Badge = 1, Sound = 2, Alert = 4 }

/// <summary>
/// Local notifications for a player who is away. Phones show them by themselves; on a desktop the game does while its window is
/// minimised.
/// </summary>
public static class NotificationManager
{
    private const string Plugin = "NotificationManager";

    private static readonly HashSet<int> _notificationTypes = [];

    public readonly record struct Reminder(DateTime date, int type, string message);

    /// <summary>Notifications that no plugin has taken over, so the game shows them itself.</summary>
    public static readonly List<Reminder> scheduled = [];

    static NotificationManager() => World.onReset += () =>
    {
        _notificationTypes.Clear();
        scheduled.Clear();
    };

    /// <summary>Sets the notification types that can be scheduled.</summary>
    public static void RegisterNotifications(int[]? types)
    {
        _notificationTypes.UnionWith(types ?? []);
        App.whileMinimized = ShowDue;
    }

    /// <summary>Requests the notification permission on platforms that have one. Desktops don't.</summary>
    public static void Register(NotificationType types, bool remote) { }

    public static void ScheduleLocalNotification(DateTime dateTime, int type, string message)
    {
        if (!_notificationTypes.Contains(type))
            Log.Warning($"Notification with type {type} is not registered");
        else if (!NativePluginManager.TryCall(Plugin, "scheduleLocalNotification", out _, SecondsUntil(dateTime), type, message))
            scheduled.Add(new(dateTime, type, message));
    }

    public static void CancelAllLocalNotifications()
    {
        scheduled.Clear();
        NativePluginManager.TryCall(
            Plugin, "cancelLocalNotifications", out _, _notificationTypes.Select(type => (JValue)type).ToJArray());
    }

    internal static void ShowDue()
    {
        foreach (var reminder in scheduled.FindAll(reminder => SecondsUntil(reminder.date) <= 0))
        {
            scheduled.Remove(reminder);
            PlatformUtilities.ShowNotice(reminder.message);
        }
    }

    private static int SecondsUntil(DateTime date) => (int)(date.ToUniversalTime() - Clock.utcNow).TotalSeconds;
}
