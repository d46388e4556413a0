/*
 * Fades a league's banner in, holds it, and fades it out again. Make creates it from the template
 * and sets the league; WhenStarted then fills in the texts and starts Animate, which destroys the
 * banner at the end. Show is a coroutine that lasts as long as the banner exists, so a caller can
 * wait for it.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>The banner of a league, shown for a moment at the start of a duel.</summary>
public sealed class LeagueAnimation : Component
{
    private const float Height = 150;
    /// <summary>
    /// The fade runs twice, so the banner takes 0.35 + 1.3 + 0.35 = 2 seconds.
    /// </summary>
    private const float MoveSeconds = 0.35f, HoldSeconds = 1.3f;

    public QvOpacityController node;
    public QvSprite _background, icon;
    public QvTextMesh _title, _description;

    /// <summary>The index of the league, which is clamped to those that exist.</summary>
    public int league;

    [Template("Prefabs/LeagueAnimation")]
    private static LeagueAnimation Template()
    {
        var root = new GameObject("LeagueAnimation");
        var at = root.transform;
        var node = Kit.Node(at);
        // Keeps the banner invisible until Animate fades it in.
        node.startOpacity = 0;
        return root.AddComponent<LeagueAnimation>(it =>
        {
            it.node = node;
            it._background = Kit.Stretched(at, "hint", 0, 0, 400, Height);
            var texts = Kit.Row(at, gap: 26);
            it.icon = Kit.Icon(texts, "league_1", 112);
            var lines = Kit.Column(texts, gap: 2, TextAlignment.Left);
            it._title = Kit.Text(lines, "", TextLook.Title, 46);
            it._description = Kit.Text(lines, "", TextLook.Button, 25);
        });
    }

    [Example("league")]
    private static void Example()
    {
        ExampleGround.Show();
        // Calls Make directly, since Show is an iterator and would do nothing unless it is run as
        // a coroutine.
        Make(5);
    }

    /// <summary>Shows the banner and waits until it is gone.</summary>
    public static IEnumerator Show(int league)
    {
        var banner = Make(league);
        while (banner != null)
            yield return null;
    }

    private static LeagueAnimation Make(int league)
    {
        var banner = Instantiate(Templates.Load<LeagueAnimation>("Prefabs/LeagueAnimation")!, new Vector3(0, 60, 25));
        // Set before WhenStarted runs, which reads it.
        banner.league = league;
        return banner;
    }

    protected override void WhenStarted()
    {
        // With 10 leagues, 12 becomes 9 and −1 becomes 0. The result is stored, because the arena
        // number below is made from it too.
        league = Math.Clamp(league, 0, Tables.Leagues.Length - 1);
        var shown = Tables.Leagues[league];
        icon.Play(shown.Icon);
        _title.text = Localization.GetMessageFormat("Duels2Popup.League", shown.GetLocalizedTitle());
        // Arenas are counted from 1, so index 0 shows as 1.
        _description.text = Localization.GetMessageFormat("LeagueAnimation.Arena", league + 1);
        // Widens the background to 40 more than the view; without a main camera it keeps the
        // template's 400.
        if (Camera.main is { } camera)
            Kit.Stretch(_background, camera.view.width + 40, Height);
        StartCoroutine(Animate());
    }

    private IEnumerator Animate()
    {
        yield return MatchFigure.Fade(node, 0, 1, MoveSeconds);
        yield return new WaitSeconds(HoldSeconds);
        yield return MatchFigure.Fade(node, 1, 0, MoveSeconds);
        // Ends the loop in Show.
        Destroy(gameObject);
    }
}
