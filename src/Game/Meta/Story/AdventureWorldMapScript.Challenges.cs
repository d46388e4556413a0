/*
 * Supplies the settings for two kinds of events by writing them into the event that was fired;
 * nothing is returned. The hero challenges build an army with MakeArmy and a spell list, which
 * Fill merges with the player's own spells through ResolveSpells. The dungeons use the other
 * overload of Fill, chosen by the event's type, which sets a profession and the required number of
 * its stacks. The player's level and spells are read at the moment of the call, so the same event
 * can give different settings later.
 */
namespace Hexbanner;

// The settings of hero challenges and of dungeons for one profession.
public sealed partial class AdventureWorldMapScript
{
    private const float GoldOfHeroes = 2;
    private const float GoldOfProfessions = 1.5f;

    /// <summary>
    /// The level of Mystics.Poison follows the player's level: 12 gives 0, 13 gives 1, 23 gives 2
    /// and 36 gives 3. It counts only if ResolveSpells doesn't find the spell among the player's
    /// own. Both leadership limits are 60 here, while the other heroes range from 0 to 150.
    /// </summary>
    public void ChallengeHeroRogues(ChallengeHeroEvent fired) => Fill(fired, CreatureFaction.Rogues, "daggers",
        [
            new("Courage.Boost", 0, 0), new("Mystics.Poison", ChallengeGetDamageSpelllevel(), 0), new("Nature.Slow", 0, 0),
            new("Darkness.BlackSpot", 0, 0), new("Mystics.Weakness", 0, 0),
        ],
        MakeArmy(60, 60, 36,
            "ArcherBandit", "ArcherVagabond", "Bandit", "Mercenary", "ThiefKing", "WulfDire", "WulfLeader", "Cook", "SkeletonArcher",
            "PirateGirl"));

    /// <summary>
    /// Only Fire.Arrow grows with the player; Mystics.Poison stays at 0, unlike in the challenge of
    /// the Rogues.
    /// </summary>
    public void ChallengeHeroAcademy(ChallengeHeroEvent fired) => Fill(fired, CreatureFaction.Academy, "fire",
        [
            new("Mystics.Poison", 0, 0), new("Fire.Arrow", ChallengeGetDamageSpelllevel(), 0), new("Darkness.BlackSpot", 0, 0),
            new("Courage.Boost", 0, 0), new("Fire.Shield", 0, 0), new("Darkness.DestroyArmor", 0, 0),
        ],
        MakeArmy(0, 150, 90,
            "Student", "Smith", "Monk", "Infernal", "Guardian", "Pyromancer", "Assassin", "Arbalester", "GolemFire", "Mage"));

    /// <summary>
    /// Three spells grow with the player here: Ice.Shard, Fire.Arrow and Mystics.Poison.
    /// </summary>
    public void ChallengeHeroOrc(ChallengeHeroEvent fired) => Fill(fired, CreatureFaction.Orcs, "totem",
        [
            new("Ice.Shard", ChallengeGetDamageSpelllevel(), 0), new("Fire.Arrow", ChallengeGetDamageSpelllevel(), 0),
            new("Nature.Slow", 0, 0), new("Darkness.BlackSpot", 0, 0), new("Rage.Furiosity", 0, 0), new("Ice.Shield", 0, 0),
            new("Nature.Resurrect", 0, 0), new("Mystics.Poison", ChallengeGetDamageSpelllevel(), 0),
        ],
        MakeArmy(0, 150, 90,
            "Ent", "Goblin", "GoblinBeer", "Ogre", "GoblinSling", "GoblinIce", "Orc", "Arbalester", "Assassin", "OrcShaman"));

    /// <summary>
    /// Ice.Shard and Fire.Arrow grow with the player, while Mystics.Poison stays at 0.
    /// </summary>
    public void ChallengeHeroUndead(ChallengeHeroEvent fired) => Fill(fired, CreatureFaction.Undead, "totem",
        [
            new("Darkness.BlackSpot", 0, 0), new("Ice.Shard", ChallengeGetDamageSpelllevel(), 0), new("Nature.Slow", 0, 0),
            new("Mystics.Weakness", 0, 0), new("Mystics.Poison", 0, 0), new("Darkness.Teleport", 0, 0),
            new("Fire.Arrow", ChallengeGetDamageSpelllevel(), 0), new("Rage.Furiosity", 0, 0),
        ],
        MakeArmy(0, 150, 90,
            "SkeletonArcher", "GhostShooter", "Assassin", "Skeleton", "Ghost", "Zombie", "SkeletonHard", "GhostDreadful", "SoulReaper"));

    /// <param name="effects">The symbol next to the hero in the start popup.</param>
    /// <param name="spells">Spells that the hero has even if the player doesn't know them.</param>
    private static void Fill(
        ChallengeHeroEvent fired, CreatureFaction faction, string effects, SimpleSpellData[] spells, DungeonData army)
    {
        // The skin's name is put together from the faction, such as "RoguesCommon" for
        // CreatureFaction.Rogues, so a new faction needs a skin named in this way.
        var hero = new ChallengeHeroData
        {
            effects = effects,
            skinId = faction + "Common",
            coeffGold = GoldOfHeroes,
            indexFactions = (int)faction,
            dataPlayer = army,
        };
        // Done after the initializer because GetSpellNames is called on the finished hero. If it
        // returns null, the hero gets just the spells of the challenge.
        hero.spell = ResolveSpells(hero.GetSpellNames() ?? [], spells);
        fired.challengeHeroData = hero;
    }

    /// <summary>The settings for the hero's army: five stacks, two of them ranged.</summary>
    private static DungeonData MakeArmy(int minLeadership, int maxLeadership, int leadershipPerLevel, params string[] creatures) =>
        new()
        {
            minStacks = 5,
            maxStacks = 5,
            minRangedStacks = 2,
            maxRangedStacks = 2,
            minStackLeadership = minLeadership,
            maxStackLeadership = maxLeadership,
            leadershipBonus = leadershipPerLevel,
            creatures = [.. creatures.Select(name => new DungeonCreatureData(name, 1))],
        };

    /// <summary>The level of the hero's damage spells.</summary>
    internal static int ChallengeGetDamageSpelllevel() => Player.current.level switch
    {
        > 35 => 3,
        > 22 => 2,
        > 12 => 1,
        _ => 0,
    };

    /// <summary>
    /// Combines the player's own spells of the hero's faction with those of the challenge. The player's take precedence.
    /// </summary>
    internal static IPlayerSpellData[] ResolveSpells(
        IEnumerable<IEnumerable<string>> names, IEnumerable<IPlayerSpellData> challengeSpells)
    {
        // Own spells come first, in the order of the names; names for which the player has no
        // spell available are skipped.
        var spells = new List<IPlayerSpellData>();
        foreach (var name in names.SelectMany(group => group))
            if (Player.current.GetAvailableSpellNew(name) is { } own)
                spells.Add(own);
        // A challenge spell is added only if its name isn't in the list yet. If the player owns
        // Fire.Arrow and the challenge brings Fire.Arrow and Nature.Slow, the result is the
        // player's Fire.Arrow followed by the challenge's Nature.Slow.
        foreach (var spell in challengeSpells)
            if (!spells.Exists(known => known.name == spell.name))
                spells.Add(spell);
        return [.. spells];
    }

    /// <summary>
    /// The last argument is the number of stacks that the player must meet: 3 for mages, 4 for
    /// warriors, and 5 for defenders and archers.
    /// </summary>
    public void DungeonLimited1(DungeonLimitedEvent fired) => Fill(fired, CreatureProfession.Mage, 3);
    public void DungeonLimited2(DungeonLimitedEvent fired) => Fill(fired, CreatureProfession.Warrior, 4);
    public void DungeonLimitedDefender(DungeonLimitedEvent fired) => Fill(fired, CreatureProfession.Defender, 5);
    public void DungeonLimitedArcher(DungeonLimitedEvent fired) => Fill(fired, CreatureProfession.Archer, 5);

    /// <param name="stacks">The required number of stacks of the profession.</param>
    private static void Fill(DungeonLimitedEvent fired, CreatureProfession profession, int stacks)
    {
        // The translated title goes into the data and into the negative text. Both message keys
        // name DungeonLimited1 outright, so the four dungeons share the texts and differ only in
        // number and title.
        var title = Localization.GetMessage($"CreatureAttributes.{profession}.Title");
        // For DungeonLimited2 this gives typeClass "warrior" and minCountType 4. The invariant
        // lower case keeps typeClass the same in every language of the device.
        fired.data = new DungeonLimitedData
        {
            typeClass = profession.ToString().ToLowerInvariant(),
            profession = profession,
            goldCoeff = GoldOfProfessions,
            minCountType = stacks,
            translateProfession = title,
            negativeText = Localization.GetMessageFormat("AdventureWorldMapScript.DungeonLimited1.1", stacks, title),
            positiveText = Localization.GetMessage("AdventureWorldMapScript.DungeonLimited1.2"),
        };
    }
}
