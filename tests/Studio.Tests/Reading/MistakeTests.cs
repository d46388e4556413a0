namespace Hexbanner.Studio.Tests;

/// <summary>Whoever writes a recipe is told where the mistake is and what is allowed there.</summary>
public class MistakeTests
{
    private static readonly Dictionary<string, Action<RecipeLine>> Readers = new()
    {
        ["creature"] = line => FigureRules.Check(new Recipe(line)),
        ["shape"] = line => ShapeBook.All.DrawLine(new Picture(), line, new Recipe("any thing")),
        ["motion"] = line => Motion.Read(line),
        ["sprite"] = line => Painted(canvas => SpriteFile.Read(line).ForEach(s => s.Paint(canvas))),
        ["sound"] = line => SoundEffect.Read(line, "hits", -20, "dry").Render(),
        ["effect"] = line => Painted(canvas => Effect.Read(line).Paint(canvas, .3f)),
    };

    [Theory]
    [InlineData("creature", "Bob biped pal=knights hat=ketle", "no hat \"ketle\"", "kettle")]
    [InlineData("creature", "Bob bipde pal=knights", "no plan \"bipde\"", "biped")]
    [InlineData("creature", "Bob biped hut=kettle", "no key \"hut\"", "hat")]
    [InlineData("creature", "Bob biped pal=knihgts", "no pal \"knihgts\"", "knights")]
    [InlineData("creature", "Bob biped size=big", "size=\"big\"", "a number")]
    [InlineData("creature", "Bob biped skin=blu", "no colour \"blu\"", "blue")]
    [InlineData("shape", "blop skin 0,0 1,1", "no shape \"blop\"", "blob colour")]
    [InlineData("shape", "blob skin:furry 0,0 9,9 9,0", "no surface \"furry\"", "fur")]
    [InlineData("shape", "oval skin 0,0", "can't read", "oval colour x,y rx,ry")]
    [InlineData("shape", "blob skin 0,0 1;1 2,2", "can't read", "x,y")]
    [InlineData("shape", "use hat ketle", "no hat \"ketle\"", "kettle")]
    [InlineData("motion", "biped jump 1 | 0 | 0.5 torso:x | 1", "can't read", "part:degrees")]
    [InlineData("motion", "biped jump 1 | 0 =gloomy | 1", "no face \"gloomy\"", "calm")]
    [InlineData("sprite", "coin thingy coin 48", "no kind \"thingy\"", "thing")]
    [InlineData("sprite", "coin thing coyn 48", "no thing \"coyn\"", "coin")]
    [InlineData("sprite", "coin thing coin", "can't read", "thing[?key=value] size")]
    [InlineData("sprite", "go glyph flaming-arow #FFFFFF 40", "no icon \"flaming-arow\"", "flaming-arrow")]
    [InlineData("sprite", "go tile fier flame 40", "no school \"fier\"", "fire")]
    [InlineData("effect", "boom 1 200 | brust #FF0000", "no layer \"brust\"", "burst")]
    [InlineData("effect", "boom 1 200 | flash red", "no colour \"red\"", "#RRGGBB")]
    [InlineData("sound", "boom = nosie t=.1", "no layer \"nosie\"", "noise")]
    [InlineData("sound", "boom = noise tt=.1", "no key \"tt\"", "trem")]
    [InlineData("sound", "boom = modes m=wod", "no m \"wod\"", "wood")]
    [InlineData("sound", "boom = tone f=300-200", "f=\"300-200\"", "300>900")]
    [InlineData("sound", "boom = (+3 hal) noise", "no room \"hal\"", "hall")]
    [InlineData("sound", "boom = voice say=ax", "no vowel \"x\"", "e, i")]
    [InlineData("sound", "boom = play n=h4", "no note \"h4\"", "f#5")]
    public void RecipeErrorsNameTheLineAndTheAllowedValues(string kind, string text, string problem, string allowed)
    {
        Packages.Install();
        var mistake = Assert.Throws<RecipeError>(() => Readers[kind](new RecipeLine("/recipes/new.txt", 7, text))).ToString();

        Assert.StartsWith("/recipes/new.txt(7): error RECIPE: ", mistake);
        Assert.Contains(problem, mistake);
        Assert.Contains(allowed, mistake[(mistake.IndexOf("allowed", StringComparison.Ordinal) + 1)..]);
    }

    private static void Painted(Action<SkiaSharp.SKCanvas> paint)
    {
        using var bitmap = new SkiaSharp.SKBitmap(200, 200);
        using var canvas = new SkiaSharp.SKCanvas(bitmap);
        paint(canvas);
    }
}
