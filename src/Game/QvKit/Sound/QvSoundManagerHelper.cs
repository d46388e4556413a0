namespace Hexbanner;

/// <summary>Holds the listener and the audio sources, and updates the sound manager every frame.</summary>
public sealed class QvSoundManagerHelper : GlobalSingletonHelper<QvSoundManager, QvSoundManagerHelper>
{
    protected override void WhenStarted() => _singleton?.ReadConfigurationFiles();

    protected override void EachFrame() => _singleton?.EachFrame();
}
