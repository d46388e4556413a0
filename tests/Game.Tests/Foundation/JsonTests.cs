/*
 * Pins down how JSON is read and written, mostly by comparing strings. Many tests go from text
 * through JValue.FromJson to ToJson, so a change in the reader or the writer breaks them. Others
 * start from plain values in a JObject or JArray and read them back through typed accessors, which
 * decide between converting, falling back to a default and throwing. The last tests cover stored
 * JSON text, which must follow later changes to its object, and characters that have to be
 * escaped.
 */
using System.Text;

namespace Hexbanner.Tests;

public class JsonTests : GameTest
{
    /// <summary>
    /// Whole numbers keep their digits beyond the int range, but a number too large to hold reads
    /// as 0. A fraction or exponent makes a double, written with up to 15 significant digits and at
    /// least one decimal, so 1e2 becomes 100.0; from 1e15 on the exponent form is used. The reader
    /// accepts single quotes, comments and text after the first value. A repeated key takes its
    /// last value but stays in its first place.
    /// </summary>
    [Theory]
    [InlineData("5", "5")]
    [InlineData("5.0", "5.0")]
    [InlineData("-0.5", "-0.5")]
    [InlineData("1e2", "100.0")]
    [InlineData("2147483648", "2147483648")]
    [InlineData("99999999999999999999", "0")]
    [InlineData("1e999", "0")]
    [InlineData("0.1234567890123456789", "0.123456789012346")]
    [InlineData("100000000000000.0", "100000000000000.0")]
    [InlineData("1e15", "1E+15")]
    [InlineData("0.0001", "0.0001")]
    [InlineData("0.00001", "1E-05")]
    [InlineData(" { 'a' : [ true , false , null , { } , [ ] ] } ", "{\"a\":[true,false,null,{},[]]}")]
    [InlineData("[1, // one\n /* two */ 2]", "[1,2]")]
    [InlineData("{\"a\":1,\"b\":2,\"a\":3} and more", "{\"a\":3,\"b\":2}")]
    [InlineData("\"\\u00e9\\/\\n\\\"é😀\"", "\"\\u00E9/\\n\\\"\\u00E9\\uD83D\\uDE00\"")]
    public void JsonIsReadAndWritten(string text, string written) =>
        Assert.Equal(written, JValue.FromJson(text)!.ToJson());

    /// <summary>
    /// Absent text and the literal null both give a C# null rather than a JValue, so a caller can't
    /// tell them apart.
    /// </summary>
    [Theory]
    [InlineData(null)]
    [InlineData("")]
    [InlineData(" \n // nothing")]
    [InlineData("null")]
    public void EmptyJsonReadsAsNull(string? text) => Assert.Null(JValue.FromJson(text));

    /// <summary>
    /// Lines and columns count from 1, and the column starts again after a line break. In the first
    /// case the 2 is the fifth character of the second line. Input that ends too early is reported
    /// one column past its end: the nine characters of {"a":[1,2 give column 10. A leading zero is
    /// a number of its own, so in [01] it is the 1 that is refused.
    /// </summary>
    [Theory]
    [InlineData("{\"a\":1,\n\"b\" 2}", "Invalid token '2' in input string (line 2, column 5)")]
    [InlineData("[1,]", "Invalid token ']' in input string (line 1, column 4)")]
    [InlineData("[01]", "Invalid token '1' in input string (line 1, column 3)")]
    [InlineData("{a:1}", "Invalid character 'a' in input string (line 1, column 2)")]
    [InlineData("[trux]", "Invalid character 'x' in input string (line 1, column 5)")]
    [InlineData("[\"a\nb\"]", "Invalid character '\n' in input string (line 1, column 4)")]
    [InlineData("{\"a\":[1,2", "Input doesn't evaluate to proper JSON text (line 1, column 10)")]
    [InlineData("\"\\u12", "Input doesn't evaluate to proper JSON text (line 1, column 6)")]
    [InlineData("[1 /* 2]", "Input doesn't evaluate to proper JSON text (line 1, column 9)")]
    public void JsonErrorsNameTheLineAndColumn(string text, string message) =>
        Assert.Equal(message, Assert.Throws<JsonException>(() => JValue.FromJson(text)).Message);

    [Fact]
    public void TooDeeplyNestedJsonIsRefused()
    {
        // Nesting of exactly MaxDepth must still pass. The million brackets below must end in a
        // JsonException, because a stack overflow in a recursive reader would end the process and
        // could not be caught.
        var deepest = new string('[', JsonTokenizer.MaxDepth) + new string(']', JsonTokenizer.MaxDepth);
        Assert.Equal(deepest, JValue.FromJson(deepest)!.ToJson());
        Assert.Throws<JsonException>(() => JValue.FromJson(new string('[', 1_000_000)));
    }

    [Fact]
    public void NewKeysTakeThePlaceThatWasFreedLast()
    {
        var map = new JObject { ["a"] = 1, ["b"] = 2, ["c"] = 3, ["d"] = 4 };
        map.Remove("a");
        map.Remove("c");
        // Freed places are reused last in, first out: e takes the place of c, f that of a, and g
        // finds none free and goes to the end. The written order is therefore not the order of
        // insertion.
        map["e"] = 5;
        map["f"] = 6;
        map["g"] = 7;
        Assert.Equal("{\"f\":6,\"b\":2,\"e\":5,\"d\":4,\"g\":7}", map.ToJson());
    }

    [Fact]
    public void PlainValuesConvertToJson()
    {
        // A null string and DateTime.MinValue both become null. The float is widened to a double
        // before it is written, which brings out the digits behind 0.1.
        var map = new JObject
        {
            ["text"] = (string?)null,
            ["never"] = DateTime.MinValue,
            ["date"] = new DateTime(2021, 3, 4, 5, 6, 7, DateTimeKind.Utc),
            ["float"] = 0.1f,
            ["long"] = (1L << 32) + 1,
        };
        Assert.Equal(
            "{\"text\":null,\"never\":null,\"date\":\"2021-03-04T05:06:07.0000000Z\"," +
            "\"float\":0.100000001490116,\"long\":4294967297}", map.ToJson());
        // Reading as int keeps the low 32 bits, so 2^32 + 1 comes back as 1 without an exception.
        Assert.Equal(1, map.Int("long"));
        Assert.Equal(new DateTime(2021, 3, 4, 5, 6, 7), map.DateTimeUtc("date"));
    }

    [Fact]
    public void InfinityAndNanAreWrittenAsZero()
    {
        Assert.Equal("[0.0,0.0]", new JArray { double.NaN, float.PositiveInfinity }.ToJson());
        // The replacement by zero isn't silent: an error that mentions NaN is reported, and the
        // test has to collect it.
        Assert.Contains("NaN", TakeErrors());
    }

    [Fact]
    public void MissingJsonKeysReadAsDefaultsAndWrongTypesThrow()
    {
        var json = JValue.FromJson("{'null':null,'part':2.9,'yes':true,'digits':'12','list':[{}],'zero':0.0}");
        // The default 5 counts for an absent key, while an explicit null reads as 0. Fractions are
        // cut, so 2.9 gives 2, and true gives 1.
        Assert.Equal([5, 0, 2, 1], new[] { "missing", "null", "part", "yes" }.Select(key => json.Int(key, 5)));
        // A string of digits is not parsed as a number.
        Assert.Throws<InvalidCastException>(() => json.Int("digits", 5));
        // Unlike Int, Bool returns the default for an explicit null.
        Assert.True(json.Bool("null", true));
        Assert.False(json.Bool("zero", true));
        Assert.Equal([null, null, "2.9", "true", "12"],
            new[] { "missing", "null", "part", "yes", "digits" }.Select(key => json.String(key)));
        // Text that is no date gives the default DateTime instead of throwing.
        Assert.Equal(default, json.DateTimeUtc("digits"));
        Assert.Equal(7, ((JValue?)null).Int("any", 7));
        Assert.Throws<InvalidCastException>(() => json.Array("list").Int("any"));
        Assert.Null(json.IntOrNull("null"));
        // EnsureArray puts a new array in the place of the null, so the second call finds the same
        // instance. A value of another type is not replaced but makes the call throw, as the next
        // line shows.
        Assert.Same(json.EnsureArray("null"), json.EnsureArray("null"));
        Assert.Throws<InvalidCastException>(() => json.EnsureObject("list"));
        // AppendExtra overwrites the value of a key that exists, without moving it, and puts new
        // keys behind.
        Assert.Equal("{\"a\":1,\"b\":3,\"c\":4}",
            JValue.FromJson("{'a':1,'b':2}").AppendExtra(JValue.FromJson("{'b':3,'c':4}"))!.ToJson());
    }

    [Fact]
    public void JsonArraysConvertFromAndToCollections()
    {
        // A converter that returns false drops its element: of 1 to 4 just 2 and 4 reach the
        // array.
        static bool Even(int n, out JValue? node)
        {
            node = n;
            return n % 2 == 0;
        }
        static bool Int(JValue? node, out int n)
        {
            n = node.Int();
            return true;
        }
        var numbers = new List<int> { 9 };
        // Fill appends to the list and doesn't clear it, so the 9 stays in front.
        new JArray().AddRange([1, 2, 3, 4], Even).Fill(numbers, Int);
        Assert.Equal([9, 2, 4], numbers);
    }

    [Fact]
    public void AnObjectThatKeepsItsJsonIsSerializedAgainAfterAChange()
    {
        var kept = new JObject { ["a"] = 1 }.KeepJson();
        var reply = new JObject { ["kept"] = kept, ["b"] = 2 };
        // Writing the reply first makes the kept object produce its text once. Without this step
        // the changes below would not show whether an outdated text is written again.
        Assert.Equal("{\"kept\":{\"a\":1},\"b\":2}", reply.ToJson());
        kept["a"] = 3;
        kept["c"] = 4;
        Assert.Equal("{\"a\":3,\"c\":4}", kept.ToJson());
        kept.KeepJson().Remove("a");
        Assert.Equal("{\"c\":4}", kept.ToJson());
    }

    /// <summary>The whole Unicode range survives, whatever the writer escapes.</summary>
    [Fact]
    public void EveryCharacterSurvivesAJsonRoundTrip()
    {
        var all = new StringBuilder();
        // The counter is an int because a char would wrap round to 0 after char.MaxValue and the
        // loop would not end. The text also holds surrogates without a partner, which must survive
        // as well.
        for (var unit = 0; unit <= char.MaxValue; unit++)
            all.Append((char)unit);
        var written = ((JValue)all.ToString()).ToJson();
        // The written text must consist of printable ASCII alone, so control characters and
        // everything above the tilde have to be escaped.
        Assert.DoesNotContain(written, letter => letter is < ' ' or > '~');
        Assert.Equal(all.ToString(), JValue.FromJson(written)!.ToString());
    }
}
