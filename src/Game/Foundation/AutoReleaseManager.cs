namespace Hexbanner;

/// <summary>Releases the registered references once a frame, like an autorelease pool.</summary>
public sealed class AutoReleaseManager : AutoSingletonBehaviour<AutoReleaseManager>
{
    private readonly List<IRefCountObject> _list = new(20);

    public void Register(IRefCountObject? value)
    {
        if (value is not null)
            _list.Add(value);
    }

    protected override void EachFrame() => ReleaseAll();

    // When the scene ends, nobody else would release these references.
    protected override void DoDestroy() => ReleaseAll();

    private void ReleaseAll()
    {
        // The cleanup of an object may register others.
        for (var i = 0; i < _list.Count; i++)
        {
            try
            {
                _list[i].Release();
            }
            catch (InvalidOperationException error)
            {
                // This object was released too often elsewhere. The loop goes on, or the next frame would release the others
                // again.
                Log.Exception(error, this);
            }
        }
        _list.Clear();
    }
}
