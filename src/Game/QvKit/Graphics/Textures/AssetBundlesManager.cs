using System.Collections;
using System.IO.Compression;

namespace Hexbanner;

/// <summary>
/// Provides an additional file with larger textures, which may be installed beside the game. It is never downloaded: requests for
/// it are only recorded.
/// </summary>
public sealed class AssetBundlesManager : GlobalSingletonBehaviour<AssetBundlesManager>
{
    public const string RESOURCE_NAME = "iosretinabundle";
    public const string ODR_TAG = "iosretinabundle";

    private const string ProgressFormat = "hq:{0}%";

    /// <summary>In percent; negative when loading has failed.</summary>
    internal float _loadingProgress;
    private ZipArchive? _assetBundle;

    public bool shouldNotify { get; set; }
    public bool skipPopup { get; set; }
    public bool ODRAvailable { get; set; }
    public bool ODRCached { get; set; }

    public bool isReady => _assetBundle is not null;

    public void LoadAssetBundleRemote() => shouldNotify = true;

    /// <summary>Opens the file that was installed with the game, if there is one.</summary>
    public IEnumerator CheckResources()
    {
        var file = Path.Combine(
            AppContext.BaseDirectory, "ODR", RESOURCE_NAME + App.version.Replace('.', '_'));
        if (!File.Exists(file))
            yield break;
        var _req = ZipFile.OpenReadAsync(file);
        while (!_req.IsCompleted)
            yield return null;
        if (_req.IsCompletedSuccessfully)
            _assetBundle = _req.Result;
        else
            Log.Error($"\"{file}\" can't be read: {_req.Exception?.InnerException?.Message}");
    }

    /// <summary>A texture from the file, or null.</summary>
    public T? ResourcesLoad<T>(string path, string extension) where T : class
    {
        var name = "Assets/" + path + extension;
        if (_assetBundle?.GetEntry(name) is { } entry)
        {
            using var content = new MemoryStream();
            using (var packed = entry.Open())
                packed.CopyTo(content);
            if (Texture.FromFile(content.ToArray(), path) is T texture)
                return texture;
        }
        Log.Error("failed resources load " + name);
        return null;
    }

    /// <summary>Shows the progress in a label until loading has ended.</summary>
    public IEnumerator LoadingStatus(QvTextMesh label)
    {
        while (_loadingProgress is >= 0 and < 100)
        {
            yield return null;
            if (_loadingProgress >= 0)
                label.text = string.Format(ProgressFormat, (int)MathF.Round(_loadingProgress));
        }
        label.text = _loadingProgress < 0 ? "-" : string.Format(ProgressFormat, _loadingProgress) + "+";
    }

    protected override void DoDestroy() => _assetBundle?.Dispose();
}
