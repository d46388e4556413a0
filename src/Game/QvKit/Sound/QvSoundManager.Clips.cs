/*
 * Maps aliases to shared clips, and loads and frees their audio by two levels of reference counts.
 * A request finds or creates the QvSound of an alias; Connect ties it to the clip of its path and
 * queues a new clip, which LoadNextClip or an earlier PlaySound then loads. Releasing the last
 * handle gives back one clip reference, and the last of those unloads the audio, later if it is
 * still heard. Until ReadConfigurationFiles has run, requests are parked in _preloading under
 * their names.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>The clips in memory: those that were requested.</summary>
public sealed partial class QvSoundManager
{
    private readonly Dictionary<string, Alias> _aliases = [];
    private readonly Dictionary<string, QvSoundClip> _clips = [];
    private readonly List<QvSoundClip> _loading = [];
    private readonly List<AudioClip> _unloadClips = [];
    private Dictionary<string, QvSound>? _preloading;
    private bool _isInitialized;
    private bool _isUnloading;

    public bool isLoading => !_isInitialized || _loading.Count > 0;

    public int loadedClips => _clips.Count;

    /// <summary>
    /// Adds a reference to a sound and loads its clip. Release it with <see cref="ReleaseSound"/>. Null for an unknown alias,
    /// but not before the first frame.
    /// </summary>
    public QvSound? RequestSound(string? alias)
    {
        var sound = FindSound(alias);
        if (sound is not null)
            sound.refCount++;
        return sound;
    }

    /// <summary>Loads the clip in advance, without a reference.</summary>
    public void PreloadSound(string? alias) => FindSound(alias);

    public void ReleaseSound(QvSound? sound)
    {
        // A sound holds one clip reference however many handles it has: two aliases of one path,
        // requested three times each, make clip.refCount 2. A sound without a clip has nothing to
        // give back.
        if (sound is null || --sound.refCount > 0 || sound.clip is not { } clip)
            return;
        if (--clip.refCount <= 0)
            Unload(clip);
        sound.clip = null;
        if (_aliases.TryGetValue(sound.id, out var alias) && alias.sound == sound)
            alias.sound = null;
    }

    /// <summary>Called in the first frame. Sounds that were requested earlier get their clips now.</summary>
    internal void ReadConfigurationFiles()
    {
        var files = configuration.configurationFiles is { Length: > 0 } named
            ? named : QvSoundConfiguration.DefaultConfigurationFiles;
        // The files fill one dictionary, so a name in a later file replaces the same name from an
        // earlier one.
        foreach (var file in files)
            ReadAliases(Resources.Load<string>("Sounds/" + file) ?? "", _aliases);
        foreach (var (name, sound) in _preloading ?? [])
            if (_aliases.TryGetValue(name, out var alias))
                Connect(sound, alias);
        _preloading = null;
        _isInitialized = true;
    }

    private QvSound? FindSound(string? name)
    {
        if (string.IsNullOrEmpty(name))
            return null;
        if (!_isInitialized)
        {
            _preloading ??= [];
            return _preloading.TryGetValue(name, out var early) ? early : _preloading[name] = new QvSound { id = name };
        }
        if (!_aliases.TryGetValue(name, out var alias))
            return null;
        if (alias.sound is null)
            Connect(new QvSound { id = name }, alias);
        return alias.sound;
    }

    private void Connect(QvSound sound, Alias alias)
    {
        if (!_clips.TryGetValue(alias.path, out var clip))
        {
            _clips[alias.path] = clip = new QvSoundClip { path = alias.path };
            _loading.Add(clip);
        }
        clip.refCount++;
        sound.clip = clip;
        alias.sound = sound;
    }

    /// <summary>Loads one clip per frame, so that opening a screen with many sounds doesn't cause a stutter.</summary>
    private void LoadNextClip()
    {
        if (_loading.Count > 0)
            Load(_loading[0]);
    }

    private void Load(QvSoundClip clip)
    {
        // Leaves the queue before loading, so that a clip loaded out of turn isn't loaded again
        // and a missing one can't keep isLoading true.
        _loading.Remove(clip);
        clip.audio = Resources.Load<AudioClip>("Sounds/" + clip.path);
        if (clip.audio == null)
            return;
        clip.audio.name = clip.path;
        // The same audio may still be waiting to be unloaded after an earlier release; off the
        // list, it is spared by the coroutine.
        _unloadClips.Remove(clip.audio);
    }

    private void Unload(QvSoundClip clip)
    {
        _loading.Remove(clip);
        _clips.Remove(clip.path);
        var audio = clip.audio;
        clip.audio = null;
        if (audio == null)
            return;
        if (!IsPlayingClip(audio))
        {
            Resources.UnloadAsset(audio);
            return;
        }
        _unloadClips.Add(audio);
        // One coroutine serves the whole list, including audio that is added while it runs.
        if (!_isUnloading)
            _helper.StartCoroutine(UnloadSilentClips());
    }

    private IEnumerator UnloadSilentClips()
    {
        _isUnloading = true;
        while (_unloadClips.Count > 0)
        {
            // Backwards, so that RemoveAt doesn't shift entries that are still to be visited.
            for (var i = _unloadClips.Count - 1; i >= 0; i--)
            {
                if (IsPlayingClip(_unloadClips[i]))
                    continue;
                Resources.UnloadAsset(_unloadClips[i]);
                _unloadClips.RemoveAt(i);
            }
            yield return null;
        }
        _isUnloading = false;
    }
}
