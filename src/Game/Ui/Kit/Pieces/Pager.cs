namespace Hexbanner;

/// <summary>Switches between the pages of a list that doesn't scroll. Hidden when there is only one page.</summary>
public sealed class Pager : Component
{
    public QvOpacityController node;
    public QvSpriteButton previous, next;
    public QvTextMesh label;
    public int perPage;

    /// <summary>Called when another page was selected.</summary>
    public Action? turned;

    private int page;
    private int pages = 1;

    /// <summary>The index of the first entry on this page in the whole list.</summary>
    public int first => page * perPage;

    /// <summary>The entries of this page. When the list has become shorter, the last existing page is used.</summary>
    public List<T> Take<T>(IReadOnlyCollection<T> entries)
    {
        pages = Math.Max(1, (entries.Count + perPage - 1) / perPage);
        page = Math.Min(page, pages - 1);
        previous.IsEnabled = page > 0;
        next.IsEnabled = page < pages - 1;
        node.opacity = pages > 1 ? 1 : 0;
        label.text = $"{page + 1}/{pages}";
        return [.. entries.Skip(first).Take(perPage)];
    }

    public void Rewind() => page = 0;

    protected override void WhenCreated()
    {
        previous.Tap = _ => Turn(-1);
        next.Tap = _ => Turn(1);
    }

    private void Turn(int by)
    {
        page = Math.Clamp(page + by, 0, pages - 1);
        turned?.Invoke();
    }
}

public static partial class Kit
{
    /// <summary>Two arrows with the page number between them; see <see cref="Hexbanner.Pager.Take"/>.</summary>
    public static Pager Pager(Transform parent, int perPage)
    {
        var at = Cell(parent, 200, 56);
        var node = Node(at);
        var (previous, next) = (PictureButton(at, "page_left", -70, 0, 60), PictureButton(at, "page_right", 70, 0, 60));
        var label = Label(at, "", 0, 0, TextLook.PaperBold, size: 22);
        return at.gameObject.AddComponent<Pager>(it =>
        {
            it.node = node;
            it.previous = previous;
            it.next = next;
            it.label = label;
            it.perPage = perPage;
        });
    }
}
