namespace Hexbanner;

// Rules for abilities that damage several stacks in a line or a chain.
public partial class AILogicState
{
    [Weighs("BarbarianFireWave", "FrogmanSpecial")]
    private void DecideBarbarian(ActionTargetedBarbarian special, ref SpecialChoice choice) =>
        DecideCharge(special, 0, ref choice);

    /// <summary>Targets the first stack on the line, not the tile before it.</summary>
    [Weighs("ChampionSwoop", "HornedSpecial")]
    private void DecideChampion(ActionTargetedChampion special, ref SpecialChoice choice) =>
        DecideCharge(special, 1, ref choice);

    /// <summary>Finds the line with the most damage, starting from any tile that the stack can reach.</summary>
    private void DecideCharge(ActionTargetedBarbarian special, int beyondLanding, ref SpecialChoice choice)
    {
        if (special.targeting is not ActionTargetingBarbarian targeting)
        {
            ReportMisfit(special);
            return;
        }
        var best = Fix64.Zero;
        foreach (var landing in scene.field)
        {
            if (landing != _mover.tile && !landing.IsFreeForCreature(_mover.creature))
                continue;
            foreach (var direction in Utilities.Directions)
                for (var steps = 1; steps <= targeting.maxRange; steps++)
                {
                    if (scene.field.GetTileAtIndex(landing.index + steps * direction) is not { } start)
                        break;
                    if (steps + beyondLanding >= targeting.minRange && start.IsFreeFor(_mover) && IsInWalk(start)
                        && GetLineDamage(special, -1 * direction, landing) is var damage && damage > best)
                    {
                        best = damage;
                        var target = scene.field.GetTileAtIndex(landing.index - beyondLanding * direction)!;
                        choice.Take((int)Fix64.Round(damage), target, start);
                    }
                    if (!_mover.creature.CanPassThroughTile(start))
                        break;
                }
        }
    }

    /// <summary>Whether the stack can move to a tile and still act there.</summary>
    private bool IsInWalk(FieldTile tile) =>
        scene.GetDistance(_mover.tile, tile, _mover) < _moverActionPoints;

    /// <summary>The damage on a line; 0 when an ally stands directly behind the landing tile.</summary>
    private Fix64 GetLineDamage(ActionTargetedBarbarian special, IntVector2 direction, FieldTile landing)
    {
        var first = scene.field.GetTileAtIndex(landing.index + direction);
        return first?.creature is { } stack && !stack.isDead && IsAlly(stack)
            ? Fix64.Zero
            : GetDamageFromBarbarian(special, direction, landing);
    }

    /// <summary>The first enemy on the line takes the full damage, the second a half, the third a third.</summary>
    private Fix64 GetDamageFromBarbarian(ActionTargetedBarbarian special, IntVector2 direction, FieldTile tile)
    {
        var sum = Fix64.Zero;
        for (var i = 1; i <= special.count; i++)
        {
            if (scene.field.GetTileAtIndex(tile.index + i * direction) is not { } place
                || place.creature == null || !IsEnemy(place.creature))
                continue;
            var input = special.GetDamageInput(place);
            input.damageFactor = Fix64.One / i;
            sum += GetAverage(_mover, place.creature, special, input);
        }
        return sum;
    }

    [Weighs("WizardLightningBolt")]
    private void DecideWizard(ActionLightningBolt special, ref SpecialChoice choice)
    {
        if (special.bounces == 3)
            DecideHammerman(special, ref choice);
    }

    /// <summary>Starts the chain at the target with the most total damage, unless the default attack deals more there.</summary>
    [Weighs("HammermanSpecial")]
    private void DecideHammerman(ActionLightningBolt special, ref SpecialChoice choice)
    {
        if (special.bounces < 3)
        {
            ReportMisfit(special);
            return;
        }
        var victims = scene.aliveCreatures.FindAll(IsEnemy)
            .ConvertAll(stack => new ChainVictim(stack.tile,
                GetBoltDamage(special, 0, stack), GetBoltDamage(special, 1, stack), GetBoltDamage(special, 2, stack)));
        var best = Fix64.Zero;
        foreach (var victim in victims)
        {
            if (!special.CanTarget(victim.tile, false))
                continue;
            var damage = GetChainDamage(victims, victim, special.radius);
            if (damage <= best || IsAttackBetter(victim.tile, damage))
                continue;
            best = damage;
            choice.Take(500, victim.tile);
        }
    }

    /// <summary>A stack's tile and the damage that it would take as first, second and third target.</summary>
    private sealed record ChainVictim(FieldTile tile, Fix64 first, Fix64 second, Fix64 third);

    private Fix64 GetBoltDamage(ActionLightningBolt special, int hit, CreatureStack stack) =>
        Cap(GetAverage(_mover, stack, special, special.damage![hit].CreateDamageInput(Fix64.One)), stack);

    /// <summary>The expected damage of the chain; the bolt jumps to random targets within the radius.</summary>
    private Fix64 GetChainDamage(List<ChainVictim> victims, ChainVictim first, int radius)
    {
        var (sum, seconds) = (Fix64.Zero, 0);
        foreach (var second in victims)
        {
            if (second == first || scene.GetDistance(first.tile, second.tile) > radius)
                continue;
            seconds++;
            sum += second.second;
            var (rest, thirds) = (Fix64.Zero, 0);
            foreach (var third in victims)
            {
                if (third == first || third == second || scene.GetDistance(second.tile, third.tile) > radius)
                    continue;
                thirds++;
                rest += third.third;
            }
            if (thirds > 0)
                sum += rest / thirds;
        }
        return seconds > 0 ? first.first + sum / seconds : first.first;
    }

    /// <summary>Whether the default attack can target the tile without a move, and deals more than this damage.</summary>
    private bool IsAttackBetter(FieldTile tile, Fix64 damage) =>
        _defaultAction != null && _defaultAction.CanTarget(tile, false)
        && damage < _defaultAction.GetAverageDamage(tile.creature!);
}
