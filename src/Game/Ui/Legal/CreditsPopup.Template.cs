/*
 * Builds the credits popup: a window with a list of works read from a JSON resource, and below it
 * two stacks of names, left and right. The stacks become _qaContainer and _specialContainer, whose
 * children the popup later fades in turn, so each name needs an opacity node of its own. The
 * number of names isn't fixed here but follows from the numbered messages of the current language.
 */
namespace Hexbanner;

public partial class CreditsPopup
{
    [Template("Popups/CreditsPopup")]
    private static CreditsPopup Template() => Kit.Popup<CreditsPopup>((it, at) =>
    {
        it._closeButton = Kit.Window(at, Localization.GetMessage("CreditsPopup.Title"), 760, 526);
        Kit.Localized(at, "CreditsPopup.Makers", 0, 182, TextLook.Paper, size: 24, wrapWidth: 660);
        Kit.Inset(at, 0, 8, 680, 260);
        var y = 116f;
        foreach (var work in ReadWorks())
        {
            // The rows start at 116, 34, -48 and so on. A row takes three lines, at y, y - 25 and
            // y - 46, so a smaller step than 82 brings the link close to the next name.
            AddWork(at, work, y);
            y -= 82;
        }
        it._qaContainer = AddNames(at, -172, "CreditsPopup.Testers", "CreditsPopup.Tester");
        it._specialContainer = AddNames(at, 172, "CreditsPopup.Thanks", "CreditsPopup.Helper");
    });

    /// <summary>Fonts and icons by other authors with their licences, as listed by the studio's recipes.</summary>
    private static IEnumerable<JValue?> ReadWorks() =>
        JValue.FromJson(Resources.Load<string>("credits")) as JArray ?? new JArray();

    private static void AddWork(Transform at, JValue? work, float y)
    {
        Kit.Label(at, work.String("name") ?? "", -320, y, TextLook.PaperBold, size: 23, TextAnchor.MiddleLeft);
        Kit.Label(at, work.String("licence") ?? "", 320, y, TextLook.PaperNote, size: 20, TextAnchor.MiddleRight);
        Kit.Label(at, work.String("authors") ?? "", -320, y - 25, TextLook.PaperNote, size: 18, TextAnchor.MiddleLeft);
        Kit.Label(at, work.String("link")?.Replace("https://", "") ?? "", -320, y - 46,
            TextLook.PaperNote, size: 18, TextAnchor.MiddleLeft);
    }

    private static Transform AddNames(Transform at, float x, string title, string name)
    {
        Kit.Localized(at, title, x, -160, TextLook.PaperNote, size: 21);
        var names = Kit.Group(at, "names", x, -200);
        // Numbers start at 1 and must have no gap, because the first missing message ends the
        // loop: with 1, 2 and 4 defined, two names are shown.
        for (var i = 1; Localization.TryGetMessage(name + i, out var text); i++)
        {
            var place = Kit.Group(names, name);
            // The names lie on top of each other, so just the first starts visible. A lone name is
            // never animated and keeps this opacity.
            Kit.Node(place).startOpacity = i == 1 ? 1 : 0;
            FitText.Add(Kit.Label(place, text, 0, 0, TextLook.PaperBold, size: 25), 320);
        }
        return names;
    }

    /// <summary>Their number is defined by each language's text file.</summary>
    [TextKeys]
    private static IEnumerable<string> Keys() =>
        from name in (string[])["CreditsPopup.Tester", "CreditsPopup.Helper"] from i in Enumerable.Range(1, 4) select name + i;

    [Example("credits")]
    private static void Show()
    {
        ExampleGround.Show();
        Create();
    }
}
