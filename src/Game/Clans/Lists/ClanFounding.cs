using System.Collections;

namespace Hexbanner;

/// <summary>
/// Founds a clan. The player pays first, and the request is repeated until the server has answered, also after a restart. So
/// whatever fails, he has either the clan or his gold. The server founds it only once.
/// </summary>
public static class ClanFounding
{
    public const int Price = 10000;

    /// <summary>The player's variable with the name of a clan that is paid, until the server has answered.</summary>
    private const string PaidClan = "paidClan";

    private const float SecondsToRepeat = 10;

    private static Routine? running;

    private static Player player => Player.current;

    static ClanFounding() => World.onReset += () => running = null;

    /// <param name="whenDone">Gets false if the player can try again at once.</param>
    public static void Begin(string name, Action<bool> whenDone)
    {
        if (player.variables.ContainsKey(PaidClan))
        {
            ClanRequests.Alert("ExchangeOrder.PaidAndOnItsWay");
            whenDone(true);
        }
        // The first request may have founded it while the player typed its name again.
        else if (player.cache.clans.id != 0)
        {
            ClanRequests.Alert("ClansPopupClan.YetInClan");
            whenDone(true);
        }
        else if (!Remote.isAuthenticated)
        {
            ClanRequests.Alert("ClansPopupCreate.TemporaryUnavailable");
            whenDone(false);
        }
        else if (player.SpendGold(Price))
        {
            player.variables[PaidClan] = name;
            running = player.hostBehaviour.StartCoroutine(Found(name, whenDone));
        }
        else
            whenDone(false);
    }

    /// <summary>Continues after a restart. Called by the screens between battles.</summary>
    public static void Resume()
    {
        if (running is not { isDone: false } && player.variables.String(PaidClan) is { } name)
            running = player.hostBehaviour.StartCoroutine(Found(name, null));
    }

    /// <param name="whenDone">Null if nobody waits for it.</param>
    private static IEnumerator Found(string name, Action<bool>? whenDone)
    {
        var session = Remote.remoteSessionToken;
        bool IsSignedIn() => Remote.remoteSessionToken == session && Remote.isAuthenticated;
        // The clan must not exist before the payment is on disk.
        yield return SaveManager.Save(player, isLocalSave: true);
        while (IsSignedIn())
        {
            using var request = Remote.CreateClan(name);
            yield return whenDone is null ? request : ClanRequests.Wait(request, "ClansPopupCreate.ClanCreating");
            if (IsSignedIn() && IsAnswered(request.error, isRepeated: whenDone is null))
            {
                Settle(name, request.error);
                whenDone?.Invoke(request.error is null);
                yield break;
            }
            if (whenDone is not null)
                ClanRequests.Alert("ExchangeOrder.PaidAndOnItsWay");
            whenDone?.Invoke(true);
            whenDone = null;
            for (var due = Time.unscaled + SecondsToRepeat; IsSignedIn() && (Time.unscaled < due || BattleScene.current != null);)
                yield return null;
        }
    }

    /// <summary>Whether the server has founded the clan or refused to. Too many requests don't tell what has become of the first one.</summary>
    private static bool IsAnswered(RemoteError? error, bool isRepeated) =>
        error is null || !(error.CheckOffline() || (isRepeated && error.code == "too_often"));

    private static void Settle(string name, RemoteError? refusal)
    {
        player.variables.Remove(PaidClan);
        if (refusal is null)
        {
            player.chestClan.CreateClan();
            player.LogAction("createClan", new JObject { ["name"] = name, ["gold"] = -Price, ["clanId"] = player.cache.clans.id });
            AlertPopup.Create(Localization.GetMessage("ClansPopupCreate.NewClanCreated")).onClose =
                _ => Popup.Spawn(Popup.Prototype<ClansPopupClan>());
        }
        else
        {
            player.ReturnCost(new GameCost(GameCurrency.Gold, Price));
            Explain(refusal);
        }
        player.Save(false);
        // At once, because the screens save only when no window is open.
        SaveManager.Save(player, isLocalSave: false);
    }

    private static void Explain(RemoteError refusal)
    {
        if (refusal.code == "not_registered")
            ClanRequests.OfferRegistration("ClansPopupCreate.RegToCreate");
        else if (!ClanRequests.ExplainLimit(refusal))
            ClanRequests.Alert(refusal.code switch
            {
                "invalid_name" => "ClansPopupCreate.RequirementsNoSatisfy",
                "name_exists" => "ClansPopupCreate.AlreadyExist",
                "already_in_clan" => "ClansPopupClan.YetInClan",
                "is_banned" => "ClansPopupCreate.BannedUser",
                _ => "ClansPopupCreate.TemporaryUnavailable",
            });
    }
}
