namespace Hexbanner;

/// <summary>Fades the whole screen to black and, on <see cref="Hide"/>, back.</summary>
public class QvBlackScreen : Component
{
    public static QvBlackScreen Create(bool showInstant) => throw new NotImplementedException();

    /// <summary>Yield what it returns to wait until the screen can be seen again.</summary>
    public Routine Hide() => throw new NotImplementedException();
}
