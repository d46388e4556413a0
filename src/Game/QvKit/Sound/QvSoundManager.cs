namespace Hexbanner;

/// <summary>
/// Plays all sounds: effects by their aliases on a few audio sources, and one piece of music at a time. Request an effect before
/// it is needed, so that its clip is loaded by then; see <see cref="isLoading"/>.
/// </summary>
public sealed partial class QvSoundManager : GlobalSingletonWithBehaviour<QvSoundManager, QvSoundManagerHelper>
{
    private const int FirstSources = 5;

    public QvSoundConfiguration? customConfiguration;

    private readonly List<AudioSource> _audioSources = [];
    private float _musicVolumePersistent;
    private float _soundVolume;
    private bool _ownConfiguration;

    public QvSoundConfiguration configuration { get; private set; } = null!;

    public AudioListener listener { get; private set; } = null!;

    /// <summary>The player's setting, from 0 to 1; saved immediately.</summary>
    public float musicVolumePersistent
    {
        get => _musicVolumePersistent;
        set
        {
            if (SetVolume(ref _musicVolumePersistent, value, configuration.musicVolumeKey))
                ApplyMusicVolume();
        }
    }

    /// <summary>
    /// The player's setting, from 0 to 1; saved immediately. Sounds that are already playing keep their volume.
    /// </summary>
    public float soundVolume
    {
        get => _soundVolume;
        set => SetVolume(ref _soundVolume, value, configuration.soundVolumeKey);
    }

    public float effectiveMusicVolume => musicVolumePersistent * configuration.musicVolume * configuration.masterVolume;

    public float effectiveSoundVolume => soundVolume * configuration.soundVolume * configuration.masterVolume;

    protected override void DoAwake()
    {
        var sounds = _helper.gameObject;
        listener = sounds.GetComponent<AudioListener>() is var known && known != null
            ? known : sounds.AddComponent<AudioListener>();
        for (var i = 0; i < FirstSources; i++)
            _audioSources.Add(sounds.AddComponent<AudioSource>());
        configuration = FindConfiguration();
        _musicVolumePersistent = Math.Clamp(Preferences.GetFloat(configuration.musicVolumeKey, 1), 0, 1);
        _soundVolume = Math.Clamp(Preferences.GetFloat(configuration.soundVolumeKey, 1), 0, 1);
    }

    protected override void DoDestroy()
    {
        if (_ownConfiguration)
            EngineObject.DestroyImmediate(configuration);
    }

    internal void EachFrame()
    {
        LoadNextClip();
        StepMusic();
    }

    private QvSoundConfiguration FindConfiguration()
    {
        if (customConfiguration != null)
            return customConfiguration;
        if (Resources.Load<QvSoundConfiguration>("Configuration/QvSoundConfiguration") is { } packaged)
            return packaged;
        _ownConfiguration = true;
        return new QvSoundConfiguration();
    }

    private static bool SetVolume(ref float volume, float value, string key)
    {
        value = Math.Clamp(value, 0, 1);
        if (volume == value)
            return false;
        volume = value;
        Preferences.SetFloat(key, value);
        Preferences.Save();
        return true;
    }
}
