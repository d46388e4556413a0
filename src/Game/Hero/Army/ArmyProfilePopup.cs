/*
 * Fills the popup from the enemy in player, which the opener sets before OnConfigure runs.
 * OnConfigure wires the buttons and then fills three independent areas: a counter for each
 * unlocked faction, a row of slots for each spell tree, and the fixed row of squad units. Counters
 * and spell slots are copied from prototypes, while the units already exist and are only set. The
 * faction totals depend on the local player, the opened numbers on the player shown.
 */
namespace Hexbanner;

/// <summary>Another player's army: its stacks, his hero's spells, and how many kinds of each faction he owns.</summary>
public sealed partial class ArmyProfilePopup : Popup
{
    /// <summary>Maximum number of kinds that is shown for a faction.</summary>
    private const int MaxOfFaction = 12;

    private static readonly Color grayColor = Color.Hex("#7A6A5E");

    public QvButtonBase closeButton;
    public QvButtonBase heroButton;
    public QvTextMesh titleLabel;
    public QvTextMesh ratingLabel;

    /// <summary>Layout in which the faction counters are created.</summary>
    public Transform factionsSlots;

    public ItemInfoPopupKind factionsPrototype;

    /// <summary>Column layout with a row for each spell tree.</summary>
    public Transform spellsSlots;

    public SpellsProfileSlot spellsSlotPrototype;
    public ArmyProfileUnit[] _units;

    /// <summary>
    /// Without a player the popup still opens, with an empty title, a rating of 0, grey counters,
    /// no spells and empty units.
    /// </summary>
    public DuelsEnemy? player;

    protected override void OnConfigure()
    {
        closeButton.Tap = CloseHandler;
        heroButton.Tap = _ =>
        {
            if (player is not null)
                HeroProfilePopup.Create(player);
            Close();
        };
        titleLabel.text = player?.name ?? "";
        ratingLabel.text = Tables.FormatAmount(player?.rating ?? 0);
        ConfigureFactions();
        ConfigureSpells();
        ConfigureUnits();
    }

    private void ConfigureFactions()
    {
        // The first row of the sorted factions gets no counter.
        foreach (var faction in Tables.GetSortedFactions().Skip(1).Select(row => row.Id).Where(Tables.IsFactionUnlockedForPlayer))
        {
            var total = CountKinds(faction);
            // The total is capped and reckoned for the local player, so the other player's number
            // can exceed it. The limit keeps it comparable: 14 opened of 12 becomes 12 and counts
            // as complete.
            var opened = Math.Min(total, GetCountOpenedFactionUnits(faction.ToString()));
            var shown = Instantiate(factionsPrototype, factionsSlots);
            shown.opacityController.opacityController = opacityController;
            shown.ChangeScale(0.5f, 0.5f);
            // With a total of 12, 0 is grey, 1 to 11 are dark orange and 12 is the positive
            // colour. A total of 0 is grey too, as opened is tested for 0 first.
            var color = opened == 0 ? grayColor : opened < total ? CommonUI.current.darkOrangeColor : CommonUI.current.positiveColor;
            shown.Configure("button_hero_" + faction, Utilities.Paint(color, opened.ToString()));
        }
    }

    /// <summary>Number of kinds that can be collected: the unlocked ones, and special ones that the local player lacks.</summary>
    private static int CountKinds(CreatureFaction faction)
    {
        var own = Player.current;
        var known = CreatureMetadata.FindFilterSortUnlocked(kind => kind.faction == faction);
        var special = CreatureMetadata.FindFilterSortAvailable(kind =>
            kind.faction == faction && own.SpecialCreature(kind.className) && own.GetAvaliableUnit(kind.className) is null);
        // For example, 9 unlocked and 5 special kinds make 14, which is cut to 12.
        return Math.Min(MaxOfFaction, known.Count + special.Count);
    }

    public int GetCountOpenedFactionUnits(string faction) =>
        player?.factionUnits?.FirstOrDefault(entry => entry.faction == faction).amount ?? 0;

    private void ConfigureSpells()
    {
        // Leaves the column without rows.
        if (player is null or { faction: CreatureFaction.Unknown })
            return;
        foreach (var tree in player.GetSpellNames() ?? [])
        {
            var row = Kit.Row(spellsSlots, gap: 12);
            foreach (var spell in tree.Select(Spell.Find))
            {
                var slot = Instantiate(spellsSlotPrototype, row);
                slot.opacityController.opacityController = opacityController;
                // Null for an unknown spell name and for a spell that the player doesn't have.
                // Either still gets a slot, configured without a spell, so the others keep their
                // places in the row.
                var data = spell == null ? null : player.GetAvailableSpell(spell.className);
                slot.Configure(data is null ? null : spell, data, player);
            }
        }
    }

    private void ConfigureUnits()
    {
        // Keeps the order of the army, so index i means the same stack in creatures, morale and
        // player.army.
        CreatureMetadata?[] creatures = [.. (player?.army ?? []).Take(_units.Length).Select(stack => CreatureMetadata.Find(stack.type))];
        var morale = new int[creatures.Length];
        // Works on the whole squad at once and leaves its results in morale, so it has to come
        // before the loop that reads them.
        CreatureMetadata.CalculateMorale(player?.faction ?? default, creatures, static (slot, squad) => squad[slot], morale);
        for (var i = 0; i < _units.Length; i++)
        {
            var creature = i < creatures.Length ? creatures[i] : null;
            _units[i].Set(creature);
            // A creature at i proves that player and army[i] exist, as creatures is built from
            // them.
            if (creature != null)
                _units[i].SetMorale(morale[i], CountUnits(creature, player!.army![i].count));
        }
    }

    /// <summary>In a battle the creatures that are left; otherwise those owned, limited by the hero's leadership.</summary>
    private int CountUnits(CreatureMetadata creature, int owned)
    {
        if (BattleScene.current is { } battle)
        {
            // The player shown is looked up as duelPlayer in raid boss and team battles, and as
            // cpuPlayer in others. If that side has no stack of the creature, the count falls
            // through to the leadership rule.
            var side = battle.isRaidbossBattle || battle.configuration is { teamBattle: true } ? battle.duelPlayer : battle.cpuPlayer;
            if (side?.totalArmy.FirstOrDefault(stack => stack.creature.metadata == creature) is { } fighting)
                return fighting.count;
        }
        var led = player!.GetAttributeValue(CreatureMetadata.LeadershipAttributes[(int)creature.profession], -1);
        // With 250 led and a leadership of 40 per creature, 250 / 40 gives 6, so 10 owned show as
        // 6 and 4 owned as 4. A leadership of 0 is caught first, as it would divide by zero.
        return creature.leadership == 0 ? 0 : Math.Min(owned, led / creature.leadership);
    }
}
