/*
 * Fills a popup about one kind of creature: figure, profession, title, description, level stars
 * and abilities. The caller sets creature and, if wanted, isIntroduction before OnConfigure runs,
 * which then does all the filling. Place is the shared helper that clones a prototype under a
 * parent, for the stars here as well as for the ability icons and passive rows.
 */
namespace Hexbanner;

/// <summary>Describes a kind of creature, with its special and passive abilities.</summary>
public partial class UnitInfoShortPopup : TooltipPopup
{
    public QvButtonBase _okButton;
    public FigureView _creatureFigure;
    public Landscape ground;
    public QvSprite _professionIcon;
    public QvTextMesh _titleText;
    public TextMesh _descriptionText;

    public Transform _stars;
    public QvSprite _starPrototype;
    public float _starsSpacing;

    public InfoPopup _infoPopupPrototype;

    public CreatureMetadata? creature { get; set; }

    /// <summary>Opens by itself, because the player meets this creature for the first time. The title says so.</summary>
    public bool isIntroduction { get; set; }

    protected override void OnConfigure()
    {
        // Without a creature the popup keeps the contents of its template, and only the OK button
        // gets its handler, in OnOpen.
        if (creature == null)
            return;
        ConfigureAbilities(creature);
        ground.Show("meadow");
        _creatureFigure.Show(creature);
        // The profession's numeric value is the index, so ProfessionIcons must keep the order of
        // the enum.
        _professionIcon.Play(CreatureMetadata.ProfessionIcons[(int)creature.profession]);
        var title = creature.title.IfEmpty(creature.className);
        _titleText.text = isIntroduction ? Localization.GetMessageFormat("UnitInfoFullPopup.Introduction", title) : title;
        _descriptionText.text = creature.description;
        ConfigurePassives(creature);
        // Centers the stars on their anchor. With a spacing of 30, level 3 gives -30, 0 and 30,
        // and level 2 gives -15 and 15; dividing by 2f keeps the half step.
        for (var i = 0; i < creature.level; i++)
            Place(_starPrototype, _stars, _starsSpacing * (i - (creature.level - 1) / 2f), 0).opacityController = opacityController;
        ExplainFigure(creature);
    }

    private void ExplainFigure(CreatureMetadata creature)
    {
        var profession = Localization.GetMessage($"CreatureAttributes.{creature.profession}.Title");
        Explain(Kit.HintArea(_professionIcon.transform, 0, 0, 60, 60), () => new Hint(
            Localization.GetMessageFormat("UnitInfoFullPopup.ProfessionName", profession),
            Localization.GetMessageFormat("UnitInfoFullPopup.Profession", profession)));
        Explain(Kit.HintArea(_stars, 0, 0, 190, 42), () => new Hint(
            Localization.GetMessageFormat("BattleEnd.Level", creature.level), Localization.GetMessage("UnitInfoFullPopup.Level")));
    }

    /// <summary>
    /// Returns the clone, not the prototype, so callers can change it freely; its z is 0 until they
    /// move it.
    /// </summary>
    protected static T Place<T>(T prototype, Transform parent, float x, float y) where T : Component
    {
        var made = Instantiate(prototype);
        Utilities.AttachTo(made.transform, parent, new Vector3(x, y, 0));
        return made;
    }

    protected override void OnOpen()
    {
        _okButton.Tap = CloseHandler;
        base.OnOpen();
    }

    protected override bool CheckTooltipsFire() => ExplainPassive();
}
