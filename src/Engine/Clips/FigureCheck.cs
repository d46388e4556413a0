namespace Hexbanner.Engine;

internal static class FigureCheck
{
    /// <summary>Poses every clip of every figure once: parts and motions that are missing are logged by the way.</summary>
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
