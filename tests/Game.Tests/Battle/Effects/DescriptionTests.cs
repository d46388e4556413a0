/*
 * Checks how descriptions replace tokens in a text with numbers from actions, passive features and
 * spells. Each description object holds the tokens it looks for and the source of its values;
 * ProcessDescription returns the filled text. Tokens without a value, or texts that belong to
 * another passive, stay as they are.
 */
namespace Hexbanner.Tests;

public class DescriptionTests : EffectTest
{
    /// <summary>The damage for a stack of 10 with a damage factor, and for a single creature outside of a battle.</summary>
    [Theory]
    [InlineData(2, 4, 0.5f, "30–60", "2–4")]
    [InlineData(3, 3, 0f, "30", "3")]
    [InlineData(1, 1, 0.25f, "12", "1")]
    public void DescriptionsShowTheDamageOfTheWholeStack(int minimum, int maximum, float bonus, string inBattle, string outside)
    {
        // The numbers are count × damage × (1 + bonus), so 10 × 2 × 1.5 = 30, and 12.5 becomes 12.
        // Equal ends are written as one number.
        Apply(new AttackEffect { bonus = bonus });
        var blow = new ActionMelee { damage = new() { minValue = minimum, maxValue = maximum } };
        var text = new CreatureActionDescriptionActionMeleeDamage { action = blow, template = "#D#" };
        // The token appears twice because each occurrence must be replaced.
        Assert.Equal($"{inBattle} and {inBattle}", text.ProcessDescription("#D# and #D#", null, stack));
        Assert.Equal(outside, text.ProcessDescription("#D#", null, null));
    }

    [Fact]
    public void MissingValuesLeaveTheirTokens()
    {
        var text = new CreatureActionDescriptionActionRangedDamage
        {
            action = new ActionRanged { range = 7 },
            template = "#D#",
            range = "#R#",
            radius = "#A#",
            turns = "#T#",
        };
        // A range of 7 puts 6 in place of the range token and 7 in place of the radius token.
        // Damage and turns are not set here, so their tokens remain.
        Assert.Equal("#D# 6 7 #T#", text.ProcessDescription("#D# #R# #A# #T#", null, null));
    }

    /// <summary>
    /// Each kind turns its factor into a percentage in its own way: 1.5 shows the excess of 50,
    /// 0.75 the loss of 25, and a bonus of 0.3 the total of 130. A value of 0.125 is either rounded
    /// to the even 12 or shown as 12.5.
    /// </summary>
    private static readonly Dictionary<string, (CreaturePassiveDescription Passive, string Expected)> passives = new()
    {
        ["excess"] = (new CrusherPassiveDescription { feature = new() { factor = 1.5f }, factor = "#" }, "50"),
        ["loss"] = (new SteelShieldPassiveDescription { feature = new() { damageFactor = 0.75f }, factor = "#" }, "25"),
        ["pair"] = (
            new DeftPassiveDescription { feature = new() { minLevel = 2, maxLevel = 3 }, chance = "?", levels = "#" },
            "2–3"),
        ["aim"] = (new SightingShotPassiveDescription { feature = new() { damageBonus = 0.3f }, bonusDamage = "#" }, "130"),
        ["half to even"] = (
            new BattleResolveFeaturePassiveDescription { feature = new() { maxFactor = 0.125f }, factor = "#" }, "12"),
        ["fraction"] = (new WoodenPassiveDescription { feature = new() { woodenFactor = 0.125f }, factor = "#" }, "12.5"),
    };

    public static TheoryData<string> passiveNames => new(passives.Keys);

    [Theory, MemberData(nameof(passiveNames))]
    public void PassiveDescriptionsContainTheirNumbers(string name)
    {
        var (passive, expected) = passives[name];
        // A passive fills only texts requested under its own id, so the same token stays untouched
        // for "Other".
        passive.passive.id = "Mine";
        Assert.Equal(expected, passive.ProcessDescription("Mine", "#"));
        Assert.Equal("#", passive.ProcessDescription("Other", "#"));
    }

    [Theory]
    [InlineData(new[] { 3, 3, 2, 2, 2, 2 }, "1–2 3–6")]
    [InlineData(new[] { 3, 2, 2, 2, 2, 2 }, "1 2–6")]
    public void TeleportDescriptionsNameTheCreatureLevels(int[] reach, string expected)
    {
        // Position i of the array belongs to creature level i + 1, and its value says which token
        // lists that level. With 3, 3, 2, 2, 2, 2 the triple token becomes 1–2 and the double
        // token 3–6; a single level is written without a dash.
        var text = new SpellDescriptionTeleport
        {
            actionTeleport = new() { levels = [new() { lvls = reach }] },
            minLevel = 1,
            maxLevel = 6,
            tripleCell = "#3#",
            doubleCell = "#2#",
        };
        Assert.Equal(expected, text.ProcessDescription(4, 1, "#3# #2#"));
    }
}
