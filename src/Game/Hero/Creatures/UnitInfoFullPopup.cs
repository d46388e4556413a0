/*
 * Fills the large creature card on top of what the short one already does. OnConfigure looks for a
 * stack on the parent of the creature's transform: with one, its effects change the attributes and
 * are listed below the card, without one the plain attributes appear. Hints and tooltips take
 * their texts from the tags that the template gives the attribute buttons. OnOpen then sets what
 * the OK button does.
 */
namespace Hexbanner;

/// <summary>Also shows the creature's combat attributes; in a battle with the current effects on its stack.</summary>
public partial class UnitInfoFullPopup : UnitInfoShortPopup
{
    private static readonly Dictionary<CreatureRareness, Color> rarenessColors = new()
    {
        [CreatureRareness.Common] = new Color32(255, 255, 255),
        [CreatureRareness.Rare] = new Color32(130, 167, 253),
        [CreatureRareness.Elite] = new Color32(255, 23, 239),
        [CreatureRareness.Legend] = new Color32(255, 154, 0),
    };

    public QvSprite rarenessIcon;
    public QvTextMesh noPassives;

    /// <summary>Show a tooltip for each attribute. Their tag is its localization key.</summary>
    public QvButtonBase[] _attributeButtons = [];

    public Action<UnitInfoFullPopup>? onClose { get; set; }

    protected override void OnConfigure()
    {
        // Without a creature the base class's setup is skipped too, and the card stays as the
        // template left it.
        if (creature == null)
            return;
        base.OnConfigure();
        // The label is there from the start, so it's hidden by opacity when the creature has
        // passive abilities.
        noPassives.opacity = creature.passives.Count == 0 ? 1 : 0;
        var parent = creature.transform.parent;
        var stack = parent is null ? null : parent.gameObject.GetComponent<CreatureStack>();
        ConfigureAttributes(creature, stack);
        // The tag with "Name" added is the key of the title, and the tag alone that of the text.
        foreach (var button in _attributeButtons)
            Explain(button, () => new Hint(Localization.GetMessage(button.Tag + "Name"), Localization.GetMessage(button.Tag!)));
        if (stack != null)
            ConfigureEffects(stack);
        SetColorRareness();
        Explain(Kit.HintArea(rarenessIcon.transform, 0, 0, 56, 56), () => new Hint(
            CreatureMetadata.GetRarenessLabel(creature.rareness), Localization.GetMessage("UnitInfoFullPopup.Rareness")));
    }

    private void SetColorRareness()
    {
        // A rareness missing from the table leaves the icon's color as it is.
        if (rarenessColors.TryGetValue(creature!.rareness, out var color))
            rarenessIcon.color = color;
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        // Assigned after base.OnOpen, so that this handler is the one that remains. The popup is
        // closed before onClose hears of it.
        _okButton.Tap = _ =>
        {
            Close();
            onClose?.Invoke(this);
        };
    }

    protected override bool CheckTooltipsFire()
    {
        // The base class goes first. If it has shown a tooltip, the attributes are not asked, so
        // one call doesn't open two.
        if (base.CheckTooltipsFire())
            return true;
        // Takes the first button that has fired, in the order of the lines. False tells the caller
        // that no tooltip was shown.
        if (Array.Find(_attributeButtons, button => button.fireAction) is not { } fired)
            return false;
        ShowTooltip(fired.transform.position + new Vector3(0, 50, -2), Localization.GetMessage(fired.Tag!));
        return true;
    }
}
