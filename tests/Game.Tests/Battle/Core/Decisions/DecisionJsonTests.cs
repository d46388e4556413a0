/*
 * Pins down the JSON form in which battle decisions are exchanged with peers. Known decisions are
 * written, compared as text and read back; damaged or local ones have to be read as None instead
 * of raising an error.
 */
namespace Hexbanner.Tests;

public class DecisionJsonTests
{
    private static readonly IntVector2 place = new(1, 2);

    /// <summary>
    /// The order of the keys counts because the text is compared. The last value is what WriteJson
    /// returns, which is false only for Wait among these rows.
    /// </summary>
    public static TheoryData<string, BattleDecision, bool> Written => new()
    {
        { """{"t":2,"tx":1,"ty":2}""", BattleDecision.Move(place), true },
        { """{"t":3}""", BattleDecision.Wait, false },
        { """{"t":5,"tx":1,"ty":2}""", BattleDecision.DefaultAction(place), true },
        { """{"t":6,"i":1,"tx":1,"ty":2}""", BattleDecision.SpecialAction(1, place), true },
        { """{"t":7,"s":"Ice.Trap"}""", BattleDecision.SpellAction("Ice.Trap", null), true },
        { """{"t":7,"s":"Ice.Trap","tx":1,"ty":2}""", BattleDecision.SpellAction("Ice.Trap", place), true },
        { """{"t":8,"tx":1,"ty":2}""", BattleDecision.Activate(place), true },
    };

    [Theory]
    [MemberData(nameof(Written))]
    public void DecisionsSurviveAJsonRoundTrip(string text, BattleDecision decision, bool hasMore)
    {
        var json = new JObject();
        Assert.Equal(hasMore, decision.WriteJson(json));
        Assert.Equal(text, json.ToJson());
        Assert.Equal(decision, BattleDecision.ReadJson(json));
    }

    /// <summary>
    /// A missing type, an unknown one and a local one end alike, even with valid coordinates.
    /// </summary>
    [Theory]
    [InlineData("""{}""")]
    [InlineData("""{"t":0}""")]
    [InlineData("""{"t":9}""")]
    [InlineData("""{"t":11,"tx":1,"ty":2}""")]
    [InlineData("""{"t":77}""")]
    public void LocalDecisionTypesAreNotAcceptedFromPeers(string text) => Assert.Equal(BattleDecision.None, Read(text));

    [Fact]
    public void MissingCoordinatesHaveDefaults()
    {
        Assert.Equal(BattleDecision.Move(IntVector2.zero), Read("""{"t":2}"""));
        // Half a position is no position: without "ty" the spell has no target, whereas a move
        // falls back to zero.
        Assert.Null(Read("""{"t":7,"s":"X","tx":3}""").target);
    }

    private static BattleDecision Read(string text) => BattleDecision.ReadJson((JObject)JValue.FromJson(text)!);
}
