using System.Collections;

namespace Hexbanner;

/// <summary>A scrolling list filled from data, with a scroll indicator at the right.</summary>
public sealed class DataList : Component
{
    public ScrollArea scroll;
    public LayoutGroup rows;
    public QvSprite mark;

    /// <summary>Replaces the entries of the list; each one is built on its own object.</summary>
    public void Fill<T>(IEnumerable<T> entries, Action<Transform, T> build)
    {
        Clear();
        foreach (var entry in entries)
            build(AddEntry(), entry);
        Fit();
        scroll.offset = 0;
    }

    /// <summary>The same for long lists of large entries: only those that are seen are there at once. To be yielded.</summary>
    /// <param name="atOnce">So many entries are built in a frame.</param>
    public IEnumerator FillSlowly<T>(IReadOnlyList<T> entries, Action<Transform, T> build, int atOnce = 4)
    {
        Fill(entries.Take(atOnce), build);
        for (var i = atOnce; i < entries.Count; i++)
        {
            if (i % atOnce == 0)
                yield return null;
            build(AddEntry(), entries[i]);
        }
    }

    private Transform AddEntry() => Kit.Group(rows.transform, "entry");

    private void Clear()
    {
        for (var i = rows.transform.childCount - 1; i >= 0; i--)
            DestroyImmediate(rows.transform.GetChild(i).gameObject);
    }

    /// <summary>Scrolls to the entry with this index.</summary>
    public void ScrollTo(int index)
    {
        Fit();
        var entry = rows.transform.GetChild(index).localPosition.Y;
        scroll.offset = rows.size.Y / 2 - entry - scroll.height / 2;
    }

    protected override void LateInFrame() => Fit();

    private void Fit()
    {
        rows.Arrange();
        if (scroll.length != rows.size.Y)
        {
            scroll.length = rows.size.Y;
            rows.transform.localPosition = new Vector3(0, -rows.size.Y / 2, 0);
            scroll.offset = scroll.offset;
        }
        scroll.ShowPosition(mark);
    }
}
