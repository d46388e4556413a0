/*
 * Fills one start position of an army from the battle's configuration instead of from a creature
 * placed in the scene. LoadArmy first calls Configure, which looks up the slot for the side and
 * keeps its creature and count, and only after a true result ConfigureStack, which relies on those
 * two fields.
 */
namespace Hexbanner;

/// <summary>The start position of a stack that the battle's configuration defines.</summary>
public sealed class CreatureStackConfiguredSlot : CreatureStackBuilderBase
{
    public int slotNumber;

    private CreatureMetadata creatureData;
    private int creatureCount;

    public override bool Configure(BattlePlayerBase player)
    {
        if (BattleScene.current.configuration is { } configuration && Find(configuration, player, out var slot)
            && slot.isUsable)
        {
            creatureData = slot.creature!;
            creatureCount = slot.count;
            return true;
        }
        Destroy(gameObject);
        return false;
    }

    /// <summary>
    /// The role decides which list is read. The third case is reached only by sides that are
    /// neither the player nor an ally, so Neutral ends in the enemy list too.
    /// </summary>
    private bool Find(BattleConfiguration configuration, BattlePlayerBase player, out BattleSlotConfiguration slot) =>
        player.side switch
        {
            PlayerSide.Player => configuration.GetPlayerSlot(slotNumber, out slot, out _),
            PlayerSide.Ally or PlayerSide.EnemyAlly => configuration.GetAllySlot(slotNumber, out slot),
            _ when configuration.teamBattle && player.additionalSide == PlayerSide.EnemyAlly =>
                configuration.GetEnemyAllySlot(slotNumber, out slot),
            _ => configuration.GetEnemySlot(slotNumber, out slot, out _),
        };

    public override Creature ConfigureStack(CreatureStack stack, BattlePlayerBase player)
    {
        var made = Instantiate(creatureData.gameObject);
        made.name = creatureData.className;
        if (made.GetComponent<CreatureStackBuilderBase>() is { } builder)
        {
            // The prefab's own builder may run only for a count of 1, because it marks the stack
            // as a single unit whose number stays fixed. With a count of 3 it is just destroyed,
            // and the stack remains adjustable.
            if (creatureCount == 1 && builder is SingleStackBuilder)
                builder.ConfigureStack(stack, player);
            Destroy(builder);
        }
        Destroy(gameObject);
        stack.count = creatureCount;
        stack.originalIndex = slotNumber;
        return made.GetComponent<Creature>()!;
    }
}
