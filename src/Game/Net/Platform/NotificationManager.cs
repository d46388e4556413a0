namespace Hexbanner;

[Flags]
public enum NotificationType { None, Badge = 1, Sound = 2, Alert = 4 }

/// <summary>
/// Reminders for the time when the game isn't open. No desktop shows them for us: they are only kept, until they
/// are taken back.
/// </summary>
public static class NotificationManager
{
    private static readonly HashSet<int> _notificationTypes = [];

    public readonly record struct Reminder(DateTime date, int type, string message);

    public static readonly List<Reminder> scheduled = [];

    /// <summary>Only known types can be scheduled.</summary>
    public static void RegisterNotifications(int[]? types) => _notificationTypes.UnionWith(types ?? []);

    /// <summary>Asks for permission, where one is needed.</summary>
    public static void Register(NotificationType types, bool remote) { }

    public static void ScheduleLocalNotification(DateTime dateTime, int type, string message)
    {
        if (_notificationTypes.Contains(type))
            scheduled.Add(new(dateTime, type, message));
        else
            Log.Warning($"Notification with type {type} is not registered");
    }

    public static void CancelAllLocalNotifications() => scheduled.Clear();
}
