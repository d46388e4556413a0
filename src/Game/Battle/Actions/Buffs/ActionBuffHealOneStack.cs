namespace Hexbanner;

/// <summary>Also heals the top creature.</summary>
public sealed class ActionBuffHealOneStack : ActionBuff
{
    public GameObject? healEffectPrototype;
}
