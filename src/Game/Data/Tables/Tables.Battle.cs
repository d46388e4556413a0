namespace Hexbanner;

public static partial class Tables
{
    /// <summary>Spells that are cast without choosing an enemy or an ally, and healing spells.</summary>
    public static readonly string[] SpellsEnemyNonTarget = ["Fire.Rain"];
    public static readonly string[] SpellsAllyNonTarget =
        ["Darkness.Teleport", "Fire.Infernal", "Ice.Trap", "Fire.Trap", "Rage.Inspiration", "Fire.Golem"];
    public static readonly string[] SpellsHeal = ["Nature.Resurrect", "Nature.ResurrectMass", "Courage.Supply"];

    /// <summary>Used until the server has sent the time limits for turns.</summary>
    public static readonly TurnTimeData TurnTime = new(-3, -3, -3, -3, -3, -3, -3, -3, -3, -3, -3);

    /// <summary>In ascending order of danger; the last level has no upper limit.</summary>
    public static readonly BattleDangerInfo[] BattleDanger =
    [
        new("icon_battle_1", 0.6f), new("icon_battle_2", 0.85f), new("icon_battle_3", 1.05f),
        new("icon_battle_4", 1.3f), new("icon_battle_5", 0),
    ];

    /// <summary>The slot of each stack, indexed by the number of stacks minus one.</summary>
    public static readonly int[][] UnitPlacement =
    [
        [0], [1, 2], [3, 0, 4], [3, 1, 2, 4], [3, 1, 0, 2, 4], [5, 3, 1, 2, 4, 6], [5, 3, 1, 0, 2, 4, 6],
    ];

    /// <summary>The AI weights of a berserk creature, by the class of its target.</summary>
    public static readonly int[] WeightBerserkMode = [100, 50, 25, 5];

    /// <summary>Named groups of creature classes, used by the rules.</summary>
    public static readonly Dictionary<string, List<string>> CreatureGroups = new()
    {
        ["animals"] =
        [
            "WulfSnow", "WulfLeader", "WulfDire", "Wulf", "Bear", "Bat", "Frogman", "Unicorn", "Horned",
            "Cerberus", "DragonEmerald", "DragonBlack",
        ],
        ["stoned"] = ["Golem", "GolemFire", "GolemSnow", "Cyclops"],
        ["skeletons"] = ["Skeleton", "SkeletonHard", "SkeletonArcher", "DragonBone", "Leach"],
        ["burglarable"] = ["Peasant", "Peon", "Neophyte", "Student", "GoblinYoung"],
        ["burglars"] = ["Bandit", "ArcherBandit"],
        ["blackDragon"] = ["DragonBlack"],
        ["spirits"] = ["Infernal", "GhostShooter", "Ghost", "GhostDreadful", "Jinn"],
        ["wulfs"] = ["WulfSnow", "WulfLeader", "WulfDire", "Wulf"],
        ["ignoreAction"] = ["DiggerStone", "CyclopsStone"],
        ["extraAffected"] = ["Archdemon", "Illusionistess", "DragonBone", "Leach"],
    };

    /// <summary>The effects to which each passive ability makes a creature immune.</summary>
    public static readonly Dictionary<string, string[]> CreatureImmunities = new()
    {
        ["HardMind"] =
        [
            "CalypsoHypnosis", "RageBerserk", "NatureSleep", "DriadSleep", "MysticsDistraction", "MysticsWeakness",
            "Weakness", "WulfLeaderHowlInitiative", "WulfLeaderHowlAttack", "GoblinBottleWeakness",
            "PossessedControl", "ThiefKingControl", "DemonessControl",
        ],
        ["HardMindStoned"] =
        [
            "MysticsPoison", "WulfLeaderPoison", "PossessedBlood", "SpearmanPoisonSpear", "SkeletonArcherPoison",
            "Burn", "InfernalBurn", "StudentBurn", "PirateBurn", "AssassinPoison",
        ],
        ["Skeleton"] =
        [
            "NatureSleep", "DriadSleep", "MysticsPoison", "AssassinPoison", "PossessedBlood",
            "SpearmanPoisonSpear", "WulfLeaderPoison", "SkeletonArcherPoison",
        ],
        ["Undead"] = ["NatureSleep", "DriadSleep"],
        ["Bravery"] =
        [
            "GoblinSling", "Brigadier", "Fear", "WulfSnowBite", "WulfLeaderHowlInitiative", "WulfLeaderHowlAttack",
            "GuardianSnowInitiative",
        ],
        ["Ghost"] =
        [
            "Stun", "CannoneerStun", "MysticsPoison", "AssassinPoison", "PossessedBlood", "SpearmanPoisonSpear",
            "WulfLeaderPoison", "SkeletonArcherPoison", "InfernalBurn", "StudentBurn", "Burn", "PirateBurn",
        ],
        ["HardMindWooden"] = ["MysticsPoison", "AssassinPoison", "WulfLeaderPoison", "SkeletonArcherPoison"],
        ["Endurant"] =
        [
            "MysticsWeakness", "Weakness", "GoblinBottleWeakness", "WulfLeaderHowlInitiative",
            "WulfLeaderHowlAttack",
        ],
        ["Soaring"] = ["IceImmobilize", "Freeze"],
        ["Mechanism"] =
        [
            "MysticsPoison", "WulfLeaderPoison", "PossessedBlood", "SpearmanPoisonSpear", "SkeletonArcherPoison",
            "AssassinPoison",
        ],
    };

    /// <summary>The effects that are removed when a creature is called.</summary>
    public static readonly List<string> ActionDispelledEffects = ["IceTrapFreeze"];

    /// <summary>Possible rewards without a server.</summary>
    public static readonly List<string> OfflineCreatures =
        ["Elementalist", "Possessed", "WulfLeader", "GolemFire", "Orc"];
    public static readonly List<string> OfflineSpells =
    [
        "Ice.Shield", "Nature.Slow", "Ice.Shard", "Fire.Arrow", "Rage.Furiosity", "Fire.Infernal", "Courage.Cannon",
        "Rage.Berserk", "Mystics.Poison", "Mystics.Distraction",
    ];
}
