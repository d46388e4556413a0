/*
 * Raises the level as soon as the popup is configured, not when the button is tapped. OnConfigure
 * describes the new level, raises and saves it, and marks a chest as pending from
 * ChestLevelUp.FirstLevel on. While that mark is set, a newly opened popup describes the current
 * level and raises nothing, so no level is counted twice. OnButtonTap then consumes the chest, or
 * goes on to the main level or back. The sound is requested in OnConfigure, played in OnOpen and
 * released in OnDestroyed.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>Raises the player's level and announces what it unlocks. From level 8 on it also gives a chest.</summary>
public sealed partial class LevelUpPopup : Popup
{
    private const int ButtonWrap = 16;

    /// <summary>Color of the light behind the hero, as a rarity.</summary>
    private const int LevelRarity = 4;

    public Celebration celebration;
    public FigureView hero;
    public QvTextMesh level;
    public QvTextMesh leadership;
    public QvTextMesh comment;
    public QvTextMesh buttonText;
    public QvButtonBase button;
    public string sound = "";
    public Shop2ChestResultPopup chestResultPopupPrototype;

    private QvSound? _sound;
    private bool _locked;
    private bool _goToCity;

    /// <summary>Whether a level-up is due, or the chest of the last one.</summary>
    public static bool isDue => Player.current.ShouldLevelUp() > 0 || ChestLevelUp.isPending;

    protected override void OnConfigure()
    {
        var player = Player.current;
        celebration.Begin(LevelRarity);
        hero.ShowOwnHero();
        hero.Cheer();
        // Has to run before LevelUp, because it adds 1 to the old level: at 7 it describes 8. With
        // a pending chest the level is already raised, so 0 is added. The minimum keeps the index
        // within the table.
        Describe(Math.Min(player.level + (ChestLevelUp.isPending ? 0 : 1), Tables.Levels.Length - 1));
        // Evaluated from left to right, so LevelUp runs only when no chest is pending and a level
        // is due. The comparison below then sees the raised level.
        if (!ChestLevelUp.isPending && player.ShouldLevelUp() > 0 && player.LevelUp())
            ChestLevelUp.isPending = player.level >= ChestLevelUp.FirstLevel;
        player.Save(false);
        _sound = QvSoundManager.current.RequestSound(sound);
    }

    /// <summary>
    /// `reached` is an index into Tables.Levels. Without a message or a special button in that row,
    /// the template's text stays.
    /// </summary>
    private void Describe(int reached)
    {
        var row = Tables.Levels[reached];
        level.text = reached.ToString();
        leadership.text = Localization.GetMessageFormat("LevelUp.Leadership", Player.LeadershipPerLevel);
        if (!string.IsNullOrEmpty(row.Message))
            comment.text = Localization.GetMessage("LevelUp." + row.Message);
        if (string.IsNullOrEmpty(row.SpecialButton))
            return;
        buttonText.SetLocalizedText("LevelUp." + row.SpecialButton, ButtonWrap);
        // Only reached with a special button; a row without one leaves this false, whatever its
        // skipCity says.
        _goToCity = !row.skipCity;
    }

    /// <summary>
    /// Lists the keys that Describe puts together at run time; OfType drops the nulls.
    /// </summary>
    [TextKeys]
    private static IEnumerable<string> TextKeys() =>
        Tables.Levels.SelectMany(row => new[] { row.Message, row.SpecialButton }).OfType<string>().Distinct()
            .Select(name => "LevelUp." + name);

    protected override void OnOpen()
    {
        QvSoundManager.current.PlaySound(_sound);
        button.Tap = _ => StartCoroutine(OnButtonTap());
    }

    private IEnumerator OnButtonTap()
    {
        if (_locked)
            yield break;
        // Stays set, so a second tap during the wait for the chest does nothing.
        _locked = true;
        if (Player.current.level >= ChestLevelUp.FirstLevel)
        {
            // If the chest gives no result, the popup closes without opening another one.
            var chest = new ChestLevelUp();
            yield return chest.Consume();
            if (chest.result is { } results)
                Spawn(chestResultPopupPrototype).results = results;
            Close();
        }
        else if (CityScreen.current != null || _goToCity)
            Loader.LoadLevel("main");
        else
            Close();
    }

    protected override void OnDestroyed()
    {
        QvSoundManager.current.ReleaseSound(_sound);
        base.OnDestroyed();
    }
}
