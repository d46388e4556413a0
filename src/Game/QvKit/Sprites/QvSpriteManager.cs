/*
 * Keeps the playing sprites in a list and runs their two update steps, which the helper behaviour
 * triggers each frame. A sprite stores its list index in updateSlot, negative while it is
 * unlisted, so adding and removing need no search. Removal only marks the entry; at the end of a
 * pass, Compact drops marked entries and renumbers the rest.
 */
namespace Hexbanner;

/// <summary>
/// Updates all sprites that are playing; static ones cost nothing. Sprites may be added and removed during an update: new ones
/// wait for the next update, and gaps are closed at the end.
/// </summary>
public sealed class QvSpriteManager : GlobalSingleton2<QvSpriteManager, QvSpriteManagerBehaviour>
{
    private readonly record struct SpriteOperation(QvSprite sprite, bool delete);

    private readonly List<SpriteOperation> _sprites = new(100);
    private bool _compact;

    public int count => _sprites.Count;

    public void RegisterForUpdate(QvSprite sprite)
    {
        if (sprite == null)
            return;
        if (sprite.updateSlot < 0)
        {
            sprite.updateSlot = _sprites.Count;
            _sprites.Add(default);
        }
        // A sprite that was removed earlier in this frame gets its index back.
        _sprites[sprite.updateSlot] = new SpriteOperation(sprite, false);
    }

    public void UnregisterForUpdate(QvSprite sprite)
    {
        if (sprite == null || sprite.updateSlot < 0)
            return;
        // The entry stays in place until compaction, because shifting the indices during a pass
        // would make the loop skip a sprite.
        _sprites[sprite.updateSlot] = new SpriteOperation(sprite, true);
        _compact = true;
    }

    public void DoUpdate() => ForEachSprite(static sprite => sprite.DoUpdate());

    public void DoLateUpdate() => ForEachSprite(static sprite => sprite.DoLateUpdate());

    protected override QvSpriteManagerBehaviour AddHelper(GameObject helperObject) =>
        helperObject.AddComponent<QvSpriteManagerBehaviour>();

    private void ForEachSprite(Action<QvSprite> step)
    {
        // The count is fixed up front, so a sprite appended by a step isn't visited in this pass.
        var present = _sprites.Count;
        for (var i = 0; i < present; i++)
        {
            var (sprite, delete) = _sprites[i];
            _compact |= sprite == null;
            if (delete || sprite == null)
                continue;
            // A failing sprite is logged and doesn't keep the others from being updated.
            try
            {
                sprite.EnsureStarted();
                step(sprite);
            }
            catch (Exception error)
            {
                Log.Exception(error, sprite);
            }
        }
        if (_compact)
            Compact();
    }

    private void Compact()
    {
        _compact = false;
        var kept = 0;
        // Entries only move towards the front, so no unread one is overwritten. For A, B
        // (removed), C: A keeps 0, B gets -1, C moves to 1 and the last entry is cut off.
        for (var i = 0; i < _sprites.Count; i++)
        {
            var operation = _sprites[i];
            var isKept = !operation.delete && operation.sprite != null;
            operation.sprite!.updateSlot = isKept ? kept : -1;
            if (isKept)
                _sprites[kept++] = operation;
        }
        _sprites.RemoveRange(kept, _sprites.Count - kept);
    }
}

public sealed class QvSpriteManagerBehaviour : GlobalSingletonHelper2<QvSpriteManager, QvSpriteManagerBehaviour>
{
    protected override void EachFrame() => _singleton!.DoUpdate();

    protected override void LateInFrame() => _singleton!.DoLateUpdate();
}
