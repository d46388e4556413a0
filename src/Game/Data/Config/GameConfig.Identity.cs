/*
 * Supplies what identifies this installation and build: the app id, a version text, the
 * installation's id and time, and a developer's push tags. The installation's id and time are
 * created and stored when first needed, then kept in static fields until Forget clears them, after
 * which they are read from Preferences again. The push tags aren't cached, so each access follows
 * the current developer mode.
 */
using System.Globalization;

namespace Hexbanner;

public static partial class GameConfig
{
    private const string StoredId = "ZQ.InstallationId";
    private const string StoredTime = "ZQ.InstallationTime";
    public const string DeveloperMode = "Developer.Enabled";
    private const string DeveloperTags = "Developer.PushTags";

    private static string? s_installationId;
    private static DateTime? s_installationTimeUtc;
    private static string? s_appId;

    public static string appId => s_appId ??= GetAppId();

    public static string GetAppId() => PlatformUtilities.GetAppId();

    public static string GetVersionString()
    {
        // An app id that ends in "dev", in upper or lower case, marks the build as unreleased even
        // if it isn't a development build.
        var isUnreleased = PlatformUtilities.isDevelopmentBuild || appId.EndsWith("dev", StringComparison.OrdinalIgnoreCase);
        return $"{PlatformUtilities.GetVersion()} {server.displayName ?? serverId}{(isUnreleased ? " unreleased" : "")}";
    }

    /// <summary>Generated at the first start and never changed.</summary>
    public static string installationId
    {
        get
        {
            if (s_installationId is { } known)
                return known;
            var id = Preferences.GetString(StoredId);
            // The new id is saved before it is returned, so that later starts find the same one.
            // "N" writes 32 hexadecimal digits without hyphens.
            if (id == "")
                Store(StoredId, id = Guid.NewGuid().ToString("N"));
            return s_installationId = id;
        }
    }

    public static DateTime installationTimeUtc
    {
        get
        {
            if (s_installationTimeUtc is { } known)
                return known;
            // Text without an offset is read as UTC and text with one is converted, so the result
            // doesn't depend on the device's time zone.
            const DateTimeStyles utc = DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal;
            // Missing and unreadable text are handled alike: the current time replaces it in the
            // store.
            if (!DateTime.TryParse(Preferences.GetString(StoredTime), CultureInfo.InvariantCulture, utc, out var time))
            {
                time = Clock.utcNow;
                Store(StoredTime, time.ToString("O", CultureInfo.InvariantCulture));
            }
            s_installationTimeUtc = time;
            return time;
        }
    }

    private static void Store(string key, string value)
    {
        Preferences.SetString(key, value);
        Preferences.Save();
    }

    /// <summary>Push notification tags of a developer's device; only in developer mode.</summary>
    public static string? customPushNotificationTags
    {
        get
        {
            var tags = Preferences.GetInt(DeveloperMode) == 0 ? "" : Preferences.GetString(DeveloperTags);
            return string.IsNullOrWhiteSpace(tags) ? null : tags;
        }
        set
        {
            var tags = string.IsNullOrWhiteSpace(value) ? null : value;
            // Blank input has become null above, just as the getter reports it, so clearing tags
            // that are already absent neither saves nor updates anything.
            if (Preferences.GetInt(DeveloperMode) == 0 || tags == customPushNotificationTags)
                return;
            if (tags is null)
                Preferences.Delete(DeveloperTags);
            else
                Preferences.SetString(DeveloperTags, tags);
            Preferences.Save();
            // Comes last, when the new tags are already stored.
            PlatformExtrasManager.UpdateTags();
        }
    }
}
