namespace Hexbanner;

/// <summary>Works only on some creatures.</summary>
public sealed class ActionBuffHuntsman : ActionBuff
{
    /// <summary>Class names.</summary>
    public string[]? availableCreatures;

    public ActionEffect[]? effects;
}
