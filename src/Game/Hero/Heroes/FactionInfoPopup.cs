/*
 * Shows what a faction's hero brings: his effect, whose morale he raises or lowers, and which
 * factions his creatures dislike. OnConfigure takes the names from Tables and the signs and sizes
 * from Relations. The three lists are made by Join, which takes one callback to pick factions and
 * another to format their names.
 */
namespace Hexbanner;

/// <summary>Explains the bonus of a faction's hero, and how he and his creatures influence morale.</summary>
public sealed partial class FactionInfoPopup : Popup
{
    private const int TextWrap = 40;
    private const string Friendly = "#1b8200", Hostile = "#bf1e13";

    public QvButtonBase _okButton;
    public QvTextMesh _title;
    public QvTextMesh _textEffect;
    public QvTextMesh _textPositive;
    public QvTextMesh _textNegative;
    public QvTextMesh _textSchool;
    public FigureView hero;

    /// <summary>
    /// Has to be set before OnConfigure runs; with Unknown only the OK button is set up.
    /// </summary>
    public CreatureFaction faction;

    protected override void OnConfigure()
    {
        _okButton.Tap = CloseHandler;
        if (faction == CreatureFaction.Unknown)
            return;
        var rules = Tables.GetFaction(faction);
        // Prefers the skin the player currently uses for this faction. The + binds tighter than
        // ??, so the fallback is the whole name, such as "NorthernCommon", and a skin must exist
        // for it.
        hero.Show(SkinMetadata.Find(Player.current.GetFaction(faction)?.currentSkinId ?? faction + "Common")!);
        _title.text = rules.GetHeroName();
        _textEffect.text = QvText.WrapRich(Localization.GetMessage($"Tables.{faction}Effect"), TextWrap);
        _textPositive.text = FormatText("FactionInfoPopup.UpdateMorale", GetDescriptionRelation(true));
        // The line stays blank if no unlocked faction loses morale. A relation of exactly 0 puts a
        // faction in neither list, as its sign matches neither 1 nor -1.
        _textNegative.text = GetDescriptionRelation(false) is { Length: > 0 } hostile
            ? FormatText("FactionInfoPopup.ReduceMorale", hostile)
            : "";
        var school = rules.GetTitleGenitive();
        _textSchool.text = GetDescriptionRelationUnits() is { Length: > 0 } units
            ? FormatText("FactionInfoPopup.PresentsSuffer", school, units)
            : FormatText("FactionInfoPopup.Neutral", school);
    }

    private static string FormatText(string key, params object[] arguments) =>
        QvText.WrapRich(Localization.GetMessageFormat(key, arguments), TextWrap)!;

    /// <summary>Lists the factions whose creatures gain or lose morale under the hero.</summary>
    private string GetDescriptionRelation(bool positive) => Join(
        other => Math.Sign(Relations.GetValueOfRelationFactionAndCreature(faction, other)) == (positive ? 1 : -1),
        (_, title) => $"<color={(positive ? Friendly : Hostile)}>{title}</color>");

    /// <summary>Lists the factions whose creatures lower the morale of this faction's creatures, and how much.</summary>
    private string GetDescriptionRelationUnits() => Join(
        other => Relations.GetValueOfRelation(faction, other) < 0,
        (other, title) =>
        {
            // Positive here, because the first callback lets only negative relations through.
            var loss = -Relations.GetValueOfRelation(faction, other);
            var degree = Localization.GetMessage(loss > 0.5f ? "FactionInfoPopup.Much" : "FactionInfoPopup.Little");
            // A loss of exactly 1 is shown by the bare name. Otherwise a degree follows: 0.75
            // gives "Much", while 0.5 gives "Little", as the limit itself is excluded.
            return Utilities.Paint(CommonUI.current.negativeColor, title) + (loss == 1 ? "" : $" ({degree})");
        });

    /// <summary>Lists matching factions that the player has unlocked, without an "and" while others are locked.</summary>
    private static string Join(Predicate<CreatureFaction> matches, Func<CreatureFaction, string, string> format)
    {
        var matching = Array.FindAll(Tables.Factions, row => matches(row.Id));
        // Counts locked factions as well, and they are never subtracted. With A, B and C all
        // unlocked, left is 1 before C, which gives "A, B and C". If C is locked, left is still 2
        // before B, so the result is "A, B", which doesn't pretend to be complete.
        var (text, left) = ("", matching.Length);
        foreach (var row in matching.Where(row => Tables.IsFactionUnlockedForPlayer(row.Id)))
        {
            if (text != "")
                text += left > 1 ? ", " : $" {Localization.GetMessage("Common.And")} ";
            text += format(row.Id, row.GetTitleGenitive());
            // Must come after the separator is chosen, which needs the count including the current
            // faction.
            left--;
        }
        return text;
    }
}
