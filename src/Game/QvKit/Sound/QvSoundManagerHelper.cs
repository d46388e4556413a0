namespace Hexbanner;

/// <summary>Carries the listener and the sources, and gives the sound manager its frames.</summary>
public sealed class QvSoundManagerHelper : GlobalSingletonHelper<QvSoundManager, QvSoundManagerHelper>
{
    protected override void WhenStarted() => _singleton?.ReadConfigurationFiles();

    protected override void EachFrame() => _singleton?.EachFrame();
}
