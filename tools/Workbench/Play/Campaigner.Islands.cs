namespace Hexbanner.Workbench;

// The two islands, which follow the story.
public sealed partial class Campaigner
{
    /// <summary>The map script of the harbour, whose event stays available.</summary>
    private const string Harbour = nameof(AdventureWorldMapScript.ChatComingSoonFinal);

    /// <summary>
    /// So often he flees from a battle on an island, and returns there at once. After a whole battle, the waiting time for the next
    /// one is always over, and he would never pay to end it.
    /// </summary>
    private const int MaxFlights = 3;

    private int flights;
    private BattleScene? fled;

    /// <summary>He has fled from the last battle.</summary>
    private bool isFleeing;

    private readonly HashSet<AdditionalContentType> finished = [];

    /// <summary>The islands on which nothing is left after the last pass.</summary>
    private readonly HashSet<AdditionalContentType> empty = [];

    /// <summary>Whether he plays the islands after the story.</summary>
    public bool seeksIslands { get; init; }

    /// <summary>The last boss of both islands has been defeated once.</summary>
    public bool hasSeenIslands => finished.Count == 2;

    /// <summary>The next tap on an island; null while the next battle is on cooldown.</summary>
    private Vector2? FindOnIsland(AdditionalContentPopup island) =>
        (EngineObject.FindObjectOfType<ChatBase>()?.transform ?? ChooseOnIsland(island)?.transform) is { } shown ? PixelOf(shown) : null;

    private QvButtonBase? ChooseOnIsland(AdditionalContentPopup island)
    {
        if (training > 0 || Clock.utcNow > bedtime)
            return island._closeButton;
        // The island starts again after its last boss.
        if (player.additionalContentCycle > 0 && !hasSeenIslands)
        {
            finished.Add(island._contentType);
            return OtherOf(island);
        }
        var next = island._nodes.gameObject.GetComponentsInChildren<CustomIslandEvent>().Find(node => node._button.IsEnabled);
        if (next == null && player.additionalContentCycle >= player.additionalContentMaxCycle)
        {
            empty.Add(island._contentType);
            return empty.Count == 2 ? island._closeButton : OtherOf(island);
        }
        return player.additionalContentTimer > 0 ? null : next?._button;
    }

    private bool Flees(BattleScene battle)
    {
        if (battle == fled)
            return true;
        if (round is null || !battle.isAdditionalContent || flights == MaxFlights)
            return false;
        flights++;
        fled = battle;
        return true;
    }

    private Vector2? FindExit(BattleScene battle)
    {
        battle.aiBattleActivated = false;
        return PopupBase.popupsCount > 0 ? FindPopupButton()
            : battle is { processingPlayerInput: true } && battle.currentPlayer == battle.userPlayer ? PixelOf(battle.hud.exitButton)
            : null;
    }

    /// <summary>The button that leads to the other island.</summary>
    private static QvButtonBase OtherOf(AdditionalContentPopup island) =>
        (island._contentType == AdditionalContentType.Volcano0 ? island._sandButton : island._volcanoButton).button;
}
