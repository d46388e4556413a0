namespace Hexbanner.Engine.Tests;

public class FigureTests : EngineTest
{
    // A body 100 high with an arm hanging from its top, and a sword that points up whatever the arm does.
    private const string Figure = """
        {"size": 2, "pixelsPerUnit": 1, "parts": [
          {"name": "sword", "parent": "arm", "joint": [0, 40], "depth": 3, "keepsAngle": true, "place": [0, 0, 4, 30], "corner": [-2, -30]},
          {"name": "body", "joint": [0, -100], "depth": 1, "place": [0, 0, 20, 100], "corner": [-10, 0]},
          {"name": "arm", "parent": "body", "joint": [0, 0], "depth": 2, "place": [0, 0, 4, 40], "corner": [-2, 0]}],
         "clips": [
          {"name": "rest", "motions": ["rest"], "seconds": 1, "labels": []},
          {"name": "strike", "motions": ["raise", "bow"], "seconds": 1, "labels": []}]}
        """;

    private const string MotionList = """
        [{"name": "rest", "keys": [], "faces": []},
         {"name": "raise", "keys": [{"time": 0, "ease": "Smooth", "pose": {}}, {"time": 1, "ease": "In", "pose": {"arm": -180, "x": 20}}], "faces": []},
         {"name": "bow", "keys": [{"time": 0, "ease": "Smooth", "pose": {"body": 90, "sword": 90}}], "faces": []}]
        """;

    private readonly IReadOnlyList<string> usualFolders = ContentFolders.all;
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;
    private readonly ClipRenderer clip;

    public FigureTests()
    {
        Directory.CreateDirectory(Path.Combine(folder, "Figures"));
        File.WriteAllText(Path.Combine(folder, "Figures", "fighter.json"), Figure);
        File.WriteAllText(Path.Combine(folder, "Figures", "motions.json"), MotionList);
        ContentFolders.all = [folder];
        clip = new GameObject("fighter").AddComponent<ClipRenderer>();
    }

    private string Box()
    {
        var box = clip.bounds;
        return FormattableString.Invariant($"{box.min.X:0.#},{box.min.Y:0.#} {box.max.X:0.#},{box.max.Y:0.#}");
    }

    [Fact]
    public void PartsFollowTheirParentsButHeldObjectsKeepTheirAngle()
    {
        clip.asset = ClipAsset.Load("Figures/fighter/rest");
        Assert.Equal("-20,0 20,200", Box());
        clip.transform.localScale = new Vector3(-0.5f, 0.5f, 1);
        clip.transform.localPosition = new Vector3(100, 0, 5);
        Assert.Equal("90,0 110,100", Box());
    }

    [Fact]
    public void TwoMotionsAreAddedWithEasing()
    {
        clip.transform.localScale = new Vector3(0.5f, 0.5f, 1);
        clip.asset = ClipAsset.Load("Figures/fighter/strike");
        clip.currentFrame = 15;
        // The body lies with its feet to the left. After half of the time the arm has made a quarter of its way,
        // 45 degrees against the body, and the figure has moved by 5. The sword points forward from the hand.
        Assert.Equal("-95,69.7 6.7,110", Box());
    }

    public override void Dispose()
    {
        ContentFolders.all = usualFolders;
        Directory.Delete(folder, true);
        base.Dispose();
    }
}
