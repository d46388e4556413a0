namespace Hexbanner;

public static partial class Kit
{
    /// <summary>
    /// Creates one widget of each kind and destroys it. The runtime compiles methods at their first call, which would otherwise
    /// delay the first windows.
    /// </summary>
    public static void WarmUp()
    {
        var prototype = Templates.Of(() =>
        {
            var root = new GameObject("kit");
            Node(root.transform);
            var window = Window(root.transform, "", WindowStyle.Shop, width: 400);
            var row = Row(window.content);
            Tile(row).At(0, 0);
            StatLine(Column(row), "heart", "", 200);
            Text(Grid(row, columns: 2), "", TextLook.Paper);
            Inset(Cell(row, 10, 10), 0, 0, 10, 10);
            Progress(row, "blue", 100);
            Countdown(row, TextLook.Paper);
            List(row, 100, 100);
            PriceButton(window.actions, "");
            return root;
        });
        EngineObject.DestroyImmediate(EngineObject.Instantiate(prototype));
    }
}
