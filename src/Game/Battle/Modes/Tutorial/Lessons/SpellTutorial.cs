using static Hexbanner.BattleTutorial;

namespace Hexbanner;

/// <summary>Teaches how to open the spell book, select a spell and pick its target.</summary>
public sealed partial class SpellTutorial : BattleTutorialLogic
{
    public const string Variable = "tutorial_spells";

    /// <summary>The spell to teach; replaced by the player's own instance when the tutorial begins.</summary>
    public Spell? spell;

    public FieldTile? target;

    private static string suffix => Player.current.faction switch
    {
        CreatureFaction.Northern => "Northern",
        CreatureFaction.Pirates => "Pirates",
        _ => "Knights",
    };

    /// <summary>
    /// Adds the tutorial to a new battle scene, if the player hasn't finished it and his faction has a spell for it.
    /// </summary>
    public static void AddIfDue(BattleScene scene)
    {
        var player = Player.current;
        if (scene.tutorial is not null || player.level < Player.MinLevelOfSpells || player.variables.Bool(Variable))
            return;
        // The hints are written only for these factions and spells.
        if (player.faction is not (CreatureFaction.Knights or CreatureFaction.Pirates or CreatureFaction.Northern))
            return;
        var name = Tables.Factions[(int)player.faction].startSpell;
        if (name is not ("Courage.Cannon" or "Ice.Shard"))
            return;
        scene.gameObject.AddComponent<SpellTutorial>(it => (it.className, it.spell) = (Variable, Spell.Find(name))).Join(scene);
        player.AddRunes(player.GetMaxRunes() - player.runes);
    }

    public override IEnumerable<BattleTutorialState?> Logic()
    {
        if (spell == null || scene.userPlayer is not BattlePlayer side)
            yield break;
        spell = Array.Find(side.GetAvailableSpells(), own => own.className == spell.className);
        if (spell == null || !FindTarget())
            yield break;
        yield return new WaitForSelectState();
        // A stack that has acted before can have used up the mana, or silenced the hero.
        if (!spell.IsAvailable())
        {
            Postpone();
            yield break;
        }
        foreach (var step in OpenBook().Concat(Cast(side, spell)))
            yield return step;
    }

    private IEnumerable<BattleTutorialState?> OpenBook()
    {
        var button = scene.hud.rageButton;
        yield return Wait(0.5f);
        yield return Read(ShowText(button, GetMessage("Tutorial.Spells.1"), right: true));
        yield return Read(ShowText(button, GetMessage("Tutorial.Spells.2"), right: true));
        var arrow = Point(button, GetMessage("Tutorial.Spells.3"), right: true);
        yield return new WaitForOpenSpellsState();
        arrow.Close();
        yield return Wait(0.5f);
    }

    private IEnumerable<BattleTutorialState?> Cast(BattlePlayer side, Spell taught)
    {
        var book = side.currentSpellsPopup!;
        if (book.GetComponentsInChildren<SpellsCastNewSlot>().Find(slot => slot.spell == taught) is not { } slot)
            yield break;
        yield return Read(ShowText(slot.button, GetMessage("Tutorial.Spells.4" + suffix)));
        var arrow = Point(slot.button, GetMessage("Tutorial.Spells.5" + suffix, taught.runeCost));
        yield return new WaitForSpellSelectState(taught);
        arrow.Close();
        if (!FindTarget())
            yield break;
        arrow = Point(target!, GetMessage("Tutorial.Spells.6" + suffix), right: true, follow: true);
        yield return WaitForUser(BattleDecisionType.SpellAction, target, true);
        arrow.Close();
    }

    /// <summary>Prefers the target with the fewest stacks around it, to have room for the arrow and its text.</summary>
    private bool FindTarget()
    {
        spell!.UpdateState();
        target = null;
        foreach (var tile in scene.field)
            if (spell.CanTarget(tile, false) && (target is null || CountNeighbours(tile) < CountNeighbours(target)))
                target = tile;
        return target is not null;
    }

    private int CountNeighbours(FieldTile tile) =>
        scene.aliveCreatures.Count(stack => scene.GetDistance(stack.tile, tile) <= 2);
}
