namespace Hexbanner;

public sealed partial class BattleScene
{
    /// <summary>A picture of the battle that two devices compare.</summary>
    public void FillStateLog(JObject json) => throw new NotImplementedException();
}
