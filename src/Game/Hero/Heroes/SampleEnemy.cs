/*
 * Parses a fixed JSON profile with the same DuelsEnemy.Read call that HeroProfilePopup uses for a
 * server's answer, so examples exercise that parsing too.
 */
namespace Hexbanner;

/// <summary>An opponent with a full squad, for examples and tests.</summary>
internal static class SampleEnemy
{
    /// <summary>
    /// Parses anew on each call, so a caller may change its result, as ShowBot does. Three items
    /// are worn, which leaves other slots empty on the sheet.
    /// </summary>
    public static DuelsEnemy Make() => DuelsEnemy.Read(JValue.FromJson("""
        {
          "id": 7, "name": "Runa Crow", "clanName": "Salt and Pepper", "level": 26, "xp": 742000, "rating": 1460, "mana": 14,
          "faction": "Pirates", "currentSkin": "PiratesCaptainHook", "endTimeBlessing": 5000,
          "army": [{"id": "Cook", "count": 60}, {"id": "Pirate", "count": 41}, {"id": "PirateGirl", "count": 30}, {"id": "Shipboy", "count": 88}, {"id": "Healer", "count": 12}],
          "spells": {"Courage.Boost": 2, "Courage.Cannon": 4, "Courage.Brew": 0, "Fire.Shield": 1, "Mystics.Weakness": 6},
          "creatureFactionCount": {"Pirates": 11, "Knights": 4, "Northern": 6, "Orcs": 1},
          "equippedItems": [{"name": "WeaponCrossbow", "level": 3, "amount": 1}, {"name": "BootsGold", "level": 0, "amount": 1}, {"name": "AmuletWarrior", "level": 0, "amount": 30}]
        }
        """), true);
}
