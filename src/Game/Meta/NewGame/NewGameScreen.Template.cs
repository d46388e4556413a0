/*
 * Builds the objects of the faction choice and stores the background and the three buttons in the
 * component's fields. Build instantiates the loaded template for the scene. The buttons get their
 * Tap only in Show, after loading, and academyButton receives the middle, Northern card by its
 * position in the tuple.
 */
namespace Hexbanner;

public sealed partial class NewGameScreen
{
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
            Kit.Stretched(cards, "pill", 0, 268, 740, 42);
            Kit.Localized(cards, "NewGameScreen.Hint", 0, 268, TextLook.Button, 24);
            (it.knightsButton, it.academyButton, it.piratesButton) = FactionCards.Add(cards);
        });
    }
}
