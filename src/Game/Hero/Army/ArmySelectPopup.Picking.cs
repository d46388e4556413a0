/*
 * Offers the creatures of one faction at a time and turns taps on cells and slots into changes of
 * the current page's squad. ConfigureTabs wires the callbacks and picks the first tab, and
 * SelectTab starts FillTab, which swaps the tab and its cells once the textures are loaded. Until
 * it finishes canEdit is false, so taps, page turns and leaving are ignored. An accepted change
 * ends in RefreshUnits, which redraws slots and cells, while the player's data waits for TrySave.
 */
using System.Collections;

namespace Hexbanner;

// Which creatures are offered, and how they join and leave the squad.
public sealed partial class ArmySelectPopup
{
    private ArmySelectFactionTab[] _tabs;
    private ArmySelectFactionUnit[] _factionUnits;
    /// <summary>
    /// Stays -1 until the first FillTab gets through, which is why that method checks it before
    /// deselecting the old tab.
    /// </summary>
    private int _selectedTab = -1;
    private Routine? _tabRoutine;

    private bool canEdit => isReady && !isFillingTab;

    private bool isFillingTab => _tabRoutine is { isDone: false };

    protected override bool CheckLoading() => isFillingTab || base.CheckLoading();

    private void ConfigureTabs()
    {
        var factions = Tables.GetSortedFactions();
        // The first sorted faction gets no tab, so tab 0 stands for factions[1].
        for (var i = 0; i < _tabs.Length; i++)
        {
            _tabs[i].Configure(factions[i + 1].Id);
            _tabs[i].selected = tab =>
            {
                if (canEdit)
                    SelectTab(Array.IndexOf(_tabs, tab));
            };
        }
        foreach (var cell in _factionUnits)
            cell.selected = OnSelectFactionUnit;
        // While the squad has a free slot, the creatures that could fill it are on show.
        var waiting = player.FindWaitingUnits();
        var shown = waiting.Count == 0 || waiting.Exists(creature => creature.faction == player.faction) ? player.faction : waiting[0].faction;
        // FindIndex gives -1 when no tab has the faction, and Math.Max turns that into the first
        // tab.
        SelectTab(Math.Max(0, Array.FindIndex(_tabs, tab => tab.faction == shown)));
    }

    private void SelectTab(int index)
    {
        if (_selectedTab != index)
            _tabRoutine = StartCoroutine(FillTab(index));
    }

    private IEnumerator FillTab(int index)
    {
        var offered = FindOffered(_tabs[index].faction);
        foreach (var creature in offered)
            if (creature.iconSpriteBundle != null)
                creature.iconSpriteBundle.PreloadAnimation(creature.iconSprite);
        // The old tab and its cells stay on show during this wait.
        while (QvTextureManager.current.isLoading)
            yield return null;
        if (_selectedTab >= 0)
            _tabs[_selectedTab].Select(false);
        _tabs[index].Select(true);
        _selectedTab = index;
        // Cells past the end of the list are emptied with null, and creatures beyond the last cell
        // aren't shown.
        for (var i = 0; i < _factionUnits.Length; i++)
            _factionUnits[i].Set(i < offered.Count ? offered[i] : null, squad);
    }

    private static List<CreatureMetadata> FindOffered(CreatureFaction faction) =>
    [
        .. CreatureMetadata.FindFilterSortAvailable(creature => creature.faction == faction && (creature.CheckUnlockedForPlayer()
                || player.UpComingCreature(creature.className) || player.SpecialCreature(creature.className)))
            .OrderBy(creature => creature.minLevel).ThenBy(creature => creature.factionOrder),
    ];

    private void RefreshFactionUnits()
    {
        foreach (var cell in _factionUnits)
            cell.Set(cell.creature, squad);
    }

    private void OnSelectFactionUnit(ArmySelectFactionUnit cell)
    {
        if (!canEdit || cell.creature is not { } creature || squad.Contains(creature))
            return;
        // A creature the player doesn't own can't be picked. If the hero's level suffices, the tap
        // leads to the shop through Leave, which first saves the squad.
        if (player.GetAvaliableUnit(creature.className) is null)
        {
            if (player.level >= creature.minLevel)
                OnRefillTap();
            return;
        }
        var free = Array.IndexOf(squad, null);
        if (free < 0)
        {
            AlertPopup.Create(Localization.GetMessage("ArmySelectPopup.Full"));
            return;
        }
        // The limit itself is allowed: with a maximum of 20, 17 stars plus a level 3 creature
        // pass, but a level 4 one is refused.
        var stars = CountStars(squad) + creature.level;
        if (stars > Player.MaxSquadLevel)
        {
            AlertPopup.Create(Localization.GetMessageFormat("ArmySelectPopup.SquadForce", stars, Player.MaxSquadLevel));
            return;
        }
        squad[free] = creature;
        RefreshUnits();
    }

    private void OnSelectUnit(ArmySelectUnit unit)
    {
        var slot = Array.IndexOf(_units, unit);
        if (!canEdit || squad[slot] == null)
            return;
        // The other creatures keep their slots, and the next pick fills the lowest free index.
        squad[slot] = null;
        RefreshUnits();
    }
}
