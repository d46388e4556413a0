namespace Hexbanner.Workbench;

/// <summary>A person in a clan, who gives and takes by clicks. This code runs inside a <see cref="Device"/>.</summary>
internal static class ClanMate
{
    private const int MaxLooks = 200;

    private static Player player => Player.current;

    public static void Begin()
    {
        new GameObject("camera").AddComponent<Camera>();
        GameConfig.isConfigured = true;
        player.level = 20;
        foreach (var thing in ClanGifts.creatures)
            player.AddUnits(CreatureMetadata.Find(thing), 200);
        foreach (var thing in ClanGifts.resources)
            player.AddItemResource(thing, 200);
        player.Save(true);
        Settle();
    }

    public static int Count(string thing) =>
        CreatureMetadata.Find(thing) is null ? player.GetItemResource(thing) : player.GetAvaliableUnit(thing)?.amount ?? 0;

    /// <summary>Simulates this network error for all requests of an action.</summary>
    public static void Disturb(string action, int error) => LiveGame.network.Break(action, (NetworkError)error);

    /// <summary>Opens the chat, and gives to this request of a clan mate, or takes what he got for his own.</summary>
    public static void Press(long id)
    {
        foreach (var popup in EngineObject.FindObjectsOfType<Popup>())
            popup.Close();
        HeadlessHost.RunUntil(() => PopupBase.popupsCount == 0);
        var chat = Popup.Spawn(Popup.Prototype<ClansPopupChat>());
        if (!HeadlessHost.RunUntil(() => chat.isAppeared))
            throw new InvalidOperationException("The clan chat doesn't open.");
        if (chat.messages.OfType<ClansPopupChatMessageRequest>().FirstOrDefault(
            message => message.id == id && message is { isVisible: true, giveButton.IsEnabled: true }) is not { } request)
            return;
        request.giveButton.DoTap();
        for (var (quiet, looks) = (0, 0); quiet < 4 && looks < MaxLooks; quiet++, looks++)
        {
            HeadlessHost.RunSeconds(0.25f);
            if (EngineObject.FindObjectsOfType<Popup>().Find(popup => popup != chat) is not { } open)
                continue;
            quiet = 0;
            if (open.isAppeared)
                Answer(open);
        }
    }

    private static void Answer(Popup popup)
    {
        switch (popup)
        {
            case MultiplyItemSendPopup choice:
                choice.buttons[GlobalRandom.Range(0, 2)].DoTap();
                break;
            case LoadingPopup loading:
                if (loading._finishOpacity.opacity == 1)
                    loading._finishButton.DoTap();
                break;
            default:
                popup.Close();
                break;
        }
    }

    /// <summary>Ends all network errors. False if an order isn't completed after that.</summary>
    public static bool Settle()
    {
        LiveGame.network.Repair();
        if (!HeadlessHost.RunUntil(() => player._exchangeOperations.Count == 0))
            return false;
        var save = SaveManager.Save(player, false);
        return HeadlessHost.RunUntil(() => save.isDone) && save.IsSuccessful;
    }
}
