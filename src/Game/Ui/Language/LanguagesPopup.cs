/*
 * Lays out one LanguageSlot per available language in a grid around the centre of the slots group.
 * Template builds the window and overrides the default spacing and row length, OnConfigure then
 * fills the rows from the configuration, and AddSlot copies the prototype for each entry. The
 * slots handle their taps themselves.
 */
namespace Hexbanner;

/// <summary>The available languages in rows.</summary>
public partial class LanguagesPopup : Popup
{
    public float spacingWidth = 150;
    public float spacingHeight = 100;

    /// <summary>The maximum number of languages in the last row. With 2, a third language gets no button.</summary>
    public int minHorizontal = 3;

    /// <summary>The maximum number of languages in the other rows.</summary>
    public int maxHorizontal = 4;

    public LanguageSlot slotPrototype;
    public Transform slots;
    public QvButtonBase closeButton;

    /// <summary>Warns that changing the language leaves the current battle.</summary>
    public QvTextMesh battleWarning;

    protected override void OnConfigure()
    {
        closeButton.Tap = CloseHandler;
        if (BattleScene.current != null)
        {
            battleWarning.text = Localization.GetMessage("LanguagesPopup.EndsBattle");
            // Lifts the grid to make room for the warning below it.
            slots.localPosition += new Vector3(0, 34, 0);
        }
        // Without a configuration the queue is empty and no slot appears. Languages that have no
        // locale code are skipped.
        var locales = new Queue<LocalizationInfo>((Localization.currentConfig?.locales ?? []).OfType<LocalizationInfo>()
            .Where(locale => Localization.GetLocaleCode(locale.language) is not null));
        // Integer division: with a minimum of 2 and a maximum of 4, five languages give 2 rows,
        // the first with 4 slots and the last with 1.
        var rows = locales.Count / minHorizontal;
        for (var row = 0; row < rows; row++)
        {
            var capacity = row < rows - 1 ? maxHorizontal : minHorizontal;
            // Places are centred by capacity, not by the slots actually filled: with 4 columns and
            // a spacing of 280, x runs from -420 to 420.
            for (var column = 0; column < capacity && locales.TryDequeue(out var locale); column++)
                AddSlot(locale, new Vector3(
                    spacingWidth * (column - (capacity - 1) / 2f), spacingHeight * ((rows - 1) / 2f - row), 0));
        }
    }

    private void AddSlot(LocalizationInfo locale, Vector3 place)
    {
        var slot = Instantiate(slotPrototype, slots);
        slot.transform.localPosition = place;
        slot.opacityController.opacityController = opacityController;
        slot.Configure(locale.code, locale.title);
    }

    [Template("Popups/LanguagesPopup")]
    private static LanguagesPopup Template() => Kit.Popup<LanguagesPopup>((it, at) =>
    {
        it.closeButton = Kit.Window(at, Localization.GetMessage("LanguagesPopup.Title"), 680, 260);
        it.slots = Kit.Group(at, "slots", 0, -12);
        it.battleWarning = Kit.Label(at, "", 0, -62, TextLook.Paper, size: 22, wrapWidth: 480);
        it.slotPrototype = Templates.Load<LanguageSlot>("Ui/LanguageSlot")!;
        // The prototype's buttons are 260 wide, so this leaves a gap of 20 between neighbours.
        it.spacingWidth = 280;
        it.minHorizontal = 2;
    });

    [Example("languages")]
    private static void Show()
    {
        ExampleGround.Show();
        Spawn(Prototype<LanguagesPopup>());
    }
}
