namespace Hexbanner;

/// <summary>Takes off everything that was cast on the target.</summary>
public sealed class ActionBuffAndDispel : ActionBuff
{
    public GameObject? dispelEffectPrototype;
}
