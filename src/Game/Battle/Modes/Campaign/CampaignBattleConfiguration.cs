/*
 * Holds what defines one campaign battle, looked up in the campaign data once, in the constructor,
 * and answers questions about the enemy's slots from it. The unit counts stay unscaled here: the
 * factors for difficulty and fury are kept beside them and applied by the enemy's AI, or by
 * PreviewEnemySlot for display. The same values are also packed into a JSON object, which
 * StartClanBattle completes and hands to the matching for a helper.
 */
namespace Hexbanner;

/// <summary>
/// A story battle of the campaign or an island. The army is fixed; the node's difficulty and the player's win streak scale it.
/// </summary>
public sealed partial class CampaignBattleConfiguration : BattleConfiguration
{
    /// <summary>An army with this many stars or more can't ask clan members for help.</summary>
    private const int StarsWithoutHelp = 10;

    private readonly string _campaign;
    private readonly string _battle;
    /// <summary>
    /// The order matters: a unit's position here is also its position in the row of the placement
    /// table. ReadUnits keeps no more units than the table has rows, so the row for this length
    /// exists.
    /// </summary>
    private readonly (string id, int count)[] _units;
    private readonly ItemResourcesConfiguration? _loot;
    private readonly float _difficultyFactor;
    /// <summary>
    /// Fixed when the configuration is created. The AI, the preview and the data for a helper all
    /// use this number, even if the player's fury changes meanwhile.
    /// </summary>
    private readonly float _furyFactor;
    private readonly bool _isAdditionalContent;
    private readonly AdditionalContentType _contentType;
    private readonly JObject _campaignParams;

    /// <param name="customScene">The scene of the arena; blank for "battle.campaign.battle".</param>
    /// <param name="difficultyFactor">Scales the enemy's army; 1 leaves it unchanged.</param>
    /// <param name="storyFuryTimer">In seconds.</param>
    public CampaignBattleConfiguration(
        string campaign, string battle, string? customScene, float difficultyFactor,
        int storyFuryPercent, float storyFuryTimer, bool additionalContent, AdditionalContentType contentType)
    {
        if (string.IsNullOrEmpty(campaign) || string.IsNullOrEmpty(battle))
            throw new ArgumentException($"No campaign or battle provided: {campaign}, {battle}");
        _campaign = campaign;
        _battle = battle;
        _difficultyFactor = difficultyFactor;
        _isAdditionalContent = additionalContent;
        _contentType = contentType;
        _furyFactor = Player.current.GetCurrentFury(true, storyFuryPercent, storyFuryTimer, contentType);
        var data = CampaignData.current ?? throw new InvalidOperationException("No campaign data in resources");
        // A configuration can't exist without its entry in the campaign data: an unknown battle
        // fails here, not later in the arena.
        var entry = data.FindBattle(campaign, battle)
            ?? throw new InvalidOperationException($"No battle found: {campaign}, {battle}");
        // Campaign "north" and battle "5" give "battle.north.5". If no such scene exists,
        // StartBattle falls back to the usual arena.
        scene = string.IsNullOrWhiteSpace(customScene) ? $"battle.{campaign}.{battle}" : customScene;
        _loot = ItemResourcesConfiguration.FromJson(entry.Object("loot"));
        _units = ReadUnits(entry.Array("units"));
        // The node and event names aren't known yet, as they are fields set after construction;
        // StartClanBattle adds them.
        _campaignParams = new JObject
        {
            ["campaign"] = campaign,
            ["battle"] = battle,
            ["difficultyFactor"] = difficultyFactor,
            ["furyFactor"] = _furyFactor,
            ["units"] = entry.Array("units"),
            ["sc"] = scene,
            ["storyFuryPercent"] = storyFuryPercent,
            ["storyFuryTimer"] = storyFuryTimer,
            ["isAdditionalContent"] = additionalContent,
            ["contentType"] = (int)contentType,
        };
    }

    /// <summary>The skin of the enemy's hero, or "" for none.</summary>
    public string leader { get; init; } = "";

    /// <summary>
    /// Returns the campaign's id, and NodeType below the battle's id, whatever the names suggest.
    /// </summary>
    public string BattleType => _campaign;
    public string NodeType => _battle;
    public bool IsAdditionalContent => _isAdditionalContent;

    /// <summary>The description of the battle that is sent to a clan member who helps.</summary>
    public JObject campaignParams => _campaignParams;

    /// <summary>
    /// Null for additional content, where a defeat costs nothing on the map.
    /// </summary>
    public override string? defeatNote => _isAdditionalContent ? null : BattleEvent.DescribeCooldown();

    public override string category => "PvE";
    public override bool isAiBattleAllowed => true;
    /// <summary>
    /// BattleStart stores the current squad's number there; until then it holds the earlier value.
    /// </summary>
    public override int GetPreset() => Player.current.campaignPreset;

    /// <summary>The field has room for seven stacks, so further ones are ignored.</summary>
    private static (string, int)[] ReadUnits(JArray? units) =>
        [.. (units ?? []).Take(Tables.UnitPlacement.Length).Select(unit => (unit.String("id") ?? "", unit.Int("count")))];

    public override bool GetEnemySlot(int index, out BattleSlotConfiguration slot, out int outerMorale)
    {
        slot = default;
        outerMorale = OwnMorale;
        // The number of units picks the row, and the place of the slot's index in that row picks
        // the unit. If the row for three units were 3, 1, 5, slot 1 would get the second unit and
        // slot 2 none. An army without units has no row, hence the -1.
        var place = _units.Length == 0 ? -1 : Array.IndexOf(Tables.UnitPlacement[_units.Length - 1], index);
        if (place < 0)
            return false;
        slot = new() { creature = CreatureMetadata.Find(_units[place].id), count = _units[place].count };
        // An unknown creature or a count of zero clears the whole slot, so a caller never gets a
        // half-filled one along with false.
        if (!slot.isUsable)
            slot = default;
        return slot.isUsable;
    }

    public override bool PreviewEnemySlot(int index, out BattleSlotConfiguration slot, out int outerMorale)
    {
        if (!GetEnemySlot(index, out slot, out outerMorale))
            return false;
        // PreviewCounts gets the usable stacks in slot order, without the gaps, so its result is
        // indexed by the number of stacks before this one. With stacks in slots 1, 3 and 5, slot 5
        // reads entry 2.
        var stacksBefore = Enumerable.Range(0, index).Count(i => GetEnemySlot(i, out _, out _));
        // EnemyArmy reads GetEnemySlot, not this method, so the factors are applied once and there
        // is no recursion.
        slot.count = BattleCpuPlayer.PreviewCounts([.. EnemyArmy()], _difficultyFactor, _furyFactor)[stacksBefore];
        return true;
    }

    public override void GetPossibleItemResources(List<string> target) => _loot?.AddIds(target);

    /// <summary>
    /// Adds up the creature levels in the first three slots; an empty slot adds nothing. Levels 3,
    /// 3 and 3 make 9, and help is allowed; 4, 3 and 3 reach the limit of 10, and it isn't.
    /// </summary>
    public override bool CheckArmyStars()
    {
        var stars = 0;
        for (var slot = 0; slot < 3; slot++)
            if (GetPlayerSlot(slot, out var unit, out _) && unit.creature is { } creature)
                stars += creature.level;
        return stars < StarsWithoutHelp;
    }

    /// <summary>
    /// The node and event names must be in the parameters before the matching receives them.
    /// </summary>
    public override void StartClanBattle()
    {
        var player = Player.current;
        player.isWeakArmy = false;
        (_campaignParams["nodeName"], _campaignParams["eventName"]) = (nodeName, eventName);
        player.isRaidbossHost = true;
        // The matching gets only the ids of the units directly; their counts are in the parameters
        // under "units".
        PveMatchingPopup.CreatePve(new DuelsMatching(0, [.. _units.Select(unit => unit.id)], _campaignParams, false));
    }
}
