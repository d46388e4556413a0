/*
 * Shows one squad slot and works out how many of its creatures will fight. Add builds the nodes,
 * Set then puts in a creature or empties the slot, and SetMorale asks the player's unit for the
 * count and passes it to Show. SetMorale must follow Set, because the count belongs to the
 * creature held at that moment. The popup sums these counts for its power label, and ExplainMorale
 * uses the count to tell the loss.
 */
namespace Hexbanner;

/// <summary>A squad slot with its creature, morale, and the number of creatures that will fight.</summary>
public sealed class ArmySelectUnit : Component
{
    private const float Width = 150;
    private const float Height = 178;

    /// <summary>
    /// Applied to the stand below the figure, so the frame's width of 200 becomes 150, the width of
    /// the slot.
    /// </summary>
    private const float FigureScale = 0.75f;

    /// <summary>Larger figures are scaled down to this area, in local units.</summary>
    private static readonly Rect figureFrame = new(-100, 0, 200, 172);

    public QvOpacityController opacityController;
    public ClipController figure;
    public QvSprite starSprite;
    public QvTextMesh starLabel;
    public QvSprite moraleSprite;
    public QvTextMesh countLabel;
    public QvSprite shadeSprite;
    public QvButtonBase button;

    /// <summary>Number of creatures that will fight.</summary>
    public int count { get; private set; }

    public CreatureMetadata? creature { get; private set; }

    /// <summary>Called when the player taps a slot that has a creature.</summary>
    public Action<ArmySelectUnit>? selected { get; set; }

    public static ArmySelectUnit Add(Transform parent)
    {
        var at = Kit.Group(parent, "unit");
        var node = Kit.Node(at);
        return at.gameObject.AddComponent<ArmySelectUnit>(it =>
        {
            it.opacityController = node;
            it.figure = AddFigure(at);
            it.shadeSprite = Kit.Stretched(at, "pill", 12, -54, 104, 30);
            it.countLabel = Kit.Label(at, "", 19, -54, TextLook.Button, 20);
            FitText.Add(it.countLabel, 78);
            it.moraleSprite = Kit.Sprite(at, "moral_zero", -42, -54, 36);
            (it.starSprite, it.starLabel) = CreatureStars.Add(at, 0, -78, 74);
            it.button = Kit.TapArea(at, 0, 0, Width, Height);
        });
    }

    private static ClipController AddFigure(Transform at)
    {
        var stand = Kit.Group(at, "stand", 0, -34);
        stand.localScale = new Vector3(FigureScale, FigureScale, 1);
        var figure = Kit.Clip(stand, 0, 0, 1);
        figure.gameObject.AddComponent<UnitSwfScaler>(
            it => (it.bounds, it._mesh, it._clip) = (figureFrame, figure.GetComponent<ClipRenderer>(), figure));
        return figure;
    }

    /// <summary>Null empties the slot.</summary>
    public void Set(CreatureMetadata? creature)
    {
        this.creature = creature;
        opacityController.opacity = creature != null ? 1 : 0;
        // The handler looks up selected at the time of the tap, so the callback may be assigned
        // after Set. An empty slot has no handler.
        button.Tap = creature != null ? _ => selected?.Invoke(this) : null;
        // The old figure and stars stay in place, hidden by the opacity of 0, until the next
        // creature replaces them.
        if (creature == null)
            return;
        Kit.PlayClip(figure, CreatureSwf.FindClipAsset(creature.className, "e_unit_idle"));
        CreatureStars.Show(starSprite, starLabel, creature.level);
    }

    /// <summary>
    /// An empty slot or a creature the player doesn't own counts as 0.
    /// </summary>
    public void SetMorale(int morale, int equipPreset) => Show(
        morale, creature != null ? Player.current.GetAvaliableUnit(creature.className)?.GetAmount(morale, equipPreset) ?? 0 : 0);

    /// <summary>Tells how the creatures of this stack feel, why, and what comes of it.</summary>
    /// <param name="hero">The faction of the hero who leads the squad.</param>
    public string ExplainMorale(int morale, IEnumerable<CreatureMetadata?> squad, CreatureFaction hero, int equipPreset)
    {
        // Returns before creature is used, so an empty slot is fine here. With negative morale the
        // slot must have a creature.
        if (morale >= 0)
            return Localization.GetMessage(morale > 0 ? "ArmySelectPopup.Happy" : "ArmySelectPopup.Calm");
        // Distinct names a faction once, even if several of its creatures are in the squad.
        var disliked = squad.OfType<CreatureMetadata>().Select(other => other.faction)
            .Where(faction => Relations.GetValueOfRelation(creature!.faction, faction) < 0).Distinct()
            .Select(faction => Tables.GetFaction(faction).GetTitleNominative());
        // The hero is named ahead of the factions.
        if (Relations.GetValueOfRelationFactionAndCreature(hero, creature!.faction) < 0)
            disliked = disliked.Prepend(Localization.GetMessage("ArmySelectPopup.YourHero"));
        // The loss is the amount at neutral morale minus the current count: 40 at morale 0 and 32
        // now give 8.
        var all = Player.current.GetAvaliableUnit(creature.className)?.GetAmount(0, equipPreset) ?? 0;
        return Localization.GetMessageFormat("ArmySelectPopup.Unhappy", string.Join(", ", disliked), all - count);
    }

    public void Show(int morale, int count)
    {
        // Shifts morale so that the lowest value, -MoraleMax, becomes index 0. If the maximum were
        // 3, morale -1 would use entry 2. Both tables need an entry for the whole range.
        var place = morale + CreatureMetadata.MoraleMax;
        moraleSprite.Play(CreatureMetadata.MoraleIcons[place]);
        this.count = count;
        // An empty slot shows no number instead of a 0.
        countLabel.text = creature != null ? Tables.FormatAmount(count) : "";
        countLabel.color = CreatureMetadata.MoraleAmountPenalty[place] >= 0
            ? CommonUI.current.uiLightColor
            : CommonUI.current.negativeLightColor;
    }
}
