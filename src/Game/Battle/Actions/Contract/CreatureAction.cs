namespace Hexbanner;

/// <summary>
/// An ability of a creature. Its charges last for a battle, its cooldown counts the owner's turns. Only
/// special actions can be silenced, never a creature's default action.
/// </summary>
public abstract partial class CreatureAction : AnimatedActionBase
{
    public bool consumeTurn = true;

    /// <summary>Uses in a battle; 0 without a limit.</summary>
    public int charges;

    /// <summary>The owner's turn in which the action can first be used; up to 1 nothing is held back.</summary>
    public int initialCooldown;

    /// <summary>The turn after a use, counted from the next one, in which the action can be used again.</summary>
    public int cooldown;

    private bool _initialCooldown = true;
    private bool _calcSpecialCooldown;

    /// <summary>Turns left of the running cooldown.</summary>
    public int cooldownTurnsLeft { get; private set; }

    public int chargesUsed { get; private set; }

    /// <summary>The share of the cooldown that one turn takes off.</summary>
    public float cooldownDelta { get; private set; }

    /// <summary>The cooldown has moved since the button last looked.</summary>
    public bool shouldNotify { get; set; }

    private int cooldownLength => _initialCooldown ? initialCooldown : cooldown;
    private bool isOutOfCharges => charges > 0 && chargesUsed >= charges;
    private bool isSpecial => owner != null && owner.creature.defaultAction != this;
    private bool isSilenced => isSpecial && owner!.GetEffectiveAttributes().Has(CreatureAttributes.Silence);

    public override void Initialize()
    {
        base.Initialize();
        shouldNotify = false;
        cooldownTurnsLeft = initialCooldown;
        _initialCooldown = initialCooldown > 0;
    }

    public override bool IsAvailable() => IsAvailableInternal() && !isSilenced;

    private bool IsAvailableInternal()
    {
        if (isLocked || isOutOfCharges)
            return false;
        var allowance = _calcSpecialCooldown ? 1 : 0;
        return cooldownTurnsLeft <= allowance || cooldownLength <= (_initialCooldown ? allowance : 0);
    }

    /// <summary>Whether the action can be used when the owner's next turn begins.</summary>
    public bool WillBeAvailableOnCreatureTurn()
    {
        // Who waits has begun its turn already.
        if (owner == null || owner.isWaiting)
            return IsAvailable();
        _calcSpecialCooldown = true;
        try
        {
            return IsAvailable();
        }
        finally
        {
            _calcSpecialCooldown = false;
        }
    }

    public override int GetChargesLeft() => charges < 1 ? -1 : Math.Max(0, charges - chargesUsed);

    public override float GetCooldown() =>
        cooldownLength == 0 ? 0 : Math.Clamp((float)cooldownTurnsLeft / cooldownLength, 0, 1);

    public override bool Consume()
    {
        chargesUsed++;
        if (GetChargesLeft() != 0 && cooldown > 0)
            cooldownTurnsLeft = cooldown;
        return CheckConsumeTurn();
    }

    public virtual bool CheckConsumeTurn() => consumeTurn;

    /// <summary>A turn of the owner begins. Silence stops the count.</summary>
    public virtual void NewTurn()
    {
        if (cooldownTurnsLeft >= 1 && !isSilenced)
        {
            cooldownTurnsLeft--;
            shouldNotify = true;
            cooldownDelta = cooldownLength >= 1 ? 1f / cooldownLength : 0;
        }
        if (cooldownTurnsLeft == 0)
            _initialCooldown = false;
    }
}
