namespace Hexbanner.Server;

/// <summary>How a battle between two players ended for the one whose call it is.</summary>
/// <param name="Kills">The stacks of the enemy that died.</param>
public sealed record DuelResult(Account Enemy, bool Won, bool IsLive, int Kills)
{
    /// <summary>Tells all features. To be called once for a battle, in the transaction that settles it.</summary>
    public void Report(Call call)
    {
        foreach (var listener in Features.All.OnDuel)
            listener(call, this);
    }
}
