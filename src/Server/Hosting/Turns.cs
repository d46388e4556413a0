namespace Hexbanner.Server;

/// <summary>
/// Of all requests, payments and messages of one household, the server handles one at a time, so that its flood doesn't hold up the others. The
/// household is that of <see cref="Call.Address"/>.
/// </summary>
internal sealed class Turns
{
    private readonly Dictionary<string, Turn> taken = [];

    /// <summary>Waits until nothing else of this household runs. Dispose the result to end the turn.</summary>
    public async Task<IDisposable> Take(string household)
    {
        Turn? turn;
        lock (taken)
        {
            if (!taken.TryGetValue(household, out turn))
                taken[household] = turn = new(() => Leave(household));
            turn.Users++;
        }
        await turn.Free.WaitAsync();
        return turn;
    }

    private void Leave(string household)
    {
        lock (taken)
            if (--taken[household].Users == 0)
                taken.Remove(household);
    }

    private sealed class Turn(Action leave) : IDisposable
    {
        public readonly SemaphoreSlim Free = new(1);

        /// <summary>How many have the turn or wait for it.</summary>
        public int Users;

        public void Dispose()
        {
            Free.Release();
            leave();
        }
    }
}
