namespace Hexbanner.Engine;

internal static class FigureCheck
{
    /// <summary>Evaluates every clip of every figure once, which logs missing parts and motions.</summary>
    [Check("figures")]
    private static IEnumerable<string> Run()
    {
        foreach (var path in ContentFolders.PathsIn("Figures", [".png"]))
        {
            var figure = Figure.Load(path);
            foreach (var clip in figure.clips.Values)
            {
                FigureLayout.shared.Arrange(figure, clip, 0.5f, Matrix3x2.Identity);
                if (FigureLayout.shared.IsBroken(figure))
                    yield return $"{path}/{clip.name} has a pose without a place";
            }
        }
    }
}
