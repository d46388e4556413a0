namespace Hexbanner;

/// <summary>Something to look at until the battle opens first.</summary>
internal static class SampleScene
{
    private static readonly string[] creatures = ["Footman", "Archer", "Healer", "Cerberus", "Bear", "DragonRed", "Unicorn", "Skeleton"];

    [Scene("Sample")]
    [Example("sample")]
    public static void Build()
    {
        var camera = new GameObject("camera").AddComponent<Camera>();
        camera.isMain = true;
        camera.background = Color.Hex("#2B1D46");
        for (var i = 0; i < creatures.Length; i++)
            AddCreature(creatures[i], new Vector3(-450 + i % 4 * 300, 40 - i / 4 * 280, i / 4 * -10), i / 4 == 1);
    }

    private static void AddCreature(string name, Vector3 place, bool facesLeft)
    {
        var figure = new GameObject(name);
        figure.transform.localPosition = place;
        figure.transform.localScale = new Vector3(facesLeft ? -1 : 1, 1, 1);
        var clip = figure.AddComponent<ClipRenderer>();
        clip.asset = ClipAsset.Load($"Figures/{name}/e_unit_idle");
        figure.AddComponent<ClipController>().loopMode = ClipLoopMode.Loop;
    }
}
