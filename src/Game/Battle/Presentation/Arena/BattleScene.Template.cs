/*
 * Assembles a battle scene in code. BuildWithHud creates the root object and fills the fields of
 * its BattleScene in two ways: the interface, the turn clock and the mana labels are created at
 * once below the root, while plates, indicators, hints and most popups are stored as prototypes.
 * AddPopups and AddHints continue filling the same scene. BattleArenas.Open hands this method to
 * Templates.Of as the source of its scene template.
 */
namespace Hexbanner;

public sealed partial class BattleScene
{
    /// <summary>The template of a battle scene with HUD and visuals.</summary>
    internal static BattleScene BuildWithHud()
    {
        var root = new GameObject("BattleScene");
        // The callback has run by the time AddComponent returns, so the caller gets a scene whose
        // fields are set.
        return root.AddComponent<BattleScene>(it =>
        {
            it.defenseSpell = BattleArena.MakeDefenseSpell(root.transform);
            it.ui = Instantiate(Templates.Load<BattleSceneUI>("Battle/UI")!, root.transform);
            // The background is 768 units high around 0, so its upper edge is at 384 and the clock
            // hangs 48 units below it.
            it.battleSceneTimer = Instantiate(
                Templates.Load<BattleSceneTimer>("Battle/TurnClock")!, new Vector3(0, 336, 0), parent: root.transform);
            // From here to the hero bubble, templates are only stored, not instantiated, so none
            // of them becomes part of the scene yet.
            it.playerParticle = Templates.Load<ParticleAnimation>("Battle/TurnSparks");
            it.creatureStackIndicationPrototype = Templates.Load("Battle/Plate");
            it.creatureHitAnimationPrototype = Templates.Load("Battle/Hit");
            it.creatureCountAnimationPrototype = Templates.Load("Battle/Count");
            it.damageIndicatorPrototype = Templates.Load("Indicators/Damage");
            it.criticalDamageIndicatorPrototype = Templates.Load("Indicators/CriticalDamage");
            it.rawDamageIndicatorPrototype = Templates.Load("Indicators/RawDamage");
            it.healingIndicatorPrototype = Templates.Load("Indicators/Healing");
            it.missIndicatorPrototype = Templates.Load("Indicators/Miss");
            it.evasionIndicatorPrototype = Templates.Load("Indicators/Evasion");
            it.help = Templates.Load("Battle/ThingHelp");
            it.battleHeroBubblePrototype = Templates.Load("Battle/HeroBubble");
            it.waitAnimation = new AnimationBuilder(root.transform).OneShotEffect("wait", EffectPlace.AboveTarget, "ui_page");
            it.allyRunes = AddManaLabel(root);
            it.enemyRunes = AddManaLabel(root);
            it.enemyAllyRunes = AddManaLabel(root);
            AddPopups(it);
            AddHints(it);
        });
    }

    /// <summary>Shown beside the heroes in team battles.</summary>
    private static QvTextMesh AddManaLabel(GameObject root)
    {
        // Created empty at 0, 0 and then switched off, so whoever shows it has to give it a text
        // and a place and activate it.
        var label = Kit.Label(root.transform, "", 0, 0, TextLook.Digits, size: 18);
        label.gameObject.SetActive(false);
        return label;
    }

    private static void AddHints(BattleScene it)
    {
        it.tutorialMessagePrototype = Templates.Load<BattleTutorialMessage>("Tutorial/Message");
        it.tutorialMessageWaitPrototype = Templates.Load<BattleTutorialMessageCorner>("Tutorial/Wait");
        it.tutorialMessageCenterPrototype = Templates.Load<BattleTutorialMessageCorner>("Tutorial/Center");
        // One template serves both fields, so a change to it affects the tutorial's arrow and the
        // other one alike.
        it.tutorialMessageArrowPrototype = it.arrowPrototype = Templates.Load<BattleTutorialMessageArrow>("Tutorial/Arrow");
    }

    private static void AddPopups(BattleScene it)
    {
        it.winPopup = Templates.Load<BattleEndPopup>("Prefabs/BattleEndPopup");
        it.infoPopupPrototype = Popup.Prototype<InfoPopup>();
        it.unitInfoPopupPrototype = Popup.Prototype<UnitInfoShortPopup>();
        it.unitInfoFullPopupPrototype = Popup.Prototype<UnitInfoFullPopup>();
        it.settingsPopupPrototype = Popup.Prototype<SettingsPopup>();
        it.blessPopupPrototype = Popup.Prototype<DiamondShopPopup>();
        it.chatPrototype = Templates.Load<Chat>("Ui/Chat");
        it.uiSpriteBundle = QvSpriteBundle.Load(Kit.Common);
        it.abilitiesSpriteBundle = QvSpriteBundle.Load("Spells");
        // While its icon is loading, an ability looks like none.
        it.preloadSpriteBundles = [QvSpriteBundle.Load("Abilities")];
    }
}
