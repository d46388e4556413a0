namespace Hexbanner.Studio;

/// <summary>Figures whose parts and joints are defined in the shape book too: beasts, dragons, hydras, machines.</summary>
public static class TextFigure
{
    private const float FarDarkness = .24f;

    public static void Add(Figure figure, string kind, Recipe recipe, string without = "")
    {
        Part? part = null;
        List<RecipeLine> anchors = [];
        foreach (var line in Lines(kind))
        {
            var words = line.Words;
            if (words[0] == "like")
            {
                Add(figure, words[1], recipe, words.Length > 2 ? words[2] : "");
                continue;
            }
            if (words[0] == "part")
            {
                Finish(figure, part, anchors, recipe);
                part = line.Read(() => Open(figure, words, without), "part NAME PARENT x,y ANGLE DEPTH [far]");
                continue;
            }
            if (part is null)
                continue;
            if (ShapeBook.IsAnchor(line))
                anchors.Add(line);
            else
                ShapeBook.All.DrawLine(part, line, recipe);
        }
        Finish(figure, part, anchors, recipe);
    }

    /// <summary>The entry with all included entries expanded, so that the face positions of an included head are found.</summary>
    private static IEnumerable<RecipeLine> Lines(string kind) => ShapeBook.All.Entry("figure", kind).SelectMany(WrittenOut);

    private static IEnumerable<RecipeLine> WrittenOut(RecipeLine line)
    {
        return line.Words is ["use", var kind, var name] ? ShapeBook.All.Entry(kind, name).SelectMany(WrittenOut) : [line];
    }

    private static Part? Open(Figure figure, string[] words, string without)
    {
        if (without != "" && words[1].StartsWith(without))
            return null;
        var at = Curves.Point(words[3]);
        var part = figure.Add(
            words[1], words[2] == "-" ? null : words[2], at.X, at.Y, Curves.Number(words[4]), int.Parse(words[5]));
        part.IsFar = words is [.., "far"];
        return part;
    }

    private static void Finish(Figure figure, Part? part, List<RecipeLine> anchors, Recipe recipe)
    {
        if (part is { IsFar: true })
            part.Darken(FarDarkness);
        if (part is not null && anchors.Count > 0)
            Faces.Add(figure, part.Name, anchors, recipe, part.Depth);
        anchors.Clear();
    }
}
