/*
 * Supplies ComicsScreen with the three pictures and five texts of the final comic, and leads to
 * the scene "main" afterwards. Build instantiates the template, in which the picture names are
 * already set when the base class asks for the pages.
 */
namespace Hexbanner;

/// <summary>The comic at the end of the campaign.</summary>
public sealed class ComicsScreenFinal : ComicsScreen
{
    public string frame1, frame2, frame3;

    [Scene("comics_final")]
    [Example("comics-final")]
    private static void Build() => Instantiate(Templates.Load<ComicsScreenFinal>("Screens/ComicsFinal")!);

    [Template("Screens/ComicsFinal")]
    private static ComicsScreenFinal Template() => Make<ComicsScreenFinal>(it =>
    {
        it.frame1 = "comics_final_1";
        it.frame2 = "comics_final_2";
        it.frame3 = "comics_final_3";
        it.nextScene = "main";
    });

    protected override IEnumerable<(string picture, string[] texts)> GetPages() =>
    [
        (frame1, ["ComicsScreenFinal.Final1"]),
        (frame2, ["ComicsScreenFinal.Final2", "ComicsScreenFinal.Final3"]),
        (frame3, ["ComicsScreenFinal.Final4", "ComicsScreenFinal.Final5"]),
    ];
}
