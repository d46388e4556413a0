namespace Hexbanner;

public sealed partial class NewGameScreen
{
    private const float CardWidth = 316, CardHeight = 590, CardDistance = 334;

    [Scene(SceneName)]
    [Example("new-game")]
    private static void Build() => Instantiate(Templates.Load<NewGameScreen>("Screens/NewGame")!);

    [Template("Screens/NewGame")]
    private static NewGameScreen Template()
    {
        var root = new GameObject("NewGameScreen");
        var at = root.transform;
        return root.AddComponent<NewGameScreen>(it =>
        {
            it.background = Backdrop.AddWithCamera(at, "courtyard");
            var cards = Kit.Group(at, "cards", z: 30);
            Kit.Node(cards);
            Kit.Ribbon(cards, Localization.GetMessage("NewGameScreen.Title"), 0, 328, 34);
            Kit.Localized(cards, "NewGameScreen.Hint", 0, 268, TextLook.Button, 24);
            it.knightsButton = AddCard(cards, -CardDistance, CreatureFaction.Knights, "stage_gold");
            it.academyButton = AddCard(cards, 0, CreatureFaction.Northern, "stage_blue");
            it.piratesButton = AddCard(cards, CardDistance, CreatureFaction.Pirates, "stage_green");
        });
    }

    private static QvSpriteButton AddCard(Transform cards, float x, CreatureFaction faction, string stage)
    {
        var at = Kit.Group(cards, faction.ToString(), x, -62);
        var kinds = CreatureMetadata.GetUnlockedFromFactionOrdered(faction);
        Kit.Panel(at, 0, 0, CardWidth, CardHeight);
        Kit.Stretched(at, stage, 0, 140, 276, 270);
        var figures = Kit.Group(at, "figures", 0, 26, -0.5f).gameObject.AddComponent<FactionFigures>(it =>
        {
            (it.faction, it.kinds) = (faction, [kinds[1].className, kinds[0].className]);
            it.hero = Kit.Clip(it.transform, -8, 26, 0.95f);
            it.followers = [Kit.Clip(it.transform, -90, 0, 0.6f), Kit.Clip(it.transform, 72, 0, 0.6f)];
        });
        Kit.Localized(at, $"Factions.{faction}.TitleNominative", 0, -24, TextLook.PaperTitle, 34);
        Kit.Localized(at, "NewGameScreen.Play." + faction, 0, -94, TextLook.Paper, 21, wrapWidth: 270);
        for (var i = 0; i < 4; i++)
            AddFace(at, kinds[i], 66 * (i - 1.5f), -176);
        return figures.button = Kit.Button(
            at, Localization.GetMessage("NewGameScreen.Choose." + faction), 0, -246, 260, 58, ButtonLook.Go);
    }

    private static void AddFace(Transform card, CreatureMetadata kind, float x, float y)
    {
        Kit.Inset(card, x, y, 60, 60);
        Kit.Picture(card, kind.iconSprite, x, y, 56, "Creatures");
    }
}
