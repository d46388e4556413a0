/*
 * Puts the dialogue texts of both languages, one after another, into a chat bubble and counts the
 * lines they wrap to. Texts that need more than three are collected, so a failure names them all.
 */
namespace Hexbanner.Tests;

public class StoryTextTests : GameTest
{
    /// <summary>The number of lines that fit the bubble of a dialogue.</summary>
    private const int MaxLines = 3;

    [Theory]
    [InlineData("en", "AdventureWorldMapScript")]
    [InlineData("ru", "AdventureWorldMapScript")]
    [InlineData("en", "AdditionalContentMapScript")]
    [InlineData("ru", "AdditionalContentMapScript")]
    public void EveryLineFitsItsBubble(string language, string file)
    {
        var texts = new LocaleDataResources();
        texts.Read(Resources.Load<string>($"Localization/{language}/{file}")!, file + ".json");
        var bubble = EngineObject.Instantiate(Templates.Load<ChatMessage>("Ui/ChatMessage")!);
        Run(2);
        var tooLong = new List<string>();
        foreach (var (key, text) in texts.strings)
        {
            bubble.text.text = text;
            // Keys with ".Challenge" in them are exempt from the limit.
            if (!key.Contains(".Challenge") && bubble.text.lineCount > MaxLines)
                tooLong.Add(key);
        }
        Assert.Empty(tooLong);
    }
}
