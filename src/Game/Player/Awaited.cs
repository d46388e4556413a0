// What save and sign-in bring to the player, until they land themselves: delete this file then.
namespace Hexbanner;

public sealed partial class Player
{
    protected override void DoAwake() => isLoaded = true;

    public bool AddExchangeOperation(ExchangeOperation operation) => operation.Apply();

    public void ReportAdditionalContent(string type, string node, bool win, int percent) { }

    public void ReportMainEvent(
        string[] killed, int healed, string[] army, string[]? teamStat, int onlinePoints, string[]? patrolStat, int battleTime) { }
}
