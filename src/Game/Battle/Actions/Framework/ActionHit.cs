namespace Hexbanner;

/// <summary>One stack that an action hits, with the damage before the effects of both stacks.</summary>
/// <param name="times">How often the stack takes this damage.</param>
public readonly record struct ActionHit(CreatureStack stack, DamageInput damage, int times = 1)
{
    /// <summary>The action chooses its victims at random, and this stack is one of the candidates.</summary>
    public bool isRandom { get; init; }

    /// <summary>No effect of either stack changes the damage.</summary>
    public bool isPure { get; init; }

    /// <summary>The action that deals the hit, when it isn't the one that was asked.</summary>
    public ActionBase? action { get; init; }

    /// <summary>The same damage, dealt by several hits.</summary>
    public ActionHit Split(int times) =>
        this with { damage = damage with { damageFactor = damage.damageFactor / times }, times = times };
}
