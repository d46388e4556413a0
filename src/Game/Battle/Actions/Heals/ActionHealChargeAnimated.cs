/*
 * Refreshes the glow after the base class has initialized, consumed the ability or begun a new
 * turn, so that it follows the state those calls leave behind.
 */
namespace Hexbanner;

/// <summary>The creature glows while the ability is ready.</summary>
public sealed class ActionHealChargeAnimated : ActionHeal
{
    public AnimationBase? chardedAnimation;

    private readonly ChargeGlow _glow;

    public ActionHealChargeAnimated() => _glow = new(this);

    public override void Initialize()
    {
        base.Initialize();
        _glow.Animate(chardedAnimation);
    }

    public override bool Consume()
    {
        // Kept so that the glow can be refreshed before the result is returned unchanged.
        var endsTurn = base.Consume();
        _glow.Animate(chardedAnimation);
        return endsTurn;
    }

    public override void NewTurn()
    {
        base.NewTurn();
        _glow.Animate(chardedAnimation);
    }
}
