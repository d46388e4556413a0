/*
 * Builds the popup's objects in code and assigns them to the public fields that OnConfigure and
 * its helpers fill later. Only the squad units are made here in their final number; faction
 * counters and spell slots are kept as prototypes, which ConfigureFactions and ConfigureSpells
 * copy for the player shown. SpellSlot builds the spell prototype, and Show opens the popup with a
 * sample enemy.
 */
namespace Hexbanner;

public sealed partial class ArmyProfilePopup
{
    [Template("Popups/ArmyProfilePopup")]
    private static ArmyProfilePopup Template() => Kit.Popup<ArmyProfilePopup>((it, at) =>
    {
        var window = Kit.Window(at, "", WindowStyle.Paper, 960);
        it.closeButton = window.close;
        it.titleLabel = window.title;
        var stage = Kit.Cell(window.content, 920, 196);
        Kit.Sprite(stage, "stage_squad", 0, 0, 0, "Hero");
        // ConfigureUnits relies on this length: it shows at most this many stacks and empties the
        // units left over.
        it._units = new ArmyProfileUnit[Player.SquadSize];
        for (var i = 0; i < it._units.Length; i++)
        {
            // The integer division puts the unit at index Length / 2 at x = 36, with its
            // neighbours 148 apart, at -112 and 184.
            var x = 36 + (i - it._units.Length / 2) * 148;
            Kit.Inset(stage, x, -34, 108, 20);
            it._units[i] = ArmyProfileUnit.Add(stage, x);
        }
        Kit.Sprite(stage, "medal", -424, 70, 42);
        it.ratingLabel = Kit.Label(stage, "", -400, 70, TextLook.Button, 24, TextAnchor.MiddleLeft);
        it.factionsSlots = Kit.Row(window.content, gap: 12);
        it.factionsPrototype = ItemInfoPopupKind.Prototype("Hero");
        it.spellsSlots = Kit.Column(window.content, gap: 2);
        it.spellsSlotPrototype = Templates.Of(SpellSlot);
        it.heroButton = Kit.Button(window.actions, "ArmyProfilePopup.Hero", ButtonLook.Info);
    });

    private static SpellsProfileSlot SpellSlot()
    {
        const float Size = 66;
        var at = new GameObject("SpellsProfileSlot").transform;
        var node = at.gameObject.AddComponent<QvOpacityController>();
        LayoutCell.Add(at.gameObject, Size + 18, Size + 22);
        return at.gameObject.AddComponent<SpellsProfileSlot>(it =>
        {
            it.opacityController = node;
            it.button = Kit.Button<QvSpriteButton>(Kit.Sprite(at, "spell_unlearned", 0, 11, Size, "Spells"), out var face);
            it.icon = Kit.Sprite(face, "", 0, -2, 0, "Spells");
            it.icon.startScale = new Vector2(Size / 84);
            it.starSprite = Kit.Sprite(at, "star", 0, -Size / 2 - 2);
            it.starSprite.startScale = new Vector2(0.5f);
            // Star and label start out unseen, one by its opacity and the other by its empty text.
            it.starSprite.startOpacity = 0;
            it.starLabel = Kit.Label(at, "", 16, -Size / 2 - 2, TextLook.PaperBold, 18);
        });
    }

    [Example("army-profile")]
    private static void Show()
    {
        ExampleGround.Show();
        SampleGame.Open(Player.current);
        // OnConfigure reads player, so it has to be set before that runs.
        Spawn(Prototype<ArmyProfilePopup>()).player = SampleEnemy.Make();
    }
}
