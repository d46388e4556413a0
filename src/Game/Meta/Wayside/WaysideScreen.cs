using System.Collections;

namespace Hexbanner;

/// <summary>The breath between two battles: new levels, spells and followers, and a look at who comes next.</summary>
internal sealed class WaysideScreen : GameScreen
{
    private static Player player => Player.current;

    public static void Open()
    {
        var at = new GameObject("Wayside").transform;
        Backdrop.AddWithCamera(at, WaysideRoad.land.backdrop);
        at.gameObject.AddComponent<WaysideScreen>();
    }

    protected override void WhenStarted() => StartCoroutine(Stay());

    protected override void AfterLateInFrame()
    {
        if (!player.shouldSave)
            return;
        player.shouldSave = false;
        SaveManager.Save(player, true);
    }

    private static IEnumerator Stay()
    {
        QvSoundManager.current.PlayMusic("Music/Theme2", true);
        yield return Loader.FinishLoading().Hide();
        while (LevelUpPopup.isDue)
            yield return Show(CommonUI.current.MakeLevelUpPopup());
        // One of each at a time, so that most battles have something new.
        if (Followers.Teach(player) is { } spell)
            yield return Show(Announce(spell));
        Followers.Recruit(player);
        if (Followers.Rest(player) is { } newcomer)
            yield return Show(Announce(newcomer));
        // Only a battle leads away from here: who turns one down is offered another.
        while (true)
            yield return Show(WaysideStartPopup.Create());
    }

    /// <summary>Waits for the popup, and for those that it opens.</summary>
    private static IEnumerator Show(Popup popup)
    {
        player.Save(false);
        while (popup != null || PopupBase.popupsCount > 0)
            yield return null;
    }

    private static string Stress(string name) => Utilities.Paint(CommonUI.current.darkOrangeColor, name);

    private static RewardPopup Announce(Spell spell) => RewardPopup.Create(
        Localization.GetMessageFormat("Wayside.NewSpell", Stress(spell.title)) + "\n" + spell.GetDescription(0, player.level),
        spell.iconSpriteBundle, spell.iconSprite);

    private static RewardPopup Announce(CreatureMetadata creature)
    {
        var popup = RewardPopup.Create(
            Localization.GetMessageFormat("Wayside.NewCreature", Stress(creature.title)),
            CreatureSwf.FindClipAsset(creature.className, "e_unit_idle")!);
        popup.SetImageText("x" + player.GetAvaliableUnit(creature.className)!.amount);
        popup.SetHint(_ => CommonUI.current.MakeUnitInfoPopup(creature));
        return popup;
    }
}
