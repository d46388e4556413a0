/*
 * Supplies two treasure challenges with their armies, help texts and prizes. When a challenge
 * event fires, its method builds the list of battles with Battle and stores it in the event
 * through Fill. The matching Complete method gets the event after the win, prepares the prize
 * first and only then shows it, one awaited popup after another. The first prize is the content of
 * a small premium chest, the second a sword.
 */
using System.Collections;

namespace Hexbanner;

// The settings and rewards of the two treasure challenges.
public sealed partial class AdventureWorldMapScript
{
    private static readonly TimeSpan restOfTreasures = TimeSpan.FromHours(1);

    /// <summary>Multiplies the gold for each battle.</summary>
    private const float GoldOfTreasures = 1.5f;

    /// <summary>
    /// Each pair becomes its own stack, and equal names aren't merged: the two Bandit entries of
    /// the first battle are two stacks of 2, not one of 4. Creature, bundle and picture names are
    /// plain strings, so the compiler won't catch a misspelt one.
    /// </summary>
    public void ChallengeTreasure1(ChallengeTreasureEvent fired) => Fill(fired,
    [
        Battle("WorldMapObjs1", "army_bandit",
            ("Wulf", 2), ("Bandit", 2), ("Bandit", 2), ("ArcherVagabond", 2), ("ArcherVagabond", 2)),
        Battle("WorldMapObjs2", "army_goblinbeer",
            ("GoblinYoung", 4), ("GoblinSling", 3), ("GoblinSling", 3), ("GoblinBeer", 2), ("GoblinBeer", 2)),
        Battle("WorldMapObjs2", "army_ghost",
            ("Ghost", 2), ("SkeletonArcher", 4), ("SkeletonArcher", 4), ("Zombie", 3), ("Zombie", 3)),
        Battle("WorldMapObjs1", "army_smith",
            ("Smith", 3), ("ArcherVagabond", 5), ("ArcherVagabond", 5), ("Peasant", 7), ("Peasant", 7)),
        Battle("WorldMapObjs1", "army_golem",
            ("Golem", 3), ("GhostShooter", 5), ("GhostShooter", 4), ("Ghost", 4), ("Ghost", 4)),
    ]);

    public void ChallengeTreasure2(ChallengeTreasureEvent fired) => Fill(fired,
    [
        Battle("WorldMapObjs1", "army_student",
            ("Student", 7), ("Pyromancer", 6), ("Pyromancer", 5), ("Student", 8), ("Student", 8)),
        Battle("WorldMapObjs3", "army_skeleton",
            ("Ghost", 7), ("SkeletonArcher", 12), ("SkeletonArcher", 12), ("Skeleton", 12), ("Skeleton", 11)),
        Battle("WorldMapObjs2", "army_monk",
            ("Peasant", 25), ("Healer", 8), ("Healer", 8), ("Monk", 9), ("Monk", 9)),
        Battle("WorldMapObjs1", "army_smith",
            ("Peon", 30), ("Smith", 14), ("Smith", 12), ("Archer", 20), ("Archer", 21)),
        Battle("WorldMapObjs1", "army_wolfleader",
            ("WulfLeader", 8), ("WulfDire", 10), ("WulfDire", 10), ("Wulf", 21), ("Wulf", 22)),
        Battle("WorldMapObjs1", "army_mercenary",
            ("Mercenary", 15), ("Bandit", 28), ("Bandit", 29), ("ArcherVagabond", 35), ("ArcherVagabond", 36)),
        Battle("WorldMapObjs1", "army_assassin",
            ("Assassin", 14), ("Guardian", 16), ("Guardian", 15), ("Assassin", 12), ("Assassin", 13)),
        Battle("WorldMapObjs2", "army_infernal",
            ("GhostShooter", 42), ("Infernal", 27), ("Infernal", 28), ("GhostShooter", 41), ("GhostShooter", 40)),
        Battle("WorldMapObjs3", "army_skeletonhard",
            ("SkeletonHard", 35), ("ArcherVagabond", 64), ("ArcherBandit", 47), ("Wulf", 49), ("Wulf", 48)),
        Battle("WorldMapObjs1", "army_golemfire",
            ("Ghost", 35), ("GolemFire", 22), ("GolemFire", 23), ("GhostShooter", 42), ("GhostShooter", 38)),
    ]);

    /// <summary>
    /// Both challenges share this cooldown and gold factor, so changing either constant affects
    /// both. The data object is built anew on each call and replaces what the event held.
    /// </summary>
    private static void Fill(ChallengeTreasureEvent fired, ChallengeTreasure[] battles)
    {
        fired.coolDown = restOfTreasures;
        fired.challengeData = new ChallengeTreasureData { coeffGold = GoldOfTreasures, challenge = battles };
    }

    /// <summary>
    /// Keeps the order of the army as written: ("Wulf", 2) in first place becomes the first enemy
    /// entry, with a count of 2.
    /// </summary>
    private static ChallengeTreasure Battle(string bundle, string picture, params (string Creature, int Count)[] army) =>
        new(bundle, picture, [.. army.Select(stack => new ChallengeTreasureDataEnemy(stack.Creature, stack.Count))]);

    public IEnumerator ChallengeTreasure1Help() => Explain("AdventureWorldMapScript.ChallengeTreasure1Help.1");
    public IEnumerator ChallengeTreasure2Help() => Explain("AdventureWorldMapScript.ChallengeTreasure2Help.1");

    /// <summary>
    /// Takes the full key because Text(1) called from here would take this method's name and look
    /// for "Explain.1".
    /// </summary>
    private static IEnumerator Explain(string key) => Utilities.WaitForPopup(AlertPopup.Create(Localization.GetMessage(key)));

    public IEnumerator ChallengeTreasure1Complete(ChallengeTreasureEvent won)
    {
        var results = ChestPremiumSmall.GenerateChestResultOld();
        // Cost and diamonds are logged as 0 because this chest is a prize and nothing is charged
        // for it here.
        var log = new JObject { ["id"] = ChestPremiumSmall.Id, ["cost"] = 0, ["diamonds"] = 0 };
        Chest.FillLog(log, results);
        // Logged before the first yield, so the entry doesn't depend on the player closing the
        // popups.
        Player.current.LogAction("chest", log);
        var reward = RewardPopup.Create(Text(1), won.bundleTreasure, "chest2");
        reward.OffsetImageToCenter();
        yield return Utilities.WaitForPopup(reward);
        yield return null;
        // Keeps the default type, Creatures, unlike the prison scene, which passes its own.
        var content = ShowResults(won.resultPopupPrototype, results);
        content.openChest = "chest2_open";
        yield return Utilities.WaitForPopup(content);
    }

    public IEnumerator ChallengeTreasure2Complete(ChallengeTreasureEvent won)
    {
        var sword = Item.Find("WeaponSwordRed")!;
        // The sword is added before the popup appears, so owning it doesn't depend on how the
        // popup is closed. AddItem returns the player's own item, which AskToWear needs at the
        // end, while the hint describes the general definition found above.
        var given = Player.current.AddItem(sword, ItemSource.Chest)!;
        var reward = RewardPopup.Create(Text(1), won.bundleTreasure, "weapon_sword_red");
        reward.OffsetImageToCenter();
        reward.SetHint(sword.GetHint(null, 0), () => CommonUI.current.MakeItemInfoPopup(null, sword, 0, true));
        yield return Utilities.WaitForPopup(reward);
        yield return AskToWear(given);
    }
}
