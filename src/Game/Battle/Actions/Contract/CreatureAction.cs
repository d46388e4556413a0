namespace Hexbanner;

/// <summary>An ability of a creature: its charges and cooldown, and whether it ends the turn.</summary>
public abstract partial class CreatureAction : AnimatedActionBase
{
    public bool consumeTurn = true;

    /// <summary>Uses in a battle; 0 without a limit.</summary>
    public int charges;

    /// <summary>Turns of the owner before the first use.</summary>
    public int initialCooldown;

    /// <summary>Turns of the owner between two uses.</summary>
    public int cooldown;

    /// <summary>Turns left of the running cooldown.</summary>
    public int cooldownTurnsLeft { get; protected set; }

    public int chargesUsed { get; protected set; }

    /// <summary>The share of the cooldown that one turn takes off.</summary>
    public float cooldownDelta { get; protected set; }

    /// <summary>The cooldown has moved since the button last looked.</summary>
    public bool shouldNotify { get; set; }

    public override void Initialize() => throw new NotImplementedException();
    public override bool IsAvailable() => throw new NotImplementedException();
    public override bool HasAvailabilityDescription() => throw new NotImplementedException();
    public override string? GetAvailabilityDescription() => throw new NotImplementedException();
    public override int GetChargesLeft() => throw new NotImplementedException();
    public override float GetCooldown() => throw new NotImplementedException();
    public override bool Consume() => throw new NotImplementedException();
    public override Fix64 GetAverageDamage(CreatureStack enemy) => Fix64.Zero;

    /// <summary>A turn of the owner begins.</summary>
    public virtual void NewTurn() => throw new NotImplementedException();

    public virtual bool CheckConsumeTurn() => consumeTurn;

    /// <summary>Whether the action can be used when the owner's next turn begins.</summary>
    public bool WillBeAvailableOnCreatureTurn() => throw new NotImplementedException();

    /// <summary>The text of the ability, with its numbers.</summary>
    public string GetDescription(CreatureMetadata? creature, CreatureStack? stack) =>
        throw new NotImplementedException();
}
