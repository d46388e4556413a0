namespace Hexbanner;

/// <summary>Releases, once a frame, what was handed to it.</summary>
public sealed class AutoReleaseManager : AutoSingletonBehaviour<AutoReleaseManager>
{
    private readonly List<IRefCountObject> _list = new(20);

    public void Register(IRefCountObject? value)
    {
        if (value is not null)
            _list.Add(value);
    }

    protected override void EachFrame() => ReleaseAll();

    // The scene ends: nobody else would give these references back.
    protected override void DoDestroy() => ReleaseAll();

    private void ReleaseAll()
    {
        // Cleaning one up may hand in others.
        for (var i = 0; i < _list.Count; i++)
        {
            try
            {
                _list[i].Release();
            }
            catch (InvalidOperationException error)
            {
                // Somebody else has released it too; the others must not be released twice for it.
                Log.Exception(error, this);
            }
        }
        _list.Clear();
    }
}
