namespace Hexbanner;

/// <summary>
/// An ability of a creature. Charges are counted for the whole battle, the cooldown in turns of the owner. Only special actions
/// can be silenced, never the default action.
/// </summary>
public abstract partial class CreatureAction : AnimatedActionBase
{
    public bool consumeTurn = true;

    /// <summary>The number of uses in a battle; 0 when unlimited.</summary>
    public int charges;

    /// <summary>The owner's turn, counted from 1, in which the action is available for the first time.</summary>
    public int initialCooldown;

    /// <summary>The number of turns after a use until the action is available again.</summary>
    public int cooldown;

    private bool _initialCooldown = true;
    private bool _calcSpecialCooldown;

    /// <summary>Remaining turns of the current cooldown.</summary>
    public int cooldownTurnsLeft { get; private set; }

    public int chargesUsed { get; private set; }

    /// <summary>The share of the cooldown that passes in one turn.</summary>
    public float cooldownDelta { get; private set; }

    /// <summary>The cooldown has changed since the action button was last updated.</summary>
    public bool shouldNotify { get; set; }

    private int cooldownLength => _initialCooldown ? initialCooldown : cooldown;
    private bool isOutOfCharges => charges > 0 && chargesUsed >= charges;
    private bool isSpecial => owner != null && owner.creature.defaultAction != this;
    private bool isSilenced => isSpecial && requiredOwner.GetEffectiveAttributes().Has(CreatureAttributes.Silence);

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
        // A waiting stack has already begun its turn.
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

    /// <summary>Called when a turn of the owner begins. Silence stops the cooldown.</summary>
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
