namespace Hexbanner;

/// <summary>Does not end the turn of an owner that has at least two action points left.</summary>
public sealed class ActionBuffPeasant : ActionBuff
{
    public override bool CheckConsumeTurn() => base.CheckConsumeTurn() || (owner != null && owner.GetActionPoints() < 2);
}
