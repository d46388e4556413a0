/*
 * Sends the calls for offers, and for the recipes, chests and enchantments of items. Each method
 * fills a RemoteForm and starts the request through MakeSecureRequest, so the reply comes later,
 * through the returned request.
 */
namespace Hexbanner;

// Offers, and the server's prices for upgrading items.
public sealed partial class Remote
{
    public static RemoteRequestSecure DescribeOffer(int id) => MakeSecureRequest("describeOffer", new RemoteForm().Add("offer", id));

    public static RemoteRequestSecure RefreshOffer(int id) => MakeSecureRequest("refreshOffer", new RemoteForm().Add("offer", id));

    /// <param name="random">The random number of the offer; 0 for none.</param>
    public static RemoteRequestSecure ArmOffer(int id, bool disarm, int random, int receiver)
    {
        // Arming and disarming share one action; the presence of the empty "disarm" field tells
        // them apart.
        var form = new RemoteForm().Add("offer", id).Add("receiver", receiver).AddFlag("disarm", disarm);
        if (random != 0)
            form.Add("random", random);
        return MakeSecureRequest("armOffer", form);
    }

    /// <summary>
    /// The ids are enumerated at once, while the form is built. An empty sequence is sent as an
    /// empty array, unlike in GetClanMessages.
    /// </summary>
    public static RemoteRequestSecure GetComplexItems(IEnumerable<int> ids) =>
        MakeSecureRequest("getComplexItems", new RemoteForm().AddJson("ids", ids.Select(id => (JValue)id).ToJArray()));

    public static RemoteRequestSecure GetWarriorChest() => MakeSecureRequest("getWarriorChest");

    public static RemoteRequestSecure GetBlessingOffer() => MakeSecureRequest("getBlessingOffer");

    public static RemoteRequestSecure GetHeavenForge(int type) =>
        MakeSecureRequest("getHeavenForge", new RemoteForm().Add("type", type));

    public static RemoteRequestSecure GetItemEnchantment(PlayerItemData itemData) =>
        MakeSecureRequest("getItemEnchantment", Enchantment(itemData));

    public static RemoteRequestSecure GetItemRingEnchantment(PlayerItemData itemData) =>
        MakeSecureRequest("getItemRingEnchantment", Enchantment(itemData));

    public static RemoteRequestSecure GetRemoteAmuletRecipes() => MakeSecureRequest("getRemoteAmuletRecipes");

    /// <summary>
    /// Both enchantment queries use this form, so a change affects both. Only the item's name and
    /// level are sent, nothing that would tell apart two items with the same values.
    /// </summary>
    private static RemoteForm Enchantment(PlayerItemData itemData) =>
        new RemoteForm().Add("item", itemData.name).Add("level", itemData.level);
}
