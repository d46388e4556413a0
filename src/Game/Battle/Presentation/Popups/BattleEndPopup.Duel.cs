/*
 * Fills in prestige, hunt points, event points, rating and medals. ConfigureDuel computes the lost
 * share of the enemies' leadership once and passes it on to the rows that show a percentage. A
 * popup without ratingText is done after the point rows; beyond that check, several elements are
 * used without a test for null and must be set. ShowRating writes only the old rating and stores
 * both ranks, from which the animation counts later.
 */
namespace Hexbanner;

// The results that only battles against other players have.
public sealed partial class BattleEndPopup
{
    private const string Note = "#626262ff";

    public QvTextMesh? prestigeText;
    public GameObject? prestige;
    public QvTextMesh? huntPointsText;
    public GameObject? huntPoints;
    public QvTextMesh? teamFightPointsText;
    public GameObject? teamFight;
    public QvTextMesh? onlinePointsText;
    public GameObject? onlinePoints;
    public QvSprite? leagueIcon;
    public QvTextMesh? ratingText;
    public QvTextMesh? ratingIncrement;
    public QvAutoHorizontalLayout? ratingLayout;
    public GameObject? killsMedals;
    public GameObject? percentMedals;
    public QvTextMesh? percentMedalsText;
    public List<QvSprite> ratingMedals = [];

    /// <summary>
    /// Both are set by ShowRating and read by CountRating in the animation.
    /// </summary>
    private int _rankOld;
    private int _rankNew;

    private void ConfigureDuel()
    {
        var share = LostShareOfEnemy();
        ShowPoints(prestigeText, prestige, BattleResult.prestigeDelta, share, Player.current.onlineArenaBattle);
        ShowPoints(huntPointsText, huntPoints, BattleResult.huntPointsDelta, share, Player.current.onlineHuntBattle);
        // The same points under the sign of the event in which they count.
        var isOnline = scene != null && scene.configuration is OnlinePointsPvpBattleConfiguration;
        if (teamFight != null)
            teamFight.SetActive(teamFightPoints > 0 && !isOnline);
        if (onlinePoints != null)
            onlinePoints.SetActive(teamFightPoints > 0 && isOnline);
        if (ratingText == null)
            return;
        if (teamFightPoints <= 0)
            CentreOverLosses();
        ShowRating();
        ExplainPoints();
        // The mode decides between medals in proportion to the enemy's losses and a row of single
        // medal sprites.
        if (Player.current.cache.vars.duelStarsMode != 0)
            ShowMedalShare(share);
        else
            ShowMedals();
    }

    /// <summary>Tells what the points are for, and what the share in brackets is.</summary>
    private void ExplainPoints()
    {
        // Each pass has its own row and key, so every hint keeps its own text. The lambda looks
        // the texts up only when it is called.
        foreach (var (row, key) in new[] { (prestige, "Prestige"), (huntPoints, "HuntPoints"), (percentMedals, "Medals") })
            Explain(Kit.HintArea(row!.transform, 60, 0, 240, 56), () => new Hint(
                Utilities.Capitalize(Localization.GetMessage("BattleEnd." + key)),
                Localization.GetMessage($"BattleEnd.{key}Text") + " " + Localization.GetMessage("BattleEnd.ShareText")));
    }

    /// <summary>
    /// Spells out keys that ExplainPoints puts together at run time; a key renamed there must be
    /// renamed here too.
    /// </summary>
    [TextKeys]
    private static string[] TextKeys() => ["BattleEnd.PrestigeText", "BattleEnd.HuntPointsText"];

    /// <summary>Without the points of a team, there is one element for each half of the window.</summary>
    private void CentreOverLosses()
    {
        // The centres of the two halves: an inner width of 400 gives -100 and 100. The rows on the
        // right can share one spot because medals are only switched on when neither the arena nor
        // the hunt row is.
        ratingLayout!.transform.At(-Inner / 4, RatingY);
        foreach (var points in new[] { killsMedals, percentMedals, prestige, huntPoints })
            points!.transform.At(Inner / 4, 0);
    }

    /// <summary>A share of the enemies' leadership, from 0 to 1.</summary>
    private static float LostShareOfEnemy()
    {
        if (scene == null)
            return 0;
        // A duel may have a second enemy, whose army counts too; a missing side is left out.
        var enemies = new[] { scene.cpuPlayer, scene.duelEnemyPlayer }
            .Where(side => side != null).SelectMany(side => side!.totalArmy).ToList();
        var full = BattleConfiguration.CalcFullLeadership(enemies);
        // Without any enemy leadership the share is 0 instead of a division by zero. With 300 of
        // 1200 dead it is 0.25.
        return MathF.Abs(full) > float.Epsilon ? BattleConfiguration.CalcDeadLeadership(enemies) / full : 0;
    }

    /// <summary>
    /// Rounds down, so 100% appears only when everything is lost: 0.256 becomes 25. The language
    /// decides on which side of the number the sign stands.
    /// </summary>
    private static string WithPercent(string text, float share) => string.Format(
        Localization.isRightPercentLanguage ? "{0} <color={2}>({1}%)</color>" : "{0} <color={2}>(%{1})</color>",
        text, (int)MathF.Floor(share * 100), Note);

    /// <summary>
    /// Unknown points appear as question marks. The label is filled even if the row stays hidden.
    /// </summary>
    private static void ShowPoints(QvTextMesh? label, GameObject? row, int? points, float share, bool isShown)
    {
        if (label != null)
            label.text = WithPercent(points is { } reached ? Tables.FormatAmount(reached) : "???", share);
        if (row != null)
            row.SetActive(isShown);
    }

    private void ShowRating()
    {
        _rankNew = Player.current.cache.rating;
        // The cached rating already includes the change, so the old one is computed backwards: 458
        // after a gain of 28 gives 430. An unknown change counts as 0, which leaves nothing to
        // animate.
        _rankOld = Math.Max(0, _rankNew - (BattleResult.ratingDelta ?? 0));
        ratingText!.text = Tables.FormatAmount(_rankOld);
        leagueIcon?.Play(Player.current.GetLeague().Icon);
        if (ratingIncrement == null)
            return;
        var colours = CommonUI.current;
        ratingIncrement.text = BattleResult.ratingDelta switch
        {
            null => $"<color={Note}>(???)</color>",
            < 0 and var lost => Utilities.Paint(colours.negativeColor, $"({Tables.FormatAmount(lost)})"),
            0 => "",
            var won => Utilities.Paint(colours.positiveColor, $"(+{won})"),
        };
    }

    private void ShowMedalShare(float share)
    {
        var total = isPvpBattle ? PvpBattleScriptBase.MedalsOfVictory : Player.current.cache.vars.medalsOfVictory;
        // Rounds down to whole medals: half of 5 shows as 2/5, with 50% in brackets.
        if (percentMedalsText != null)
            percentMedalsText.text = WithPercent($"{(int)MathF.Floor(share * total)}/{total}", share);
        if (percentMedals != null)
            percentMedals.SetActive(!Player.current.onlineArenaBattle && !Player.current.onlineHuntBattle);
    }

    private void ShowMedals()
    {
        // Arena and hunt show their own points here.
        if (killsMedals != null)
            killsMedals.SetActive(!Player.current.onlineArenaBattle && !Player.current.onlineHuntBattle);
        var reported = Player.current.medalsReported;
        // Without medals to report, the row is made invisible and gets no hint, except in a battle
        // against a player, where empty medals are shown.
        if (reported <= 0 && !isPvpBattle)
        {
            foreach (var medal in ratingMedals)
                medal.opacity = 0;
            return;
        }
        // The server's limit may exceed the number of medals in the popup.
        var most = Math.Clamp(Player.current.cache.vars.maxAmountMedals, 0, ratingMedals.Count - 2);
        for (var i = 0; i < ratingMedals.Count; i++)
        {
            // Three reported medals light up the first three sprites; the others are drawn empty.
            ratingMedals[i].Play(reported > i ? "medal" : "medal_empty");
            if (i > most)
                ratingMedals[i].opacity = isPvpBattle ? 1 : 0;
        }
        Explain(Kit.HintArea(ratingMedals[0].transform.parent!, 0, 0, 310, 56), static () => new Hint(
            Localization.GetMessage("Duels2Popup.Medals"), Localization.GetMessageFormat(
                "BattleEnd.MedalsText", Player.current.cache.vars.medalsOfVictory, PvpBattleScriptBase.MedalsOfVictory)));
        if (isPvpBattle)
            return;
        // Moves each visible medal to the place of the next one. Going upwards matters, since a
        // neighbour's position must be read before it moves itself. The limit of Count - 2 keeps i
        // + 1 inside the list.
        for (var i = 0; i <= most; i++)
            ratingMedals[i].transform.localPosition = ratingMedals[i + 1].transform.localPosition;
    }
}
