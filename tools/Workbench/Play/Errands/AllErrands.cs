/*
 * Lists the errands in the order that settles ties: DailyRound sorts the due ones stably by how
 * often they began today, so earlier entries go first.
 */
namespace Hexbanner.Workbench;

internal static class AllErrands
{
    /// <param name="home">The faction of the player's main squad.</param>
    public static Errand[] Make(CreatureFaction home) =>
    [
        new FirstTries(), new WarriorChestVisit(), new BlessingVisit(), new TaskVisit(), new OfferVisit(), new PassVisit(),
        new Registering(), new FirstPurchases(), new ClanVisit(), new AmuletMaking(), new Enchanting(), new EventVisit(), new ArenaVisit(),
        new HuntVisit(), new Duelling(), new MainSquad(home),
    ];
}
