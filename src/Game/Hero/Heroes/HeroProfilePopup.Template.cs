/*
 * Lays out the profile popup through Fill and AddBlessing and adds the army button that
 * OnConfigure wires up. Two examples open it on SampleEnemy data.
 */
namespace Hexbanner;

public sealed partial class HeroProfilePopup
{
    [Template("Popups/HeroProfilePopup")]
    private static HeroProfilePopup Template() => Kit.Popup<HeroProfilePopup>((it, at) =>
    {
        Fill(it, at, out var card, out var actions);
        AddBlessing(it, card);
        it.armyButton = Kit.Button(actions, "HeroProfilePopup.Army", ButtonLook.Info, "icon_battle");
    });

    [Example("hero-profile")]
    private static void ShowRival()
    {
        ExampleGround.Show();
        Create(SampleEnemy.Make());
    }

    /// <summary>Bots show no data.</summary>
    [Example("hero-profile-bot")]
    private static void ShowBot()
    {
        ExampleGround.Show();
        var rival = SampleEnemy.Make();
        // Set before Create, so the popup holds a bot from the moment it gets its player.
        rival.isBot = true;
        Create(rival);
    }
}
