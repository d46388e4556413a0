/*
 * Prepares what the player sees and hears in a battle and keeps parts of it current. PrepareView
 * finds the cameras, hands the scene to the HUD, requests sounds and sprites and returns the
 * loading overlay to its caller. PlaceHero, ShowOpponentPortrait and ShowSpellButton fill in what
 * depends on the sides, and skip sides or HUD parts that are missing. FinishView, ShowEncountered
 * and UpdateRunes are coroutines: they wait for assets, for popups and for the end of the battle
 * respectively.
 */
using System.Collections;

namespace Hexbanner;

// Preparation of everything visible at the launch.
public sealed partial class BattleScene
{
    private readonly List<QvSound> _preloadedSounds = [];
    /// <summary>
    /// Kept apart from the preloaded list because it is requested on its own; null if the manager
    /// returned no sound.
    /// </summary>
    private QvSound? _missSound;

    /// <summary>Covers the scene with the loading screen until it can be shown.</summary>
    private Loader PrepareView()
    {
        // Must come before Configure, which calls FollowScreen: that reads the aspect of uiCamera
        // and takes the screen for a narrow one while there is no camera.
        FindCameras();
        hud.Configure(this);
        hud.gameObject.SetActive(true);
        var overlay = Loader.FinishLoading();
        RequestSounds();
        PreloadSprites();
        QvSoundManager.current.PlayMusic("Music/Battle", true);
        touchLayer = QvInputManager.current.groundLayer;
        return overlay;
    }

    private void FindCameras()
    {
        foreach (var camera in Camera.all)
        {
            // The first matching camera wins, and one that is already assigned is kept. The two
            // tests are independent, so one camera can serve as both. With the HUD on layer 5 the
            // second mask is 1 << 5 = 32, and a culling mask of 33 passes both tests.
            if (worldCamera == null && (camera.cullingMask & 1) != 0)
                worldCamera = camera;
            if (uiCamera == null && (camera.cullingMask & (1 << hud.gameObject.layer)) != 0)
                uiCamera = camera;
        }
    }

    private void RequestSounds()
    {
        var manager = QvSoundManager.current;
        _missSound = manager.RequestSound(MissSound);
        // A missing list counts as empty. Names for which the manager returns null are left out,
        // so ReleaseSounds gives back just what was obtained; a name listed twice is stored and
        // released twice.
        foreach (var name in preloadSounds ?? [])
            if (manager.RequestSound(name) is { } sound)
                _preloadedSounds.Add(sound);
    }

    private void ReleaseSounds()
    {
        foreach (var sound in _preloadedSounds)
            QvSoundManager.current.ReleaseSound(sound);
        // Emptying the list keeps a second call from releasing the same sounds again.
        _preloadedSounds.Clear();
        QvSoundManager.current.ReleaseSound(_missSound);
    }

    private void PreloadSprites()
    {
        foreach (var bundle in preloadSpriteBundles ?? [])
            bundle?.Preload();
        Player.current.currentFaction?.GetSpriteBundle("BattleEndPopup")?.Preload();
        // Without this bundle only the two animations below are skipped; the preloading above has
        // already been started.
        if (QvSpriteBundle.Load("CommonUI") is not { } common)
            return;
        common.PreloadAnimation("back");
        common.PreloadAnimation("button_krestik");
    }

    private void PlaceHero(BattlePlayerBase? side, QvTextMesh? runesLabel)
    {
        if (side == null)
            return;
        var hero = side.InitializeHero(BattleHeroSpot.Find(side.location));
        // The hero has to exist first, because the runes are initialized with it. Without a
        // configuration the hero is still placed, but his runes are left alone.
        if (configuration is { } mode)
            side.InitializeHeroRunes(mode.teamBattle, runesLabel, hero);
    }

    private void ShowOpponentPortrait()
    {
        // A duel player takes precedence. The computer's side is shown only if the portrait has a
        // tap handler, which ShowOpponent assigns.
        var shown = duelPlayer;
        if (shown == null && hud.heroEnemyButton != null && hud.heroEnemyButton.Tap is not null)
            shown = cpuPlayer;
        if (shown == null || hud.heroEnemy == null || shown.GetSpriteBundle("WorldMapUI") is not { } bundle)
            return;
        bundle.Preload();
        // Only the bundle changes: the sprite keeps the name it got in the template and is looked
        // up in the opponent's bundle.
        hud.heroEnemy.ChangeBundle(bundle, hud.heroEnemy.startSprite);
    }

    private IEnumerator FinishView()
    {
        // Restores the states that the HUD's Toggle wrote to the preferences.
        SetSelected(hud.eyeButton, EyeModeActiveKey);
        SetSelected(hud.speedButton, SpeedModeActiveKey);
        ConfigureAiBattleButton();
        yield return null;
        QvTextureManager.current.UnloadUnusedTextures();
        // Checked once per frame; the coroutine ends at once if nothing is loading any more.
        while (Utilities.areAssetsLoading)
            yield return null;
    }

    private static void SetSelected(HelpButton? button, string preference)
    {
        if (button != null)
            button.isSelected = Preferences.GetInt(preference) != 0;
    }

    private void ShowSpellButton()
    {
        if (!hasHud || hud.rageButton == null)
            return;
        // Covers both a battle without a user player and a player who has no special button.
        if (userPlayer == null || !userPlayer.hasSpecialButton)
        {
            hud.rageButton.Hide();
            return;
        }
        userPlayer.RefreshSpecialButton();
        hud.rageButton.Show();
    }

    /// <summary>Introduces each enemy and object that the player sees for the first time.</summary>
    private IEnumerator ShowEncountered()
    {
        // Holds class names of creatures and help ids of objects alike. The own army is collected
        // into a new list before it is appended, so the collection isn't changed while Except
        // reads it.
        var seen = Player.current.seenUnits;
        // Nobody has to be introduced to his own army.
        seen.AddRange([.. (userPlayer != null ? userPlayer.totalArmy : []).Select(stack => stack.creature.metadata.className).Except(seen)]);
        foreach (var stack in cpuPlayer != null ? cpuPlayer.totalArmy : [])
        {
            var creature = stack.creature.metadata;
            if (seen.Contains(creature.className))
                continue;
            var popup = ShowUnitInfoFull(creature, isIntroduction: true);
            // Recorded before the wait, so a second stack of the same class is skipped: two stacks
            // of one creature lead to one popup.
            seen.Add(creature.className);
            yield return Utilities.WaitForPopup(popup);
        }
        foreach (var activatable in placeables != null ? placeables.gameObject.GetComponentsInChildren<Activatable>() : [])
        {
            // An empty id means that there is nothing to introduce.
            if (activatable.helpId == "" || seen.Contains(activatable.helpId))
                continue;
            var popup = Introduce(activatable);
            seen.Add(activatable.helpId);
            yield return Utilities.WaitForPopup(popup);
        }
    }

    /// <summary>Updates the mana labels of all sides.</summary>
    public IEnumerator UpdateRunes()
    {
        // Runs once per frame until a result exists; after that the labels keep their last
        // numbers.
        while (CheckWinConditions() == null)
        {
            // In a team battle this label shows duelPlayer too, the same side as allyRunes below.
            ShowMana(hud.duelEnemyTextMana, duelPlayer != null ? duelPlayer : cpuPlayer);
            if (configuration is { teamBattle: true })
            {
                ShowMana(allyRunes, duelPlayer);
                ShowMana(enemyRunes, cpuPlayer);
                ShowMana(enemyAllyRunes, duelEnemyPlayer);
            }
            yield return null;
        }
    }

    private static void ShowMana(QvTextMesh? label, BattlePlayerBase? side)
    {
        if (label != null && side != null)
            label.text = side.runes.ToString();
    }
}
