/*
 * Holds the sound settings and builds them from JSON. The static constructor registers Read for
 * .json resources, and a missing key falls back to the field initializers of a fresh instance, so
 * the defaults are stated once.
 */
namespace Hexbanner;

/// <summary>The default volume, and the files that define sound aliases.</summary>
public sealed class QvSoundConfiguration : EngineObject
{
    static QvSoundConfiguration() => Resources.AddReader(
        [".json"], static (_, bytes) => Read(JValue.FromJson(Utilities.UTF8Encoding.GetString(bytes))));

    public static readonly string[] DefaultConfigurationFiles = ["sounds"];

    /// <summary>
    /// Null or empty makes the manager read DefaultConfigurationFiles; named files replace that
    /// list rather than add to it.
    /// </summary>
    public string[]? configurationFiles;
    public string musicVolumeKey = "MusicVolume";
    public string soundVolumeKey = "SoundVolume";
    public float masterVolume = 1;
    public float musicVolume = 1;
    public float soundVolume = 1;

    private static QvSoundConfiguration Read(JValue? json)
    {
        var usual = new QvSoundConfiguration();
        return new QvSoundConfiguration
        {
            configurationFiles = json.Array("configurationFiles")?.Select(file => file.String() ?? "").ToArray(),
            musicVolumeKey = json.String("musicVolumeKey") ?? usual.musicVolumeKey,
            soundVolumeKey = json.String("soundVolumeKey") ?? usual.soundVolumeKey,
            masterVolume = json.Float("masterVolume", usual.masterVolume),
            musicVolume = json.Float("musicVolume", usual.musicVolume),
            soundVolume = json.Float("soundVolume", usual.soundVolume),
        };
    }
}
