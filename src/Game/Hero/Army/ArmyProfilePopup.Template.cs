namespace Hexbanner;

public sealed partial class ArmyProfilePopup
{
    [Template("Popups/ArmyProfilePopup")]
    private static ArmyProfilePopup Template() => Kit.Popup<ArmyProfilePopup>((it, at) =>
    {
        var window = Kit.Window(at, "", WindowDress.Paper, 960);
        (it.closeButton, it.titleLabel) = (window.close, window.title);
        var army = Kit.Row(window.content, gap: 14);
        it.units = [.. Enumerable.Range(0, Player.SquadSize).Select(_ => ArmyProfileUnit.Add(army))];
        it.factionsSlots = Kit.Row(window.content, gap: 12);
        it.factionsPrototype = ItemInfoPopupKind.Prototype("Hero");
        it.spellsSlots = Kit.Column(window.content, gap: 8);
        it.spellsSlotPrototype = Templates.Of(SpellSlot);
        var rating = Kit.Row(window.actions, gap: 8);
        Kit.Icon(rating, "medal", 48);
        it.ratingLabel = Kit.Text(rating, "", TextLook.PaperBold, 28);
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
            it.button = Kit.Button<QvSpriteButton>(Kit.Picture(at, "spell_unlearned", 0, 11, Size, "Spells"), out var face);
            it.icon = Kit.Picture(face, "", 0, -2, 0, "Spells");
            it.icon.startScale = new Vector2(Size / 84);
            it.starSprite = Kit.Picture(at, "star", 0, -Size / 2 - 2);
            it.starSprite.startScale = new Vector2(0.5f);
            it.starSprite.startOpacity = 0;
            it.starLabel = Kit.Label(at, "", 16, -Size / 2 - 2, TextLook.PaperBold, 18);
        });
    }

    [Example("army-profile")]
    private static void Show()
    {
        ExampleGround.Show();
        SampleGame.Open(Player.current);
        Spawn(Prototype<ArmyProfilePopup>()).player = SampleEnemy.Make();
    }
}
