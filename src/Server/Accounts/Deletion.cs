/*
 * Lets a player schedule the deletion of his account and carries it out later. All state is the
 * column delete_on: a request sets it, a cancellation clears it, the status reports the seconds
 * left, and a tick deletes the accounts that are due.
 */
namespace Hexbanner.Server;

/// <summary>Deletes accounts some days after their owner has requested it, so that he can cancel it.</summary>
internal static class Deletion
{
    [Action("deleteAccount")]
    private static JObject? Delete(Call call)
    {
        if (call.Account.Registration != call.Int("regType"))
            throw new Refusal("not_found_social");
        call.Db.Run("update account set delete_on = ?2 where id = ?1", call.Account.Id,
            call.Now.AddDays(call.Server.Rules["config"].Int("deletionDelay")));
        return null;
    }

    [Action("cancelAccountDeletion")]
    private static JObject? Cancel(Call call)
    {
        call.Db.Run("update account set delete_on = null where id = ?1", call.Account.Id);
        return null;
    }

    [Status]
    private static void AddTimer(Call call, JObject status)
    {
        var due = call.Db.Number("select delete_on from account where id = ?1", call.Account.Id);
        // 0 means that no deletion is planned, so an account that is due or has under a second
        // left reports 1.
        status["deleteAccountTimer"] = due == 0 ? 0 : Math.Max(1, (int)(due.ToTime() - call.Now).TotalSeconds);
    }

    [OnTick]
    private static void DeleteDue(GameServer server)
    {
        // Downtime postpones deletions: after two hours of it, an account due at 12:00 goes at
        // 14:00.
        foreach (var id in server.Db.All("select id from account where delete_on <= ?1", row => row.GetInt64(0), server.Now - server.Downtime))
            server.RunPart("The deletion of an account", () =>
            {
                if (!server.Live.TryRemove(id))
                    return;
                EmailAccounts.EndLogin(server, id);
                // Has to run before the account's row is deleted, since the token is read from it.
                server.Db.Run("insert or ignore into ended_login select token from account where id = ?1 and token is not null", id);
                server.Db.Run("delete from account where id = ?1", id);
                EmailAccounts.DeleteLetter(server, id);
            });
    }
}
