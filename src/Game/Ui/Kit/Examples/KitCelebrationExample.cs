/*
 * Stages three scenes for the celebration effect. Each example calls Begin first, which sets up
 * the ground, two faders and an empty stage, then starts the effect on that stage and adds its
 * figures.
 */
namespace Hexbanner;

/// <summary>The background effect after a victory, a legendary reward and a defeat, with figures in front of it.</summary>
internal static class KitCelebrationExample
{
    [Example("kit-victory")]
    private static void ShowVictory()
    {
        var at = Begin();
        Kit.Celebration(at).Begin(rarity: 2);
        var archer = Kit.Figure(at, 210).At(-170, -150);
        archer.Show(CreatureMetadata.Find("Archer")!);
        archer.Cheer();
        var king = Kit.Figure(at, 300).At(0, -170);
        king.Show(SkinMetadata.Find("KnightsCommon")!);
        king.Cheer();
    }

    [Example("kit-legend")]
    private static void ShowLegend()
    {
        var at = Begin();
        Kit.Celebration(at).Begin(rarity: 4);
        Kit.Figure(at, 320).At(0, -170).Show(CreatureMetadata.Find("Titan")!);
    }

    [Example("kit-defeat")]
    private static void ShowDefeat()
    {
        var at = Begin();
        Kit.Celebration(at).BeginDefeat();
        var king = Kit.Figure(at, 300).At(0, -170);
        king.Show(SkinMetadata.Find("KnightsCommon")!);
        king.Grieve();
    }

    private static Transform Begin()
    {
        ExampleGround.Show();
        AnimatedFader.Create(60, new Material(Shader.blurredView)).Show(1);
        // The dark colour is shown at 0.6 while the blur gets 1, so it tints the meadow instead of
        // hiding it.
        AnimatedFader.Create(50, new Material(Shader.flat) { color = Color.Hex("#1A0E2C") }).Show(0.6f);
        // The stage stays at the origin, so a figure position such as (-170, -150) counts from the
        // middle of the camera's view.
        return new GameObject("stage").transform;
    }
}
