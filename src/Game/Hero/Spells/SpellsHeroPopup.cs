namespace Hexbanner;

/// <summary>The spell book outside of battles: learned and missing spells, and a text about mana.</summary>
public sealed partial class SpellsHeroPopup : SpellsHeroPopupBase
{
    public QvTextMesh description;
    public QvButtonBase libraryButton;

    private static Player player => Player.current;

    protected override void OnConfigure()
    {
        SetDescription();
        libraryButton.Tap = _ => OpenLibrary();
        base.OnConfigure();
    }

    internal void OpenLibrary()
    {
        Spawn(Prototype<SpellsLibraryPopup>());
        Close();
    }

    /// <summary>Whether the player knows all spells of his current hero.</summary>
    internal static bool isBookFull => player.GetLearnedSpellCount() == player.GetSpellNames()?.Sum(tree => tree.Count());

    /// <summary>Describes the hero's mana, and what the next learned spell would add.</summary>
    private void SetDescription()
    {
        var (learned, mana) = (player.GetLearnedSpellCount(), player.GetMaxRunes());
        var (rounds, kept) = (GetRecoveryRounds(mana), GetRecovered(learned));
        var isRestored = player.blessing.GetBonusAvailable(BlessBonusType.RunesRestore, -1);
        var afterBattle = isRestored
            ? Localization.GetMessage("SpellsHeroPopup.AfterBattle")
            : Localization.GetMessageFormat("SpellsHeroPopup.AfterWin", kept);
        description.text = isBookFull
            ? Localization.GetMessageFormat("SpellsHeroPopup.InfoMana", mana, rounds, afterBattle, Player.MinutesPerRune)
            : Localization.GetMessageFormat("SpellsHeroPopup.OpenSpell", mana, rounds, afterBattle, Player.MinutesPerRune, Utilities.Paint(
                CommonUI.current.positiveColor, string.Join(", ", new[]
                {
                    FormatGain("GainMana", 1),
                    FormatGain("GainRounds", GetRecoveryRounds(mana + 1) - rounds),
                    FormatGain("GainWin", isRestored ? 0 : GetRecovered(learned + 1) - kept),
                }.Where(static gain => gain != ""))));
    }

    /// <summary>Number of battle rounds in which mana is restored.</summary>
    private static int GetRecoveryRounds(int maxMana) => (maxMana - 11) / 2 + 3;

    /// <summary>Mana that is restored after a victory.</summary>
    private static int GetRecovered(int learned) => (int)MathF.Ceiling(player.cache.vars.freeManaAfterWin * learned);

    private static string FormatGain(string key, int gain) =>
        gain > 0 ? Localization.GetMessageFormat("SpellsHeroPopup." + key, gain) : "";
}
