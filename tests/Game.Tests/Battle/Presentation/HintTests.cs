/*
 * Plays battles through simulated pointing, tapping and touching, and compares what the hints
 * promise with what then happens. Open starts a battle between two armies, PointAt makes the hint
 * panel and the preview describe a tile or button, and Tap carries the action out. Texts are
 * looked up by their localization key, so the tests do not depend on the wording. Promised values
 * have to be read before the tap, since the preview disappears once the action starts. WaitForTurn
 * has to follow an action before the next one is given.
 */
using System.Text.RegularExpressions;

namespace Hexbanner.Tests;

public class HintTests : ScreenBattleTest
{
    /// <summary>
    /// Fails when the panel has no hint, so tests that expect none look at the card itself.
    /// </summary>
    private static Hint said => ui.hintPanel.card.hint!.Value;
    /// <summary>
    /// The first living stack of the other side. It is searched anew at each use, so a test that
    /// needs the same stack throughout keeps it in a variable.
    /// </summary>
    private static CreatureStack enemy => scene.aliveCreatures.Find(stack => stack.player != scene.userPlayer)!;

    private static string Text(string key, params object[] values) => Localization.GetMessageFormat("BattleHints." + key, values);

    /// <summary>
    /// Passes the player's turn and returns when it is their turn again.
    /// </summary>
    private static void Defend()
    {
        Tap(ui.defenseButton);
        WaitForTurn();
    }

    [Fact]
    public void AnAttackMatchesItsPreview()
    {
        Open("Footman:30", "Zombie:60");
        var (own, victim) = (scene.actingStack, enemy);
        // The footmen defend until the zombies are close enough for a tap to mean an attack.
        // PlanTap only asks what a tap would do, and 20 turns is the limit if they never come
        // near.
        for (var turns = 0; turns < 20 && !WaitingForPlayerActionState.instance.PlanTap(victim.tile).decision.target.HasValue; turns++)
            Defend();
        PointAt(victim.tile);
        // The first four numbers in the hint are the lowest and highest damage, then the fewest
        // and most creatures killed.
        var numbers = Regex.Matches(said.text, @"\d+").Select(found => int.Parse(found.Value)).ToArray();
        Assert.Contains(Text("StrikesBack"), said.text);
        Assert.Equal(1, ui.hintPanel.preview.stop.opacity);
        var (stop, health, count) = (ui.hintPanel.preview.stop.transform.position, victim.totalHitPoints, victim.count);
        Tap(victim.tile);
        Assert.True(HeadlessHost.RunUntil(() => victim.totalHitPoints < health));
        // The attacker has walked to the tile that the preview marked as its stop before it
        // strikes.
        Assert.Equal((stop.X, stop.Y), (own.tile.transform.position.X, own.tile.transform.position.Y));
        Assert.InRange(health - victim.totalHitPoints, numbers[0], numbers[1]);
        Assert.InRange(count - victim.count, numbers[2], numbers[3]);
        Assert.Equal((0, 0), (ui.hintPanel.preview.stop.opacity, ui.hintPanel.preview.sign.opacity));
        Assert.True(HeadlessHost.RunUntil(() => victim.retaliated > 0));
    }

    [Theory]
    [InlineData("Footman:30", 0, "Cannot.TooFar")]
    [InlineData("Archer:5", 0, "Weak.Far")]
    [InlineData("Archer:900", 0, "Losses.All")]
    [InlineData("Archer:5", 70, "Feet")]
    public void HoveringAnEnemyShowsTheExpectedResult(string army, float above, string key)
    {
        Open(army, "Zombie:20");
        // Three cases aim at the tile itself, and the last one aims 70 above it and expects a
        // different hint. With 900 archers the whole enemy stack is expected to fall.
        PointAt(enemy.tile, above);
        Assert.Contains(Text(key, enemy.creature.metadata.title), said.text);
    }

    [Theory]
    [InlineData("Archer", true)]
    [InlineData("ForestGuard", false)] // Its bonus at close range is larger than what it loses there.
    public void OnlyShotsThatLoseDamageNextToAnEnemyAreCalledWeak(string archer, bool isWeak)
    {
        Open(archer + ":300", "Zombie:20");
        // The enemy is put right beside the archers, and a turn is passed so that the hint is
        // worked out for a new turn at close range.
        scene.Teleport(enemy, scene.field.GetTileAtIndex(scene.actingStack.tile.index + new IntVector2(1, 0))!, null);
        Defend();
        PointAt(enemy.tile);
        Assert.Equal(isWeak, said.text.Contains(Text("Weak.Near")));
    }

    [Fact]
    public void ALongPressOnTheNumberOfAStackDescribesIt()
    {
        Open("Footman:30", "Zombie:20");
        PointAt(enemy.indication!.background);
        Assert.Contains(Text("Hold"), said.text);
        // The touch is never lifted: holding it for a second is what opens the description.
        InputFeed.TouchDown(1, PixelOf(enemy.indication!.background));
        RunSeconds(1);
        Assert.Equal("Zombie", WaitFor<UnitInfoFullPopup>().creature?.className);
    }

    /// <param name="ability">-1 for the default action.</param>
    /// <param name="distance">Of the tile that is aimed at, around which the enemies stand.</param>
    [Theory]
    [InlineData("Hydra", -1, 1)]
    [InlineData("Cerberus", -1, 1)]
    [InlineData("DragonEmerald", -1, 1)]
    [InlineData("Leach", -1, 3)]
    [InlineData("Mage", 0, 3)]
    [InlineData("Captain", 1, 3)]
    [InlineData("Barbarian", 0, 3)]
    public void AnAreaAttackHitsExactlyTheHighlightedStacks(string creature, int ability, int distance)
    {
        Open(creature + ":3", "Zombie:900,Zombie:900,Zombie:900,Zombie:900");
        var (own, enemies) = (scene.actingStack, scene.aliveCreatures.FindAll(stack => stack.player != scene.userPlayer));
        // The acting stack walks here first, and the enemies are placed relative to this tile. A
        // distance of 1 therefore means that the target is its neighbour.
        var from = scene.field.GetTileAtIndex(own.tile.index + new IntVector2(1, 1))!;
        IntVector2[] places = [new(distance, 0), new(distance + 1, 0), new(distance, 1)];
        // Zip ends with the shorter list, so the fourth enemy stays where it started.
        foreach (var (stack, place) in enemies.Zip(places))
            Assert.True(scene.Teleport(stack, scene.field.GetTileAtIndex(from.index + place), null));
        Tap(from);
        WaitForTurn();
        if (ability >= 0)
            Tap(ui.specialButton[ability]);
        PointAt(enemies[0].tile);
        var marks = ui.hintPanel.preview.victimTiles.Where(mark => mark.opacity > 0).Select(mark => mark.transform.position).ToList();
        // Marks and tiles may differ in depth, so the mark's Z is copied before positions are
        // compared.
        var marked = enemies.FindAll(stack => marks.Exists(mark => stack.tile.transform.position with { Z = mark.Z } == mark));
        Assert.NotEmpty(marked);
        // A range such as "12–18" becomes two numbers and a single value becomes one. That is why
        // the upper bound is later read as the last element.
        var promised = marked.ConvertAll(stack => stack.indication!.damageIndicator!.value.text!.Split('–').Select(int.Parse).ToArray());
        var health = enemies.ToDictionary(stack => stack, stack => stack.totalHitPoints);
        Tap(enemies[0].tile);
        // The next stack's turn begins only after the whole attack, so no later damage is missed.
        Assert.True(HeadlessHost.RunUntil(() => scene.currentStack != own));
        // The stack that is aimed at is skipped, because the marks stand for the additional
        // victims. The lists must match in both directions: no marked stack is spared and no
        // unmarked one is hurt.
        Assert.Equal(marked, enemies.Skip(1).Where(stack => stack.totalHitPoints < health[stack]));
        // A critical hit deals half as much again.
        foreach (var (stack, range) in marked.Zip(promised))
            Assert.InRange(health[stack] - stack.totalHitPoints, range[0], range[^1] * 3 / 2 + 1);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void HiddenTrapsAreNotExplained(bool isOwn)
    {
        Open("Artificer:9", "Artificer:1");
        var layer = isOwn ? scene.currentStack! : enemy;
        var tile = scene.field.GetTileAtIndex(scene.actingStack.tile.index + new IntVector2(1, 0))!;
        // The trap is laid directly, without a turn, so the enemy's trap is in place while the
        // player is still to act.
        layer.creature.specialActions!.OfType<ActionTargetedSpawnTrap>().Single().Apply(tile);
        PointAt(tile);
        // The player's own trap is described. For an enemy trap neither the hint nor the help
        // button may give it away.
        Assert.Equal(isOwn, said.text == Localization.GetMessage("Placeables.ArtificerMine.Description"));
        Tap(ui.helpButton);
        Tap(tile);
        RunSeconds(1);
        Assert.Equal(isOwn, EngineObject.FindObjectOfType<InfoPopup>() != null);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void TheFlightOfAHiddenTrapIsNotShown(bool isOwn)
    {
        Open("Artificer:9", "Artificer:1");
        var layer = isOwn ? scene.currentStack! : enemy;
        var tile = scene.field.GetTileAtIndex(layer.tile.index + new IntVector2(0, -1))!;
        var throwing = scene.StartCoroutine(layer.creature.specialActions!.OfType<ActionTargetedSpawnTrap>().Single().Logic(tile));
        var flies = false;
        Assert.True(HeadlessHost.RunUntil(() =>
        {
            // The projectile exists only for part of the throw, so a sighting in any frame is
            // remembered until the coroutine is done.
            flies |= EngineObject.FindObjectsOfType<SpriteProjectile>().Any(shot => shot.spriteAnimation == "mine");
            return throwing.isDone;
        }));
        // The trap is laid in both cases, and only the sight of its flight depends on the owner.
        Assert.Equal((isOwn, true), (flies, tile.GetActivatable() is Trap));
    }

    [Fact]
    public void TheHintPanelShowsTheCurrentTurn()
    {
        Open("Arbalester:20", "Zombie:20");
        Run(2);
        // The whole hint is compared, so an additional line would fail too.
        Assert.Equal(new Hint(Text("Turn.Own", scene.actingStack.creature.metadata.title), Text("Choose.WalkOrAttack")), said);
        Tap(ui.specialButton[0]);
        // This ability is used on the stack itself, so the next tap goes to its own tile and ends
        // the turn.
        Assert.Contains(Text("Choose.Self"), said.text);
        Tap(scene.actingStack.tile);
        Assert.True(HeadlessHost.RunUntil(() => scene.currentStack == enemy));
        Run(2);
        Assert.Equal(new Hint(Text("Turn.Enemy", enemy.creature.metadata.title)), said);
    }

    [Fact]
    public void TheTooltipOfAnAbilityShowsItsCooldown()
    {
        Open("Archer:5", "Zombie:200");
        var button = ui.specialButton[0];
        PointAt(button);
        Assert.Contains(Text("ChargesLeft", 2), ui.hints.card.hint!.Value.text);
        Tap(button);
        RunSeconds(1);
        // Choosing the ability closes its tooltip, although the pointer has not moved away.
        Assert.Null(ui.hints.card.hint);
        PointAt(enemy.tile);
        Tap(enemy.tile);
        WaitForTurn();
        PointAt(button);
        // The shot has been used and a turn has gone by, which leaves one turn of rest.
        Assert.Contains(Text("Cannot.Resting", 1), ui.hints.card.hint!.Value.text);
        PointAt(enemy.tile);
        Assert.Null(ui.hints.card.hint);
    }

    [Fact]
    public void AnAbilityWithoutChargesIsShaded()
    {
        Open("Peasant:50", "Zombie:20");
        var button = ui.specialButton[0];
        Assert.Equal(0, button.cooldown.opacity);
        Tap(button);
        Tap(scene.actingStack.tile);
        WaitForTurn();
        PointAt(button);
        // The shade is fully opaque and nothing is cropped from its top, so it covers the whole
        // button. A cooldown would uncover part of it over time.
        Assert.Equal((1, 0), (button.cooldown.opacity, button.cooldown.crop.top));
        Assert.Contains(Localization.GetMessage("Actions.NoChargesSpecialAction"), ui.hints.card.hint!.Value.text);
    }

    /// <summary>In a duel, hovering must not send anything to the other device.</summary>
    [Theory]
    [InlineData("Knights@15,Archer:30,Footman:20,Healer:9")]
    [InlineData("Demons@30,DragonRed:2,Centaur:9,Druid:9")]
    public void HoveringDoesNotChangeTheBattleState(string army)
    {
        Open(army, "Orcs@15,Wulf:30,GoblinSling:30,Ogre:9");
        for (var turn = 0; turn < 5; turn++, Defend())
        {
            // The hash is taken anew each turn, because defending does change the state. Within a
            // turn, the field is hovered over both with the default action and after the first
            // ability has been tapped.
            var before = scene.GetStateHash();
            PointAtEveryTile();
            Tap(ui.specialButton[0]);
            PointAtEveryTile();
            Assert.Equal(before, scene.GetStateHash());
        }

        static void PointAtEveryTile()
        {
            foreach (var tile in scene.field)
            {
                InputFeed.PointAt(Camera.main!.WorldToScreen(tile.transform.position));
                Run(1);
            }
        }
    }

    [Fact]
    public void TheSpellBookExplainsASpellWithoutCastingIt()
    {
        Open("Knights@15,Footman:30");
        Tap(ui.rageButton);
        var book = WaitFor<SpellsCastNewPopup>();
        // A hero ability is chosen because it cannot be used in the first round, so its tooltip
        // has to name the one round left to wait.
        var resting = book.gameObject.GetComponentsInChildren<SpellsCastNewSlot>().First(slot => slot.spell!.isHeroAbility);
        PointAt(resting.button);
        var tooltip = book.gameObject.GetComponentsInChildren<ButtonHints>().Single().card.hint!.Value;
        Assert.Equal(resting.spell!.title, tooltip.title);
        Assert.Contains(Text("Cannot.Rounds", 1), tooltip.text);
        // The tooltip belongs to the book, and the panel of the battle behind it stays empty.
        Assert.Null(ui.hintPanel.card.hint);
    }
}
