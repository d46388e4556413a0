namespace Hexbanner;

public sealed partial class Player
{
    public const int LeadershipPerLevel = 50;

    private const int LeadershipBase = 150;

    /// <summary>The highest level that the server allows, limited to the existing ones.</summary>
    private int maxLevel => Math.Clamp(this.GetMaxLevel(), 0, Tables.Levels.Length - 1);

    /// <summary>Experience has no use any more, and isn't promised.</summary>
    public bool isAtLastLevel => level >= maxLevel;

    public void AddXP(int amount)
    {
        if (amount <= 0)
            return;
        xp = Math.Min(AddSafely(xp, amount), Tables.Levels[maxLevel].XP);
        onXPChanged.Fire(this);
    }

    /// <summary>The number of levels that the player has enough experience for and hasn't been raised to yet.</summary>
    public int ShouldLevelUp()
    {
        var reached = Array.FindIndex(Tables.Levels, Math.Min(level, Tables.Levels.Length), row => row.XP > xp);
        if (reached < 0)
            reached = Tables.Levels.Length - 1;
        return Math.Max(0, Math.Min(reached, maxLevel) - level);
    }

    public bool LevelUp()
    {
        if (level >= maxLevel)
            return false;
        level++;
        LogAction("level", new JObject { ["level"] = level.ToString() });
        onLevelChanged.Fire(this);
        RefreshFactions();
        PlatformExtrasManager.LogLevel(level);
        return true;
    }

    /// <summary>
    /// The leadership for this kind of creature. Divided by the leadership of one creature, it gives the size of the largest
    /// stack.
    /// </summary>
    public int GetLeadership(CreatureProfession profession, int preset) =>
        GetAttributeValue(CreatureMetadata.LeadershipAttributes[(int)profession], preset);

    public int GetAttributeValue(PlayerAttribute attribute, int preset)
    {
        var place = Array.IndexOf(Tables.PlayerAttributes, attribute);
        if (place < 0)
            return 0;
        CalculateAttributesValues(this, _attributeValues, preset);
        return _attributeValues[place];
    }

    /// <summary>
    /// Calculates the attributes of a hero from his level, blessing and equipment, in the order of
    /// <see cref="Tables.PlayerAttributes"/>.
    /// </summary>
    public static void CalculateAttributesValues<THero>(THero hero, int[] values, int preset)
        where THero : IPlayerProvider, IBlessBonus, IItemProvider
    {
        var bonus = (int)current.blessing.GetBonusValue(BlessBonusType.ExtraLeadership, hero.blessPoints, hero.self);
        Array.Fill(values, LeadershipBase + LeadershipPerLevel * hero.level + bonus);
        foreach (var slot in Tables.ItemSlots)
        {
            if (hero.GetEquippedItem(slot, preset) is not { item: { } item } worn)
                continue;
            for (var i = 0; i < item.attributes.Length; i++)
                AddBonus(values, item.attributes[i].attribute, item.GetValueAttributes(i, worn, -1));
        }
    }

    private static void AddBonus(int[] values, PlayerAttribute attribute, int value)
    {
        // A bonus to the base leadership counts for all professions.
        for (var i = 0; i < values.Length; i++)
            if (attribute == PlayerAttribute.LeadershipBase || Tables.PlayerAttributes[i] == attribute)
                values[i] += value;
    }
}
