namespace Hexbanner;

public enum BattlepassSlotStatus { Unknown = -1, Locked, Accepted, Available, AvailableBuy }

/// <summary>The kinds of rewards on the track of the battle pass.</summary>
public enum TypeSlot
{
    UnknownPremium = -2, UnknownFree, None, Gold, Diamonds, CreatureRare, CreatureElite, CreatureLegend, CreatureSpecial, AmuletGold,
    AmuletSilver, GrindStone,
}

/// <summary>A kind of reward with its amount, as the server tells it.</summary>
public readonly record struct PassReward(TypeSlot kind, int amount)
{
    /// <summary>For a random creature, the sprite is the name of one that stands for its rareness.</summary>
    private static readonly (string Sprite, string Title, int Rarity)[] looks =
    [
        ("", "", 0),
        ("gold_bag", "AutoBattleRewardPopup.VictoryGoldText0", 4),
        ("jem_bag", "AdditionalTexts.PurseOfCrystals", 2),
        ("Healer", "BattlepassSlot.RandomRareCreature", 2),
        ("Champion", "BattlepassSlot.RandomEliteCreature", 3),
        ("Titan", "ComplexBundleChest.RandomLegendaryCreature", 4),
        ("Unicorn", "ComplexBundleChest.RandomSpecial", 1),
        ("amulet_gold", "Items.CraftGold.Title", 4),
        ("amulet_silver", "Items.CraftSilver.Title", 3),
        ("question_stone", "BattlepassSlot.RandomGrindstones", 3),
    ];

    public bool isKnown => kind is > TypeSlot.None and <= TypeSlot.GrindStone;

    private bool isCreature => kind is >= TypeSlot.CreatureRare and <= TypeSlot.CreatureSpecial;

    public string title => isKnown ? Utilities.Capitalize(Localization.GetMessage(looks[(int)kind].Title)) : "";

    public string GetAmountText() => kind is TypeSlot.Gold or TypeSlot.Diamonds ? Tables.FormatAmount(amount) : "×" + amount;

    /// <summary>Reads [kind, amount] or [kind, amount, status]; null when it isn't that.</summary>
    public static PassReward? Read(JValue? value, int length) => value is JArray pair && pair.Count == length
        ? new PassReward((TypeSlot)pair[0].Int(), pair[1].Int())
        : null;

    public void ShowOn(ThingTile tile)
    {
        var (sprite, _, rarity) = looks[(int)kind];
        var creature = isCreature ? CreatureMetadata.Find(sprite)! : null;
        tile.Show(creature?.iconSpriteBundle ?? QvSpriteBundle.Load("Shop"), creature?.iconSprite ?? sprite, rarity, fills: isCreature);
        // A silhouette, because any creature can come.
        tile.picture.color = isCreature ? CreatureGood.shadow : Color.white;
        tile.count = GetAmountText();
        var hint = new Hint(title, isCreature ? Localization.GetMessageFormat("BattlepassSlot.Creatures", amount) : "");
        tile.Tap = () => AlertPopup.Create(hint.message);
        tile.button.Explain(() => hint);
    }
}
