/*
 * Combines three groups of data into one record for this device: the login data, the last status
 * and the attribution. ToJson and FromJson convert the whole, and Reset empties it by reading null
 * for the first and the last group and calling StatusReset for the other. The order in FromJson is
 * essential, since reading the status can discard the clan news.
 */
namespace Hexbanner;

/// <summary>The player's account and the last status of the server, which are stored on this device.</summary>
public sealed partial class PlayerCache
{
    public PlayerCache(Player player)
    {
        this.player = player;
        offers.Initialize(player);
    }

    public Player player { get; }

    public string? remoteToken { get; set; }
    public string? remoteEmail { get; set; }
    public string? encryptedPassword { get; set; }
    public string? encryptedFacebookLoginToken { get; set; }
    public string? facebookUserId { get; set; }
    public string? facebookImageUrl { get; set; }
    public bool isReserved { get; set; }
    public string? remoteReserveEmail { get; set; }

    /// <summary>Encrypted, like <see cref="encryptedPassword"/>.</summary>
    public string? remoteReservePassword { get; set; }

    /// <summary>
    /// Name, address and encrypted password of a player who has registered before his first game. The account is created with that
    /// game.
    /// </summary>
    public JObject? newAccount { get; set; }

    /// <summary>Removes the account from this device.</summary>
    public void Reset()
    {
        ReadAccount(null);
        StatusReset();
        ReadTracking(null);
    }

    public void FromJson(JObject? record)
    {
        // A missing record changes nothing; clearing the account is left to Reset.
        if (record is null)
            return;
        ReadAccount(record);
        StatusFromJson(record.Object("status"), update: false);
        // Read after the status, because the user id changes from null while loading and Read then
        // forgets the news. An array that isn't exactly two strings gives null.
        clans.news = record.Array("clanNews") is [JString key, JString clan] ? (key.ToString(), clan.ToString()) : null;
        ReadTracking(record.Object("tracking"));
    }

    /// <summary>
    /// The clan news stand beside the status, not in it, and are written as null if there are none.
    /// </summary>
    public JObject ToJson() => new()
    {
        ["remoteToken"] = remoteToken,
        ["remoteEmail"] = remoteEmail,
        ["encryptedPassword"] = encryptedPassword,
        ["encryptedFacebookLoginToken"] = encryptedFacebookLoginToken,
        ["facebookUserId"] = facebookUserId,
        ["facebookImageUrl"] = facebookImageUrl,
        ["isReserved"] = isReserved,
        ["remoteReserveEmail"] = remoteReserveEmail,
        ["remoteReservePassword"] = remoteReservePassword,
        ["newAccount"] = newAccount,
        ["status"] = StatusToJson(),
        ["clanNews"] = clans.news is var (key, clan) ? new JArray { key, clan } : null,
        ["tracking"] = TrackingToJson(),
    };

    /// <summary>
    /// Replaces each login value without falling back on the present one, so null serves to clear
    /// them.
    /// </summary>
    private void ReadAccount(JObject? record)
    {
        remoteToken = record.String("remoteToken");
        remoteEmail = record.String("remoteEmail");
        encryptedPassword = record.String("encryptedPassword");
        encryptedFacebookLoginToken = record.String("encryptedFacebookLoginToken");
        facebookUserId = record.String("facebookUserId");
        facebookImageUrl = record.String("facebookImageUrl");
        isReserved = record.Bool("isReserved");
        remoteReserveEmail = record.String("remoteReserveEmail");
        remoteReservePassword = record.String("remoteReservePassword");
        newAccount = record.Object("newAccount");
    }
}
