namespace Hexbanner;

public sealed partial class BattleScene
{
    /// <summary>Tells the server of a live duel how the battle stands.</summary>
    public void SendBattleStats() => throw new NotImplementedException();

    public void GatherTeamStats(BattleConfiguration config) => throw new NotImplementedException();
    public void TryUpdateMaineventData(bool win) => throw new NotImplementedException();
    public void TryUpdateAdditionalContent(string type, string node, bool win) => throw new NotImplementedException();
}
