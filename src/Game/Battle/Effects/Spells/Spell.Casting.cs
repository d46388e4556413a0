namespace Hexbanner;

public abstract partial class Spell
{
    /// <summary>Counts a cast and deducts its mana. A cast never ends a stack's turn.</summary>
    public override bool Consume()
    {
        var cost = runeCost;
        if (player != null)
            player.ConsumeSpell(this);
        var scene = BattleScene.current;
        _roundCasted = scene.currentRound;
        timesCasted++;
        if (player != null && player.side == PlayerSide.Player)
            Report(scene, cost);
        return false;
    }

    /// <summary>Only casts of the player at this device are counted.</summary>
    private void Report(BattleScene scene, int cost)
    {
        var battle = scene.configuration?.category == "PvP" ? "PvP" : "PvE";
        PlatformExtrasManager.LogUseSpell(battle, Player.current.level < 14 ? "low" : "high", className);
        if (scene.userPlayer != null)
            scene.userPlayer.consumedRunes += cost;
        scene.SendBattleStats();
        CountTargets(scene);
    }

    private void CountTargets(BattleScene scene)
    {
        var name = scene.decision.name;
        if (scene.userPlayer != null && Tables.SpellsHeal.Contains(name))
            scene.userPlayer.spellsAppliedHeal++;
        scene.spellsAppliedEnemy += Tables.SpellsEnemyNonTarget.Contains(name) ? 1 : CountHit(scene, scene.cpuPlayer);
        scene.spellsAppliedAlly += Tables.SpellsAllyNonTarget.Contains(name) ? 1 : CountHit(scene, scene.userPlayer);
    }

    /// <summary>The number of the side's stacks on the target tile.</summary>
    private int CountHit(BattleScene scene, BattlePlayerBase? side) =>
        !isHeroAbility && side != null && scene.decision.target is { } target
            ? side.aliveArmy.Count(stack => stack.tile.index == target)
            : 0;
}
