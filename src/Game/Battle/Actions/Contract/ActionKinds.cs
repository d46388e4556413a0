namespace Hexbanner;

internal static class ActionKinds
{
    /// <summary>A shooter who has an enemy beside him and then fights hand to hand.</summary>
    public static bool StrikesAsMelee(this ActionRanged shot) =>
        shot.inProximity && shot.proximity == ActionRangedProximity.Melee;

    /// <summary>Whether the action strikes back at this moment.</summary>
    public static bool IsRetaliation(this ActionBase? action) =>
        action != null && action == BattleScene.current.retaliation;
}
