namespace Hexbanner;

internal static class ActionKinds
{
    /// <summary>True when an enemy next to the shooter forces it to fight in melee.</summary>
    public static bool StrikesAsMelee(this ActionRanged shot) =>
        shot.inProximity && shot.proximity == ActionRangedProximity.Melee;

    /// <summary>Whether the action is currently a retaliation.</summary>
    public static bool IsRetaliation(this ActionBase? action) =>
        action != null && action == BattleScene.current.retaliation;
}
