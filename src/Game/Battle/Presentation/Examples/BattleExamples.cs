using System.Collections;

namespace Hexbanner;

/// <summary>Example battles for developers.</summary>
public static class BattleExamples
{
    private const string Ours = "Knights@15,Footman:48,Titan:4,DragonEmerald:2,Archer:126,Rider:18,Golem:23,Healer:52";
    private const string Theirs = "Demons@15,Hydra:3,Orc:31,DragonRed:2,SkeletonArcher:210,Cerberus:12,Ogre:14,GoblinBeer:88";

    /// <summary>Waits for a choice of the player.</summary>
    [Example("battle")]
    private static void Full() => Show("arena_4", Ours, Theirs, WaitingForPlayerActionState.instance);

    /// <summary>An archer is choosing a target.</summary>
    [Example("battle-aim")]
    private static void Aim() =>
        Show(
            "arena_5", "Knights@9,Archer:40,Footman:20", "Orcs@9,Zombie:60,Golem:12,Digger:30",
            WaitingForPlayerActionState.instance);

    /// <summary>The AI plays both sides.</summary>
    [Example("battle-ai")]
    private static void AiBattle() => Show("arena_4", Ours, Theirs, null);

    /// <summary>A character of the story leads the enemy.</summary>
    [Example("battle-boss")]
    private static void Boss()
    {
        SampleGame.Begin(Player.current, CreatureFaction.Knights);
        Show(
            "arena_7",
            new CampaignBattleConfiguration("c2", "2_10", "arena_7", 1, 0, 0, false, AdditionalContentType.Unknown) { leader = "Quill" });
    }

    [Example("battle-blow")]
    private static void Blow() => Duel("Footman:20", "Orc:12");

    [Example("battle-shot")]
    private static void Shot() => Duel("Archer:40", "Skeleton:90");

    [Example("battle-death")]
    private static void Death() => Duel("Titan:9", "Goblin:6");

    /// <summary>The card of a stack, under the effects of these spells.</summary>
    internal static void ShowCard(string stack, string[] spells) =>
        Show("battle", "Knights@15," + stack, "Orcs@15,Digger:60", new ShowEffects(spells));

    /// <summary>A demonstration of a creature or a spell; null when the name is unknown.</summary>
    public static Action? Find(string name)
    {
        if (Templates.Has("Spells/" + name))
            return () => Show("battle", "Knights@15,Footman:20,Archer:10", "Orcs@15,Goblin:60,Orc:12", new Demonstration(name));
        return CreatureMetadata.Find(name) is null
            ? null
            // The others are among the slowest creatures, so that the demonstrated one usually acts first.
            : () => Show("battle", $"Knights@15,{name}:9,Brigadier:5", "Orcs@15,Bear:40,Digger:60,Cyclops:20,GoblinYoung:9", new Demonstration(null));
    }

    /// <summary>Starts a battle between any two armies, with the player on the left side.</summary>
    public static void Play(string arena, int seed, BattleArmy left, BattleArmy right)
    {
        var player = Player.current;
        player.level = left.hero?.level ?? player.level;
        // Without a saved game there is neither a faction nor any free attempts.
        if (player.currentFaction is null)
        {
            player.AddFaction(left.hero?.faction ?? CreatureFaction.Knights, true);
            player.autobattleFree.InitParams();
            player.autobattleFree.Attempts = player.autobattleFree.MaxAttempts;
        }
        player.runes = PlayerExtensions.GetMaxRunes(player);
        Show(arena, new ArmyBattleConfiguration(seed, left, right) { isPlayed = true });
    }

    private static void Duel(string left, string right) => Show("battle", left, right, new AttackNearest());

    private static void Show(string arena, string left, string right, BattleStateBase? mind) =>
        Show(arena, new ArmyBattleConfiguration(1, BattleArmy.Parse(left), BattleArmy.Parse(right)) { mind = mind });

    private static void Show(string arena, BattleConfiguration battle)
    {
        BattleConfiguration.Await(battle);
        Scenes.Load(arena);
    }

    private sealed class ShowEffects(string[] spells) : BattleStateBase
    {
        public override IEnumerator Logic(bool newCreature)
        {
            var mover = scene.actingStack;
            foreach (var effect in spells.SelectMany(
                spell => Spell.Find(spell)!.GetComponentsInChildren<CreatureStackEffectBuilder>(true)))
                scene.AddEffect(effect, scene.actingSide, mover, 1, null);
            yield return Utilities.WaitForPopup(scene.ShowUnitInfoFull(mover.creature.metadata));
            scene.SetDecision(BattleDecision.Defend);
        }
    }

    /// <summary>Attacks the first enemy with the default action, so that something happens soon.</summary>
    private sealed class AttackNearest : BattleStateBase
    {
        public override IEnumerator Logic(bool newCreature)
        {
            var mover = scene.actingStack;
            var targets = mover.creature.defaultAction!.EnumerateCreatureTargets().ToList();
            if (targets.Count > 0 && targets[0].distanceToAct == 0)
                scene.SetDecision(BattleDecision.DefaultAction(targets[0].stack.tile.index));
            else if (targets.Count > 0 && targets[0].positionToAct is { } place)
                scene.SetDecision(BattleDecision.Move(place.index));
            else
                scene.SetDecision(Approach(mover));
            yield break;
        }

        private BattleDecision Approach(CreatureStack mover)
        {
            var enemy = scene.aliveCreatures.Find(other => BattleScene.IsEnemy(mover, other));
            if (enemy == null || mover.GetActionPoints() == 0)
                return BattleDecision.Defend;
            var best = mover.tile;
            foreach (var tile in scene.field)
                if (scene.map[tile.tileX, tile.tileY].type is BattleTileType.Move or BattleTileType.MoveLast
                    && scene.GetDistance(tile, enemy.tile) < scene.GetDistance(best, enemy.tile))
                    best = tile;
            return best == mover.tile ? BattleDecision.Defend : BattleDecision.Move(best.index);
        }
    }
}
