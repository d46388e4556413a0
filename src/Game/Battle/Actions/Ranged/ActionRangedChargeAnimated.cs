/*
 * Shoots like its base class and refreshes a glow after set-up, after each use and at each new
 * turn. Each override calls the base first, so the glow is updated after the base has done its
 * work.
 */
namespace Hexbanner;

/// <summary>The creature glows while the ability is ready.</summary>
public sealed class ActionRangedChargeAnimated : ActionRanged
{
    public AnimationBase? chargedAnimation;

    private readonly ChargeGlow _glow;

    public ActionRangedChargeAnimated() => _glow = new(this);

    public override void Initialize()
    {
        base.Initialize();
        _glow.Animate(chargedAnimation);
    }

    public override bool Consume()
    {
        var endsTurn = base.Consume();
        _glow.Animate(chargedAnimation);
        return endsTurn;
    }

    public override void NewTurn()
    {
        base.NewTurn();
        _glow.Animate(chargedAnimation);
    }
}
