namespace Hexbanner;

/// <summary>
/// Sample data for examples and tests: a knight with a full squad and nine spells, who has finished the tutorials, or a veteran
/// who has everything.
/// </summary>
public static partial class SampleGame
{
    private const int SpellsOfTree = 3;

    static SampleGame() => World.onReset += () => isVeteran = isShown = false;

    /// <summary>Shows the next example with the veteran. A new world resets it.</summary>
    public static bool isVeteran { get; set; }

    /// <summary>The current example shows this player, so that it differs for the veteran.</summary>
    internal static bool isShown { get; private set; }

    /// <summary>Starts a game as it is after the first tutorial. It is unknown to the server.</summary>
    public static void Begin(Player player, CreatureFaction faction)
    {
        player.hostBehaviour.StartCoroutine(player.StartNewGame(faction));
        Remote.SetRemoteSession("sample");
        player.isOnline = true;
        player.UpdateRemoteStatus(MakeStatus(), update: true);
    }

    /// <summary>
    /// Fills up the squad. If there is no game yet, it also starts one. The veteran has his own level and balances, whatever is
    /// given here.
    /// </summary>
    public static void Open(Player player, int level = 0, int gold = 0, int diamonds = 0)
    {
        isShown = true;
        if (!player.hasContent)
        {
            Begin(player, CreatureFaction.Knights);
            Teach(player);
            if (isVeteran)
                GiveEverything(player);
        }
        if (!isVeteran)
            (player.level, player.gold, player.diamonds) =
                (Or(level, player.level), Or(gold, player.gold), Or(diamonds, player.diamonds));
        foreach (var kind in CreatureMetadata.GetUnlockedFromFactionOrdered(player.faction).Where(kind => kind.minLevel <= player.level))
            player.AddUnits(kind, kind.GetMaxCreatures(0) - (player.GetAvaliableUnit(kind.className)?.amount ?? 0));
        player.AddRunes(player.GetMaxRunes() - player.runes);
        player.autobattleFree.Attempts = player.autobattleFree.MaxAttempts;
        player.SetSquad(LineUp(player), 0);
    }

    /// <summary>Registers the player with a name; the veteran already has an account.</summary>
    public static void Register(Player player, string name, int rating)
    {
        if (!isVeteran)
            (player.cache.name, player.cache.registerType, player.cache.rating) = (name, 1, rating);
    }

    /// <summary>Gives the player an item and equips it; the veteran already wears better ones.</summary>
    public static void Wear(Player player, string item, int upgrades)
    {
        if (isVeteran)
            return;
        var owned = player.AddItem(Item.Find(item), ItemSource.Craft)!;
        owned._level = Math.Min(upgrades, owned.item.upgradeLevels);
        player.SetEquippedItem(owned.item.slot, owned, player.mainEquipPreset);
    }

    /// <summary>The rules that our server sends to every player.</summary>
    private static JObject MakeStatus()
    {
        var status = new JObject { ["vars"] = JValue.FromJson(Resources.Load<string>("server/vars")!) };
        foreach (var (name, value) in JValue.FromJson(Resources.Load<string>("server/status")!).Object("status")!)
            if (value is not JObject)
                status[name] = value;
        return status;
    }

    private static int Or(int value, int current) => value > 0 ? value : current;

    /// <summary>Chooses the strongest creatures that leave at least one star for each remaining slot.</summary>
    private static CreatureMetadata?[] LineUp(Player player)
    {
        var squad = new List<CreatureMetadata>();
        foreach (var kind in player.unitsAvailable.Select(unit => CreatureMetadata.Find(unit.name)!).OrderByDescending(kind => kind.minLevel))
            if (Player.SquadSize - squad.Count - 1 is >= 0 and var free
                && squad.Sum(one => one.level) + kind.level + free <= Player.MaxSquadLevel)
                squad.Add(kind);
        return [.. squad];
    }

    private static void Teach(Player player)
    {
        player.level = Player.MinLevelOfSpells;
        player.variables[SpellTutorial.Variable] = player.variables[SpecialTutorial.Variable] = true;
        player.AddXP(Tables.Levels[player.level - 1].XP);
        foreach (var tree in player.GetSpellNames()!)
            foreach (var spell in tree.Take(SpellsOfTree))
                player.AddSpellNew(spell, 1, SpellSource.Local);
    }
}
