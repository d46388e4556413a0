/*
 * Builds the widgets of the info card and offers two examples of it. Fill creates the texts and
 * pictures empty and stores them in the popup's fields; OnConfigure later puts in the content and
 * fits the window to it. Derived popups can call Fill from their own templates and then add
 * elements.
 */
namespace Hexbanner;

public partial class InfoPopup
{
    [Template("Popups/InfoPopup")]
    private static InfoPopup Template() => Kit.Popup<InfoPopup>(Fill);

    /// <summary>Shared by templates that add more elements.</summary>
    protected static void Fill(InfoPopup it, Transform at)
    {
        // The x of the picture column: stage, image, clip and comment share it, and the cost is
        // placed relative to it.
        const float Left = -188;
        var back = Kit.Panel(at, 0, 0, 650, 400);
        it._title = Kit.Ribbon(at, "", 0, 200, maxWidth: 460);
        Kit.Stretched(at, "stage_blue", Left, 40, 190, 200);
        it._image = Kit.Sprite(at, "", Left, 40);
        it._image.startScale = new Vector2(1.4f);
        it._clip = Kit.Clip(at, Left, -34, 0.7f);
        it._comment = Kit.Label(at, "", Left, -80, TextLook.PaperNote, size: 20);
        FitText.Add(it._comment, 190);
        it._iconMana = Kit.Sprite(at, "mana", Left - 66, 116, size: 36);
        // Stays invisible unless ShowCost finds a cost and sets the opacity to 1.
        it._iconMana.startOpacity = 0;
        it.costManaLabel = Kit.Label(at, "", Left - 42, 116, TextLook.Button, size: 24, TextAnchor.MiddleLeft);
        it._description = Kit.Label(at, "", -66, 0, TextLook.Paper, size: 26, TextAnchor.MiddleLeft);
        it._okButton = Kit.Button(at, Localization.GetMessage("Common.Ok"), 0, -140, 210, 60, ButtonLook.Main);
        it._okButton.TriggerOnCancel = true;
        // Comes last because it needs the finished panel, description, title and button.
        it.window = new MessageWindow(back, it._description, [it._title.transform.parent!], [it._okButton.transform]);
    }

    [Example("info")]
    private static void Show()
    {
        ExampleGround.Show();
        // The cost of 4 makes the icon visible, and since "mana" doesn't start with "clock", the
        // tooltip explains mana and not a cooldown.
        CommonUI.current.MakeSpellInfoPopup("Fire rain",
            "Burns an enemy and whoever stands too close. <color=#B5392F>240</color> damage; friends are not exempt.",
            QvSpriteBundle.Load("Spells"), "spell_fire_rain", "Fire, level 3", 4, "mana");
    }

    [Example("info-creature")]
    private static void ShowCreature()
    {
        ExampleGround.Show();
        // This overload passes no bundle, so the popup plays the creature's clip.
        CommonUI.current.MakeInfoPopup(
            "Bear", "He has opinions about honey, and claws to match them. Hits harder the more he is hurt.", "Bear", "e_unit_idle");
    }
}
