/*
 * Shows what the bonuses give at a chosen blessing level. OnConfigure starts at the current level,
 * creates one slot for each listed bonus and calls Turn, which fills the slots. The page buttons
 * call Turn again with 1 or -1, and the same slots are filled anew. A slot compares the page's
 * level with the level that unlocks its bonus and with the current level, and picks its texts and
 * colors from that.
 */
namespace Hexbanner;

/// <summary>Lists the bonuses of the blessing, with a page for each blessing level.</summary>
public sealed partial class BlessBonusesPopup : Popup
{
    public BlessBonusesSlot _slotPrototype;

    /// <summary>Layout in which the bonuses are created.</summary>
    public Transform _slotsTransform;

    public QvTextMesh _titleLabel;
    public QvTextMesh _lowLabel;
    public QvTextMesh _blessLevelLabel;
    public QvButtonBase _nextButton;
    public QvButtonBase _prevButton;
    public QvButtonBase _closeButton;

    /// <summary>
    /// Runs parallel to _bonuses: Turn pairs the two lists by position, so they must keep the same
    /// length and order.
    /// </summary>
    private readonly List<BlessBonusesSlot> _pooledSlots = [];
    private List<BlessBonus> _bonuses = [];
    /// <summary>
    /// The level of the page on show. It starts as the current blessing level, and Turn moves it
    /// away from that.
    /// </summary>
    private int _blessLevel;

    protected override void OnConfigure()
    {
        _blessLevel = Tables.GetBlessLevel(-1);
        _titleLabel.text = Localization.GetMessageFormat("BlessBonusesPopup.BlessTitle", _blessLevel);
        _lowLabel.text = Localization.GetMessage(
            Tables.GetNextBlessLevel() > _blessLevel ? "BlessBonusesPopup.BlessBonusTitle" : "BlessBonusesPopup.BlessBonusLast");
        _closeButton.Tap = CloseHandler;
        // The pattern turns down null as well as an empty list. The popup then closes before it
        // has slots or working page buttons.
        if (BlessBonus.GetBonuses() is not { Count: > 0 } bonuses)
        {
            AlertPopup.Create(Localization.GetMessage("HeroItemsEnchantPopupButton.OperationError"));
            Close();
            return;
        }
        // Experience is of no use at the last level.
        _bonuses = bonuses.FindAll(static bonus => bonus.type != BlessBonusType.Exp || !Player.current.isAtLastLevel);
        foreach (var _ in _bonuses)
            _pooledSlots.Add(Instantiate(_slotPrototype, _slotsTransform));
        _nextButton.Tap = _ => Turn(1);
        _prevButton.Tap = _ => Turn(-1);
        // Turning by 0 pages fills the new slots and sets the buttons for the starting level.
        Turn(0);
    }

    private void Turn(int pages)
    {
        _blessLevel += pages;
        _blessLevelLabel.text = _blessLevel.ToString();
        // Turn doesn't clamp the level, so disabling the buttons is what keeps it between 1 and
        // the number of blessing levels. With 10 levels, the next button goes off on page 10.
        _prevButton.IsEnabled = _blessLevel > 1;
        _nextButton.IsEnabled = _blessLevel < Player.current.cache.vars.blessLevels.Count();
        foreach (var (slot, bonus) in _pooledSlots.Zip(_bonuses))
            slot.Configure(bonus, _blessLevel);
    }
}

/// <summary>One bonus of the blessing, with its value or the blessing level that unlocks it.</summary>
public sealed partial class BlessBonusesSlot : Component
{
    private static readonly Color unlocked = new(70 / 255f, 29 / 255f, 0);
    private static readonly Color locked = new(123 / 255f, 84 / 255f, 48 / 255f);
    private static readonly Color extra = new(0, 128 / 255f, 0);

    public QvTextMesh _descriptionLabel;
    public QvTextMesh _percentLabel;

    /// <summary>Check mark for bonuses without a value.</summary>
    public QvSprite _image;

    public void Configure(BlessBonus bonus, int level)
    {
        var isOpen = level >= bonus.levelAvailable;
        // An open bonus that still waits for a higher hero level names that level. A locked one
        // keeps the plain description, as its value already names the blessing level it needs.
        _descriptionLabel.text = !isOpen || Player.current.level >= bonus.heroLevel
            ? bonus.description
            : Localization.GetMessageFormat("BlessBonusesPopup.FromHeroLevel", bonus.description, bonus.heroLevel);
        _descriptionLabel.color = isOpen ? unlocked : locked;
        _image.opacity = isOpen && bonus.activeOnly ? 1 : 0;
        var (value, own) = (GetGrade(bonus, level), GetGrade(bonus, Tables.GetBlessLevel(-1)));
        // Marks what a higher blessing level would add. With grades 0, 0.1 and 0.2 and a current
        // level of 1, page 2 shows 0.2 in the extra color, while page 1 keeps the normal one.
        var isExtra = isOpen && value > 0 && Tables.GetBlessLevel(-1) < level && value != own;
        _percentLabel.color = isExtra ? extra : _descriptionLabel.color;
        _percentLabel.text = !isOpen ? Localization.GetMessageFormat("BlessBonusesPopup.Vip", bonus.levelAvailable)
            : bonus.activeOnly ? ""
            : FormatGrade(bonus.type, value);
    }

    /// <summary>
    /// The level is the index into the grades. Levels past the end use the last grade: with 4
    /// grades, level 6 reads index 3. Without grades the result is 0.
    /// </summary>
    private static float GetGrade(BlessBonus bonus, int level) =>
        bonus.grades is { Length: > 0 } grades ? grades[Math.Clamp(level, 0, grades.Length - 1)] : 0;

    /// <summary>
    /// Shares are stored as fractions, so 0.15 becomes "+15%", or "+%15" in languages with the sign
    /// on the left. Other types are plain amounts: 3 becomes "+3".
    /// </summary>
    private static string FormatGrade(BlessBonusType type, float grade)
    {
        var isShare = type is BlessBonusType.Gold or BlessBonusType.Exp or BlessBonusType.Prestige or BlessBonusType.Hunt
            or BlessBonusType.EnchantCooldown;
        var value = (int)MathF.Round(isShare ? grade * 100 : grade);
        return !isShare ? $"+{value}" : Localization.isRightPercentLanguage ? $"+{value}%" : $"+%{value}";
    }
}
