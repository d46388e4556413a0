namespace Hexbanner;

/// <summary>Leaves the turn to a stack that can still walk.</summary>
public sealed class ActionBuffPeasant : ActionBuff
{
    public override bool CheckConsumeTurn() => base.CheckConsumeTurn() || (owner != null && owner.GetActionPoints() < 2);
}
